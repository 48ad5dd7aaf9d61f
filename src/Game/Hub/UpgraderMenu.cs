using vendrel;

namespace Dunmere;

/// <summary>The hub: the hero between his battles.</summary>
public sealed partial class UpgraderMenu : Menu
{
    public static UpgraderMenu? instance { get; private set; }

    public ChestSlots? chestSlots;

    protected override void OnCreated()
    {
        instance = this;
        base.OnCreated();
    }

    /// <summary>Rebuilds every text and number from the current state.</summary>
    public void ManualUpdate() { }

    /// <summary>Refreshes the slots of potions, loot and equipment.</summary>
    public void UpdateSlots() { }

    /// <summary>A battle that was asked for could not be loaded: the player may ask again.</summary>
    public void NotifyBattleLoadFailed() => _isStartingBattle = false;

    public void PlayMenuMusic() => MusicAddressableRuntime.Play(MusicTrackId.Menu);
}
