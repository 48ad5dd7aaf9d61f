namespace Dunmere;

/// <summary>
/// A part of the game that sets itself up. Each step is taken by all subsystems, in the order of <see cref="GameStart.Subsystems"/>,
/// before the next step begins.
/// </summary>
public abstract class Subsystem
{
    /// <summary>Puts everything static back into its first state, the subscribers of static events too.</summary>
    public virtual void Reset() { }

    /// <summary>Says what stands behind which address.</summary>
    public virtual void DefineAssets() { }

    /// <summary>Once before the first scene: providers, further scenes, subscriptions.</summary>
    public virtual void Install() { }

    /// <summary>At each load of the main scene: the objects that are created before the menus.</summary>
    public virtual void AddObjects(Scene scene) { }

    /// <summary>At each load of the main scene: the objects that need the menus from their first callback on.</summary>
    public virtual void AddObjectsAfterMenus(Scene scene) { }
}
