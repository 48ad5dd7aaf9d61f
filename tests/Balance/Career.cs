namespace Dunmere.Balance;

/// <summary>
/// A new player by script, who plays the next stage until he wins it. Battles, victories and the hub are the game's own;
/// only the ways between them are left out.
/// </summary>
public sealed class Career
{
    /// <summary>Between two battles: looking at loot, choosing levels, the way in and out.</summary>
    public const double HubSeconds = 60;

    private const int MostTries = 20;

    private readonly DataManager _economy = DataManager.Authored();
    private readonly UpgraderMenu _hub = new();
    private readonly GameMenu _battleScreen = new();
    private readonly WinMenu _winScreen = new();
    private double _playTime;
    private Exception? _failure;

    /// <summary>Starts the game anew: only one career runs at a time.</summary>
    public Career(int seed)
    {
        GameLoop.Reset();
        GameStart.ResetStatics();
        DunmereAnalyticsEvents.Bind(new vendrel.analytics.AnalyticsService());
        GameStart.DefineAssets();
        BattleScenes.Define();
        // The hub misses its music and its pictures here, and says so. Only an exception would spoil the numbers.
        Log.ToConsole = false;
        Log.Written += line => _failure ??= line.Error;
        SoundManager.Exists = false;
        Chance.Source = new SeededChance(seed);
        MenuManager.GiveFirstValues();
        var tuning = DunmereRemoteTuning.Authored();
        Scenes.Define("Career", scene =>
        {
            scene.Add(new SceneObject("Tuning") { Components = { tuning } });
            scene.Add(new SceneObject("RemoteConfig")
            {
                Components = { new DunmereRemoteConfigComposition { settings = ConfigSubsystem.ReadShippedSettings() } },
            });
            scene.Add(new SceneObject("Economy") { Components = { _economy } });
            scene.Add(new Canvas("Hub") { Active = false, Components = { _hub } });
            scene.Add(new Canvas("Battle") { Active = false, Components = { _battleScreen } });
            scene.Add(new Canvas("Victory") { Active = false, Components = { _winScreen } });
        });
        Scenes.Load("Career");
        while (!tuning.RemoteConfigReady) GameLoop.Step(0.1);
    }

    /// <summary>How strong his gear is, compared with what drops: a player with less luck or less care.</summary>
    public double GearShare { get; init; } = 1;

    /// <summary>He leaves the fighting to the hero: no arrow, no ice, no bubble.</summary>
    public bool OnlyWatches { get; init; }

    /// <summary>Plays on to the given stage, counted from 1, and tells what each stage took. Ends early where he gives up.</summary>
    public List<StageRow> Play(int lastStage)
    {
        var rows = new List<StageRow>();
        while (Logic.LevelItemAvailable < lastStage && rows is not [.., { Won: false }] && !Logic.GameOver)
        {
            var row = new StageRow { Stage = Logic.LevelItemAvailable + 1 };
            while (!row.Won && row.Tries < MostTries) Try(row);
            row.Level = Logic.Level;
            (row.HP, row.ATK, row.DEF) = DataManager.ComputeFinalStats();
            (row.CoinsEarned, row.CoinsSpent) = (Logic.CoinsEarnedTotal, Logic.CoinsSpentTotal);
            (row.CrystalsEarned, row.CrystalsSpent) = (Logic.CrystalsEarnedTotal, Logic.CrystalsSpentTotal);
            row.PlayTime = _playTime;
            rows.Add(row);
        }
        return rows;
    }

    private void Try(StageRow row)
    {
        var level = Logic.Level;
        DataManager.RuntimeLootBuffer = 0;
        _battleScreen.Show();
        var hand = OnlyWatches ? null : new BattleHand(_battleScreen);
        row.MasterSeconds = 0;
        var battle = BattleRun.Play(row.Stage - 1, () =>
        {
            hand?.Act();
            if (Master.Current is { Phase: MasterPhase.Fights }) row.MasterSeconds += BattleRun.Frame;
        });
        _battleScreen.Hide();
        if (battle.Won)
        {
            _winScreen.Show();
            _winScreen.ManualUpdate(row.Stage);
            _winScreen.Hide();
            Logic.LevelItemActive = Logic.LevelItemAvailable;
        }
        new HubVisit(_economy, _hub, GearShare).Make();
        if (_failure is not null) throw new InvalidOperationException($"The game has failed on stage {row.Stage}.", _failure);

        (row.Won, row.HealthLeft) = (battle.Won, battle.HealthShare);
        row.Tries++;
        row.BattleSeconds += battle.Seconds;
        row.LargestLeap = Math.Max(row.LargestLeap, Logic.Level - level);
        _playTime += battle.Seconds + HubSeconds;
    }
}
