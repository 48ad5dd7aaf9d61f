using System.Collections;

namespace Dunmere;

/// <summary>How a battle has ended. A hero who may still be brought back has not lost.</summary>
public enum BattleOutcome { Open, Won, Lost, Left }

/// <summary>The root of a battle: makes the hero ready, spends his boosters, and leads out of a lost fight or back into it.</summary>
public sealed partial class Universe : Component
{
    private static Universe? _instance;

    private int _experienceAtStart;

    public static Universe? instance => _instance.Alive();

    public Player? player { get; private set; }

    /// <summary>The first death of this battle may be undone.</summary>
    public bool canResurrect;

    /// <summary>Whatever ends the battle first decides it; nothing that comes later changes that.</summary>
    public BattleOutcome Outcome { get; private set; }

    public bool IsWon => Outcome == BattleOutcome.Won;

    /// <summary>The experience that this battle has brought so far.</summary>
    public int ExperienceGained => Logic.XP - _experienceAtStart;

    /// <summary>The coins and crystals that lie on the loot board.</summary>
    public static (int Coins, int Crystals) OnBoard => (Lying(LootItemKind.Coins), Lying(LootItemKind.Crystals));

    /// <summary>What lay there when this battle began.</summary>
    public (int Coins, int Crystals) BoardAtStart { get; private set; }

    private static int Lying(LootItemKind kind) => DataManager.instance?.chest.Sum(item => item?.kind == kind ? item.amount : 0) ?? 0;

    protected override void OnCreated()
    {
        _instance = this;
        (_experienceAtStart, BoardAtStart) = (Logic.XP, OnBoard);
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
        TakeBoosters();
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

    /// <summary>Taken before anything is spent: the battle that spends the last charge is still a boosted one.</summary>
    private static void TakeBoosters()
    {
        var rules = DataManager.instance;
        if (rules?.useTimerDoubleDamage != true) DataManager.RuntimeDoubleDamageActive = Logic.DoubleDamageCount > 0;
        if (rules?.useTimerDoubleHP != true) DataManager.RuntimeDoubleHPActive = Logic.DoubleHPCount > 0;
        if (rules?.useTimerXPBoost != true) DataManager.RuntimeXpBoostActive = Logic.IapXp || Logic.BoostXPCount > 0;
    }

    /// <summary>A charge of each counted booster, for a battle that begins: one that never opens costs nothing.</summary>
    public static void SpendBoosters()
    {
        var rules = DataManager.instance;
        var tuning = DunmereRemoteTuning.instance;
        if (!Logic.Iap1 && Logic.DoubleDamageCount > 0 && --Logic.DoubleDamageCount == 0)
            Cool("doubleDamage", tuning?.booster_doubleDamage_cooldown);
        if (!Logic.Iap2 && Logic.DoubleHPCount > 0 && --Logic.DoubleHPCount == 0) Cool("doubleHP", tuning?.booster_doubleHP_cooldown);
        if (!Logic.IapXp && Logic.BoostXPCount > 0 && --Logic.BoostXPCount == 0) Cool("xpBoost", tuning?.booster_xp_cooldown);

        void Cool(string booster, int? minutes) => Logic.SetTimer(booster, (minutes ?? 0) * (rules?.GetAdsCoef(booster) ?? 1));
    }

    /// <summary>The battle is lost: after a moment the cover comes and leads back to the hub.</summary>
    public void Lose()
    {
        if (Outcome != BattleOutcome.Open) return;
        Outcome = BattleOutcome.Lost;
        DataManager.RuntimePlayerLost = true;
        if (player is not null) DataManager.instance?.RecordRuntimeProgressBucket(player.Object.WorldPosition);
        SoundManager.StopAll(SoundTrack.Music, fade: 1);
        StartRoutine(C_Lose());
    }

    private IEnumerator C_Lose()
    {
        yield return Wait.Seconds(1);
        MenuManager.instance.Alive()?.shutter?.Show(Sh_Unload);
    }

    public void Sh_Unload() => DunmereAdActions.Instance?.ContinueAfterInterstitial(DunmereAdActions.Transition.Restart, "Lose");

    /// <summary>Brings the hero back to life after a moment.</summary>
    public void Resurrect() => StartRoutine(C_Resurrect());

    private IEnumerator C_Resurrect()
    {
        yield return Wait.Seconds(0.5f);
        if (player is null) yield break;
        // Not before he stands: the game may end while the ad that has brought him back is still on the screen.
        BattleEarnings.Forget();
        player.Object.Active = true;
        player.Resurrect();
        QuestEventBus.Raise("fight_use_revive", 1);
    }

    /// <summary>The hero has reached the end. False when he is dead or the battle is over.</summary>
    public bool TryWin()
    {
        if (!TryEnd(BattleOutcome.Won)) return false;
        player?.Cheer();
        return true;
    }

    /// <summary>The player goes home. While the cover comes down, the hero can neither win nor die.</summary>
    public bool TryLeave() => TryEnd(BattleOutcome.Left);

    private bool TryEnd(BattleOutcome outcome)
    {
        if (Outcome != BattleOutcome.Open || player?.Get<Character>() is { IsAlive: false }) return false;
        Outcome = outcome;
        BattleEarnings.Keep(Logic.Step);
        player?.Rest();
        return true;
    }
}
