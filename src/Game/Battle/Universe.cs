using System.Collections;

namespace Dunmere;

/// <summary>The root of a battle: makes the hero ready, spends his boosters, and leads out of a lost fight or back into it.</summary>
public sealed partial class Universe : Component
{
    private static Universe? _instance;

    public static Universe? instance => _instance.Alive();

    public Player? player { get; private set; }

    /// <summary>The first death of this battle may be undone.</summary>
    public bool canResurrect;

    /// <summary>The hero has reached the end: nothing that comes now can take the victory from him.</summary>
    public bool IsWon { get; private set; }

    protected override void OnCreated()
    {
        _instance = this;
        player = Object.Scene?.Find<Player>(includeInactive: true) ?? Scenes.Find<Player>();
    }

    protected override void OnDestroyed()
    {
        if (_instance == this) _instance = null;
    }

    protected override void OnStart()
    {
        DressHeroAtStart();
        RefreshBoosterEffects();
        SpendBoosters();
        player?.ManualUpdate();
        player?.StartFeatures();
    }

    /// <summary>Renews everything on the hero that shows which boosters are in force.</summary>
    public static void RefreshBoosterEffects()
    {
        AttackRuneOutline.RefreshAll();
        HealthRuneOutline.RefreshAll();
        HealthRuneOutlineGroup.RefreshAll();
        HealthRuneFxToggle.RefreshAll();
        XpRuneFxToggle.RefreshAll();
    }

    private static void SpendBoosters()
    {
        var rules = DataManager.instance;
        var tuning = DunmereRemoteTuning.instance;
        // The flag is taken first: the battle that spends the last charge is still a boosted one.
        if (rules?.useTimerDoubleDamage != true) DataManager.RuntimeDoubleDamageActive = Logic.DoubleDamageCount > 0;
        if (!Logic.Iap1 && Logic.DoubleDamageCount > 0 && --Logic.DoubleDamageCount == 0) Cool("doubleDamage", tuning?.booster_doubleDamage_cooldown);

        if (rules?.useTimerDoubleHP != true) DataManager.RuntimeDoubleHPActive = Logic.DoubleHPCount > 0;
        if (!Logic.Iap2 && Logic.DoubleHPCount > 0 && --Logic.DoubleHPCount == 0) Cool("doubleHP", tuning?.booster_doubleHP_cooldown);

        if (rules?.useTimerXPBoost != true) DataManager.RuntimeXpBoostActive = Logic.IapXp || Logic.BoostXPCount > 0;
        if (!Logic.IapXp && Logic.BoostXPCount > 0 && --Logic.BoostXPCount == 0) Cool("xpBoost", tuning?.booster_xp_cooldown);

        void Cool(string booster, int? minutes) => Logic.SetTimer(booster, (minutes ?? 0) * (rules?.GetAdsCoef(booster) ?? 1));
    }

    /// <summary>The battle is lost: after a moment the cover comes and leads back to the hub.</summary>
    public void Lose()
    {
        DataManager.RuntimePlayerLost = true;
        if (player is not null) DataManager.instance?.RecordRuntimeProgressBucket(player.Object.WorldPosition);
        StartRoutine(C_Lose());
    }

    private IEnumerator C_Lose()
    {
        yield return Wait.Seconds(1);
        MenuManager.instance.Alive()?.shutter?.Show(Sh_Unload);
    }

    public void Sh_Unload() => DunmereAdActions.ContinueAfterInterstitial(DunmereAdActions.Transition.Restart, "Lose");

    /// <summary>Brings the hero back to life after a moment.</summary>
    public void Resurrect() => StartRoutine(C_Resurrect());

    private IEnumerator C_Resurrect()
    {
        yield return Wait.Seconds(0.5f);
        if (player is null) yield break;
        player.Object.Active = true;
        player.Resurrect();
        QuestEventBus.Raise("fight_use_revive", 1);
    }

    /// <summary>The first of victory and death decides. False when the hero is dead or has won already.</summary>
    public bool TryWin()
    {
        if (IsWon || player?.Get<Character>() is { IsAlive: false }) return false;
        IsWon = true;
        player?.Rest();
        return true;
    }
}

/// <summary>Hears of the hero's death and decides what becomes of the battle.</summary>
public sealed class Restart : Component
{
    private bool _finished;

    /// <summary>He has died. The first time he may be brought back, when he came far enough.</summary>
    public void ToMenu()
    {
        if (Universe.instance is { IsWon: true }) return;
        DataManager.RuntimePlayerLost = true;
        if (_finished || Universe.instance is not { canResurrect: true } || MenuManager.instance.Alive() is not { } menus)
        {
            Logic.Step++;
            Universe.instance?.Lose();
            return;
        }
        _finished = true;
        menus.loseMenu.Show();
    }
}
