namespace Dunmere;

public sealed partial class MenuManager
{
    /// <summary>Shows the rebirth button when the economy allows the prestige screen, and refreshes the prestige balances.</summary>
    public void RefreshPrestigeButtonAvailability() { }
}
