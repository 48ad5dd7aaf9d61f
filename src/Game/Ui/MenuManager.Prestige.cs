namespace Dunmere;

/// <summary>When the player may be reborn, and who tells him.</summary>
public sealed partial class MenuManager
{
    public void RefreshPrestigeButtonAvailability() { }
}
