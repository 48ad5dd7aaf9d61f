/*
 * Drives the real game with a scripted player and notes what each stage took. PlayToTheEnd
 * alternates Play and BeReborn until the game is over, the lives are used up or no rebirth can be
 * had. Play takes the stages in order and repeats Try, which is one Fight followed by a VisitHub.
 * Fight gives the controls to a BattleHand and measures the battle while the sitting lets the game
 * run. The steps share the game's state and screens, so each relies on the one before it having
 * ended where it should.
 */
namespace Dunmere.Balance;

/// <summary>
/// A new player by script, in the whole game. He plays the next stage until he wins it, and is reborn when a gate has stopped him.
/// Each life is one day's play, and each day he goes through the dungeon once.
/// </summary>
public sealed class Career
{
    public const int Stages = 18;

    /// <summary>After so many defeats in a row he seeks his luck in a rebirth, and after so many lives he gives up.</summary>
    private const int MostTries = 12, MostLives = 14;

    private const int DungeonFromStage = 6;
    private const double LongestBattle = 300;

    private readonly Sitting _sitting;
    private readonly Shopping _shopping;
    private readonly HashSet<string> _known = [];
    /// <summary>
    /// Set on entering the dungeon and cleared by a rebirth, which allows one visit in each life.
    /// </summary>
    private bool _wasInDungeon;

    public Career(int seed, Habits? habits = null)
    {
        _sitting = new Sitting(seed, habits ?? new());
        // Record's initializer has run before this body, so Shopping gets the same record that the
        // career returns.
        _shopping = new Shopping(_sitting, Record);
        Record.MusicBeginnings = _sitting.Music.Beginnings;
        _sitting.Met += menu =>
        {
            if (menu is TutorialMenu lesson) Notice($"lesson {lesson.tutorialCount}");
            if (menu == Menus.prestigeUnlockTutorialMenu) Notice("rebirth");
            if (menu is DailyRewardMenu) Notice("daily gift");
        };
    }

    public CareerRecord Record { get; } = new();

    /// <summary>Plays life after life, until the last stage is won or he gives up.</summary>
    public CareerRecord PlayToTheEnd(int lives = MostLives)
    {
        Play(Stages);
        // PrestigeLevel counts from 0. With 14 lives the last rebirth happens at level 12, as 12 +
        // 1 is below 14, and starts the fourteenth life.
        while (!Logic.GameOver && Logic.PrestigeLevel + 1 < lives && Economy.CanRebirth())
        {
            BeReborn();
            Play(Stages);
        }
        PlayOn();
        return Record;
    }

    /// <summary>Goes through new lives for as long as he still likes to after the ending.</summary>
    private void PlayOn()
    {
        if (!Logic.GameOver) return;
        var end = _sitting.Seconds + _sitting.Habits.HoursAfterTheEnd * 3600;
        // The time is checked only between lives, so the last life is played out even when it runs
        // past the end.
        while (_sitting.Seconds < end)
        {
            BeReborn();
            Play(Stages, Record.Encore);
        }
    }

    /// <summary>Plays this life on to the given stage, counted from 1, and tells what each stage took. Ends where he is stopped.</summary>
    public List<StageRow> Play(int lastStage, List<StageRow>? record = null)
    {
        var rows = new List<StageRow>();
        // The game counts stages from 0 and the rows from 1: with LevelItemAvailable at 4, stage 5
        // is next. A row that wasn't won ends the loop, and only rows of this call are looked at,
        // so a later call may take up the same stage again.
        while (Logic.LevelItemAvailable < lastStage && rows is not [.., { Won: false }] && !Logic.GameOver)
        {
            var row = new StageRow { Life = Logic.PrestigeLevel + 1, Stage = Logic.LevelItemAvailable + 1 };
            if (row.Stage >= DungeonFromStage && Logic.FoundDungeon && !_wasInDungeon) GoThroughDungeon();
            Notice($"stage {row.Stage}");
            // Taken after the dungeon, so the row's seconds leave that visit out, while its
            // PlayTime includes it.
            var start = _sitting.Seconds;
            while (row is { Won: false, MetGate: false, Tries: < MostTries }) Try(row);
            // Each try ends with a hub visit, so the level and stats already contain what he
            // bought after the last battle.
            row.Level = Logic.Level;
            (row.HP, row.ATK, row.DEF) = DataManager.ComputeFinalStats();
            (row.CoinsEarned, row.CoinsSpent) = (Logic.CoinsEarnedTotal, Logic.CoinsSpentTotal);
            (row.CrystalsEarned, row.CrystalsSpent) = (Logic.CrystalsEarnedTotal, Logic.CrystalsSpentTotal);
            row.PlayTime = _sitting.Seconds;
            row.Seconds = row.PlayTime - start;
            (row.SkillsInUse, row.PowersLearned) = (HubVisit.SkillsInUse(), Shopping.PowersLearned());
            rows.Add(row);
        }
        (record ?? Record.Rows).AddRange(rows);
        Record.AdsWatched = _sitting.AdsWatched;
        return rows;
    }

    /// <summary>
    /// Fights the stage once, visits the hub and adds the result to the row. Outcome, health left,
    /// the master's time and his blow are those of the latest try, the worst blow is the highest of
    /// all tries, and the tries, battle seconds and defeats by the master add up.
    /// </summary>
    private void Try(StageRow row)
    {
        var (level, gateAttempts) = (Logic.Level, Logic.PrestigeGateAttempts);
        Logic.LevelItemActive = row.Stage - 1;
        // Noted before the battle, since a held rune may be gone after it. Leaps in level made
        // with one are left out of LargestLeap.
        var hadRune = Booster.XpBoost.State == BoosterState.Held;
        var battle = Fight(Hub.BT_Play, Menus.winMenu!);
        if (battle.Won) ((WinMenu)Menus.winMenu!).BT_Restart();
        // The gate shows itself only by a higher count of attempts, and this must be known before
        // the hub visit, which depends on it.
        row.MetGate = Logic.PrestigeGateAttempts > gateAttempts;
        // He has been told that no rune gets him past a gate.
        VisitHub(isStuck: !battle.Won && !row.MetGate);

        (row.Won, row.HealthLeft, row.MasterSeconds) = (battle.Won, battle.HealthLeft, battle.MasterSeconds);
        (row.MasterBlow, row.WorstBlow) = (battle.MasterBlow, Math.Max(row.WorstBlow, battle.WorstBlow));
        if (battle.LostToMaster) row.LostToMaster++;
        row.Tries++;
        row.BattleSeconds += battle.Seconds;
        if (!hadRune) row.LargestLeap = Math.Max(row.LargestLeap, Logic.Level - level);
    }

    /// <summary>He leaves it at his first defeat.</summary>
    private void GoThroughDungeon()
    {
        _wasInDungeon = true;
        var victory = (ArenaWinMenu)Menus.arenaWinMenu!;
        var visit = new CareerRecord.DungeonVisit { Life = Logic.PrestigeLevel + 1 };
        Record.Dungeon.Add(visit);
        // Stops at a defeat or when the arena timer is running. Two wins and a defeat give three
        // fights and two wins; a timer that runs from the start leaves a visit with no fights.
        for (var won = true; won && Logic.GetTimer("arena") == TimeSpan.Zero;)
        {
            won = Fight(Hub.BT_PlayArena, victory).Won;
            if (won) victory.BT_Collect();
            visit.Fights++;
            if (won) visit.Wins++;
            VisitHub(isStuck: false);
        }
    }

    /// <summary>
    /// Enters a battle through the given button and plays it until the victory menu shows or the
    /// battle is replaced. The figures are gathered in the callback while the sitting waits.
    /// </summary>
    private BattleRecord Fight(Action enter, vendrel.Menu victory)
    {
        enter();
        _sitting.Until(() => Universe.instance?.player is not null && !Hub.onScene, "The battle");
        var (battle, habits, record) = (Universe.instance!, _sitting.Habits, new BattleRecord());
        var hand = habits.OnlyWatches ? null : new BattleHand(Hud, habits.SecondsBetweenLooks);
        var (health, start) = (battle.player!.Get<FighterHealth>()!, Clock.Time);
        // The battle is measured in game time but limited in real time. The wait below allows
        // twice the limit, so that the fuller message of Stalemate comes first.
        var (end, deadline) = (start, Clock.RealTime + LongestBattle);
        _sitting.Until(() => victory.onScene || Universe.instance != battle, "The end of the battle", 2 * LongestBattle, () =>
        {
            if (Clock.RealTime > deadline) throw new TimeoutException(Stalemate());
            if (Menus.loseMenu.onScene) AnswerDefeat();
            else if (Menus.Screens.Topmost is TutorialMenu) _sitting.ClosePopups();
            // Once the battle is decided nothing more is noted, so the end stays at the last
            // moment when it was open.
            if (battle.Outcome != BattleOutcome.Open || Universe.instance != battle) return;
            hand?.Act();
            // Damage of 30 against 100 health and 50 shield is a share of 0.2.
            record.WorstBlow = Math.Max(record.WorstBlow, Share(health.LastDamage, health.Maximum + health.MaximumShield));
            // A hero who has fallen may get up again, and the battle is open until then.
            if (health.Current > 0) record.LostToMaster = Master.Current is { Phase: MasterPhase.Fights };
            if (record.LostToMaster)
            {
                // Zero means not yet measured, so the blow is read when the master's fight begins
                // and then kept.
                if (record.MasterBlow == 0) record.MasterBlow = Share(DamageOf(Master.Current!.Object), health.Maximum);
                // Adds the time since the previous pass: from 40.0 to 40.1 it is 0.1. The end must
                // therefore be moved on only after this.
                record.MasterSeconds += Clock.Time - end;
            }
            end = Clock.Time;
        });
        _sitting.Spend(Sitting.ChoiceSeconds);
        (record.Won, record.Seconds, record.HealthLeft) = (victory.onScene, end - start, Share(health.Current, health.Maximum));
        // The flag is also set in a battle that he wins against the master, so a victory clears
        // it.
        record.LostToMaster &= !record.Won;
        return record;
    }

    /// <summary>
    /// A whole of zero counts as 1, which avoids a division by zero.
    /// </summary>
    private static double Share(int part, int whole) => (double)part / Math.Max(whole, 1);

    /// <summary>Of a plain blow.</summary>
    private static int DamageOf(SceneObject foe) =>
        foe.AllInChildren<Weapon>().Max(weapon =>
            weapon is ProjectileWeapon bow ? bow.Damage : weapon.Object.GetInChildren<DamageOnTouch>()?.Damage ?? 0);

    private static string Stalemate()
    {
        var place = Hero.Object.WorldPosition;
        var near = Scenes.FindAll<Enemy>().Where(enemy => Math.Abs(enemy.Object.WorldPosition.X - place.X) < 15)
            .Select(enemy => $"{enemy.id} at {enemy.Object.WorldPosition} with {enemy.Get<FighterHealth>()!.Current}");
        var battle = Menus.IsArenaBattleActive ? $"Dungeon {Logic.ArenaNumber}" : $"Stage {Logic.LevelItemActive + 1}";
        return $"{battle} doesn't end, at the time scale {Clock.TimeScale} under {Menus.Screens.Topmost?.GetType().Name ?? "no popup"}. "
            + $"Hero at {place} with {HeroHealth.Current}, {string.Join(", ", near)}";
    }

    private void AnswerDefeat()
    {
        var defeat = (LoseMenu)Menus.loseMenu;
        // He rises only if he pays with ads, no gate has stopped him, he isn't in the dungeon and
        // the game offers it. Otherwise the menu is closed and the defeat stands.
        var mayRise = _sitting.Habits.Purse == Purse.Ads && !DataManager.RuntimePrestigeGateHit && !Menus.IsArenaBattleActive
            && LoseMenu.IsRewardedResurrectEnabled();
        if (mayRise) _sitting.WatchAd(defeat.BT_Resurrect);
        else defeat.BT_Close();
    }

    private void VisitHub(bool isStuck)
    {
        _sitting.UntilHub();
        var visit = new HubVisit(_sitting);
        visit.Make(isStuck);
        _shopping.Go(isStuck, visit.SortBoard);
        if (Logic.FoundBow) Notice("bow");
        for (var skill = 0; skill < DataManager.skillCount; skill++)
            if (HubVisit.IsActive(skill)) Notice($"skill {skill}");
    }

    private void BeReborn()
    {
        var confirmation = (PrestigeConfirmMenu)Menus.rebirthMenu!;
        confirmation.Show();
        _sitting.Chose();
        confirmation.BT_Confirm();
        // The old hub could still pass for the new one, so the game has to stop being ready before
        // the wait for the hub begins.
        _sitting.Until(() => !MenuManager.IsFirstInteractiveReady, "The rebirth");
        _sitting.UntilHub();
        _shopping.BuyPerks();
        _sitting.ComeBackTomorrow();
        // The new life is a new day, so the dungeon is open to him again.
        _wasInDungeon = false;
        VisitHub(isStuck: false);
    }

    private void Notice(string what)
    {
        // Add returns false for something already known, so only the first meeting is noted.
        // Entries come in order of time, on which LongestLull relies.
        if (_known.Add(what)) Record.News.Add(new() { Time = _sitting.Seconds, What = what });
    }
}
