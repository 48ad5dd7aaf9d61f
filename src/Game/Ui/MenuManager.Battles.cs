namespace Dunmere;

public sealed partial class MenuManager
{
    /// <summary>Loads the battle of the selected stage. With the title screen over it, the battle stays behind.</summary>
    public void LoadLevel(bool startMenu) { }

    public void LoadLevelArena(bool startMenu) { }

    /// <summary>The way out of every battle: unloads it and brings the hub back.</summary>
    public void UnloadActiveBattle() { }

    /// <summary>Called by a loaded battle whose enemies did not arrive.</summary>
    public void HandleBattleContentLoadFailure(string sceneName, string reason) { }

    /// <summary>Shows what a battle start has to teach about abilities that have just become active.</summary>
    public void CheckTutorial() { }
}
