namespace Dunmere;

/// <summary>Is told the number that the arena has drawn for its place.</summary>
public interface INumbered
{
    void ManualUpdate(int number);
}

/// <summary>A wall of the arena in all its variants, one of which is shown.</summary>
public sealed class WallRND : Component, INumbered
{
    public List<SceneObject> walls = [];

    /// <summary>Shows the wall of a number, counted from 1.</summary>
    public void ManualUpdate(int i)
    {
        for (var at = 0; at < walls.Count; at++) walls[at].Active = at == Math.Max(i - 1, 0);
    }
}

/// <summary>Hands a wall's number on to the decorations below it.</summary>
public sealed class WallListener : Component, INumbered
{
    public void ManualUpdate(int r)
    {
        foreach (var deco in Object.AllInChildren<DecoRND>(includeInactive: false).ToArray()) deco.ManualUpdate(r);
    }
}

/// <summary>A decoration in all its variants, counted from 0.</summary>
public sealed class DecoRND : Component
{
    public List<SceneObject> decos = [];

    public void ManualUpdate(int r)
    {
        Log.Info("Decornd");
        for (var i = 0; i < decos.Count; i++) decos[i].Active = i == r;
    }
}
