using vendrel;

namespace Dunmere;

/// <summary>The screen over a battle: what the player can do in it, and what helps the hero.</summary>
public sealed partial class GameMenu : Menu
{
    private static GameMenu? _current;

    /// <summary>The battle screen of the loaded scenes, or none.</summary>
    public static GameMenu? Current => _current.Alive();

    /// <summary>Charges left in this battle.</summary>
    public int countArrow, countFrozen, countInvincible;

    protected override void OnCreated()
    {
        _current = this;
        base.OnCreated();
    }

    /// <summary>Spends a freeze: the player has tapped an enemy.</summary>
    public void BT_Frozen()
    {
        Haptics.Play(HapticPulse.Medium);
        countFrozen--;
        QuestEventBus.Raise("fight_use_freeze", 1);
        QuestEventBus.Raise("fight_use_active_skill_in_battle", 1);
    }
}
