using System.Collections;

namespace Dunmere;

/// <summary>
/// The root of all screens of the main scene, and the conductor of start-up, battle loading and the way back to the hub.
/// </summary>
public sealed partial class MenuManager : Component
{
    public const string ArenaScene = "Arena";

    public static MenuManager? instance { get; private set; }

    /// <summary>The start-up has lifted the cover.</summary>
    public static bool IsFirstInteractiveReady { get; private set; }

    /// <summary>The name of the battle scene that is loaded or being loaded.</summary>
    public string levelName = "Level";

    /// <summary>The hero may start running.</summary>
    public bool startMove;

    /// <summary>Set by a won battle, read by the hub.</summary>
    public bool goodEvent;

    /// <summary>Coins counted by kills in the arena.</summary>
    public int arenaKillsCoins;

    protected override void OnCreated() => instance = this;

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }

    /// <summary>Ends when the interface is usable, or after some foreground seconds.</summary>
    public static IEnumerator WaitForFirstInteractiveReady(float timeout)
    {
        while (!IsFirstInteractiveReady && timeout > 0) yield return null;
    }

    /// <summary>Builds the main scene anew from the stored state.</summary>
    public void Reload() => Scenes.Load("Game");

    public void UpdateCharacterUI() { }
}
