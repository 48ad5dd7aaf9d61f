using System.Collections;
using vendrel;

namespace Dunmere;

/// <summary>The screen over a battle: what helps the hero, and what the player can do for him.</summary>
public sealed partial class GameMenu : Menu
{
    private static GameMenu? _current;

    private Player? _player;
    private (int Arrows, int Freezes, int Domes) _atStart;
    private bool _isSetUp, _exitPressed;
    private bool _doubleDamage, _doubleHP, _xpBoost;

    /// <summary>The battle screen of the loaded scenes, or none.</summary>
    public static GameMenu? Current => _current.Alive();

    /// <summary>Charges left in this battle.</summary>
    public int countArrow, countFrozen, countInvincible;

    protected override void OnCreated()
    {
        _current = this;
        base.OnCreated();
    }

    public override void Show()
    {
        base.Show();
        Screen.StaysAwake = true;
        ApplyBattleSpeed();
        _isSetUp = _exitPressed = false;
        countArrow = countFrozen = countInvincible = 0;
        _atStart = default;
        _canExit = Logic.LevelItemActive > 0 || Logic.LevelItemAvailable > 0 || Logic.PrestigeLevel > 0;
        (_doubleDamage, _doubleHP, _xpBoost) = (Boosters.IsDoubleDamageActive, Boosters.IsDoubleHPActive, Boosters.IsXpBoostActive);
        _freezeText.Active = false;
        UpdateBoosterIcons();
        UpdateStats();
        StartRoutine(SetUp());
    }

    public override void Hide()
    {
        base.Hide();
        SetSpeed(DebugBattleSpeedNormal);
    }

    /// <summary>A battle also ends with its scene, when other progress arrives.</summary>
    protected override void OnDisabled()
    {
        Screen.StaysAwake = AppState.WaitsForPlayer = false;
        DunmereAdActions.Instance?.HideBanner();
    }

    private IEnumerator SetUp()
    {
        yield return Wait.Seconds(0.5f);
        _player = Universe.instance?.player ?? Scenes.Find<Player>();
        if (Logic.Slot4 != 0) countArrow = DataManager.ArrowTotal;
        var skills = DataManager.GetSkillV2ActiveTotals();
        var bought = Logic.Iap4 ? 1 : 0;
        if (skills.frozenCharges > 0) countFrozen = skills.frozenCharges + bought;
        if (skills.invincibleCharges > 0) countInvincible = skills.invincibleCharges + bought;
        _atStart = (countArrow, countFrozen, countInvincible);
        _isSetUp = true;
        UpdateBoosterIcons();
        UpdateStats();
    }

    protected override void OnFrame()
    {
        // Under the cover nothing can happen to the hero, and whoever comes back finds everything loaded.
        AppState.WaitsForPlayer = MenuManager.instance.Alive() is not { shutter.Object.Active: true };
        UpdateSpeedLabel();
        var (damage, hp, xp) = (Boosters.IsDoubleDamageActive, Boosters.IsDoubleHPActive, Boosters.IsXpBoostActive);
        if (damage == _doubleDamage && hp == _doubleHP && xp == _xpBoost) return;
        var changesStats = damage != _doubleDamage || hp != _doubleHP;
        (_doubleDamage, _doubleHP, _xpBoost) = (damage, hp, xp);
        UpdateBoosterIcons();
        _player = _player.Alive() ?? Scenes.Find<Player>();
        Universe.DressHero(_player);
        Universe.RefreshBoosterEffects();
        if (!changesStats) return;
        _player?.RefreshStatsPreservingCurrentVitals();
        Schedule("Stats", UpdateStats, 0.1f);
    }

    /// <summary>Shoots an arrow to the left or to the right.</summary>
    public void BT_FireBow(bool left)
    {
        if (countArrow <= 0 || _player.Alive() is not { CanAct: true } hero) return;
        Haptics.Play(HapticPulse.Light);
        countArrow--;
        hero.Fire(!left);
        QuestEventBus.Raise("fight_use_arrows", 1);
    }

    /// <summary>Spends a charge that makes the hero invincible for a while.</summary>
    public void BT_Invincible()
    {
        if (countInvincible <= 0 || _player.Alive()?.TryInvincible() != true) return;
        countInvincible--;
        // Two domes at once would protect him no longer than one.
        _dome.Renew();
        QuestEventBus.Raise("fight_use_invincible", 1);
        QuestEventBus.Raise("fight_use_active_skill_in_battle", 1);
        Haptics.Play(HapticPulse.Success);
    }

    /// <summary>Spends a freeze: the player has tapped an enemy.</summary>
    public void BT_Frozen()
    {
        Haptics.Play(HapticPulse.Medium);
        countFrozen--;
        _freezeText.Active = false;
        QuestEventBus.Raise("fight_use_freeze", 1);
        QuestEventBus.Raise("fight_use_active_skill_in_battle", 1);
    }

    /// <summary>Leaves the battle. That is neither a defeat nor a victory.</summary>
    public void BT_ExitBattle()
    {
        if (_exitPressed || MenuManager.instance.Alive() is not { } menus || Universe.instance?.TryLeave() == false) return;
        _exitPressed = true;
        if (menus.IsArenaBattleActive) Logic.Step++;
        DataManager.instance?.Click();
        menus.shutter.Show(menus.UnloadActiveBattle);
    }
}
