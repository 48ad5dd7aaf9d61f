namespace Dunmere;

/// <summary>What the player is taught on his way.</summary>
public sealed partial class MenuManager
{
    /// <summary>Shows what a battle start has to teach about abilities that have just become active.</summary>
    public void CheckTutorial() { }
}
