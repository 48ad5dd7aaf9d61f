namespace Dunmere;

/// <summary>The way into the arena.</summary>
public sealed partial class MenuManager
{
    public void LoadLevelArena(bool startMenu) => RecoverFromFailedLoad(startMenu);
}
