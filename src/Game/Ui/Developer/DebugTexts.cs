namespace Dunmere;

/// <summary>Writes the frame rate, where the player stands and what he has earned and watched.</summary>
public sealed class DebugTextFPS : Component
{
    public Label? debugTextSpeedFPS;

    protected override void OnFrame()
    {
        var rate = Clock.UnscaledDeltaTime > 0 ? (int)MathF.Round(1 / Clock.UnscaledDeltaTime) : 0;
        var marker = DataManager.instance?.CurrentSupportLootProgressMarkerIndex ?? 0;
        debugTextSpeedFPS?.Text = $"FPS {rate:000}<pos=92px>Time {DebugTextPlaytime.Playtime}\n"
            + $"P{Logic.PrestigeLevel}_L{Math.Max(Logic.LevelItemActive + 1, 1)}_M{marker}_S{Logic.Step}\n"
            + $"Max stage {Math.Max(Logic.MaxStageReached + 1, 1)}\n"
            + $"Coins total {Logic.CoinsEarnedTotal}\n"
            + $"Crystals total {Logic.CrystalsEarnedTotal}\n"
            + $"Inter {Math.Max(Logic.AdsInterCount, 0)}  Reward {Math.Max(Logic.RewardedCount, 0)}";
    }
}

/// <summary>Writes how long this hero has been played. Whole days are left out.</summary>
public sealed class DebugTextPlaytime : Component
{
    public Label? debugTextPlaytime;

    internal static string Playtime => TimeSpan.FromSeconds(Math.Max(Logic.Time, 0)).ToString(@"hh\:mm\:ss", CultureInfo.InvariantCulture);

    protected override void OnFrame() => debugTextPlaytime?.Text = "Playtime " + Playtime;
}

/// <summary>Writes the version on the label that it sits on.</summary>
public sealed class BuildVersion : Component
{
    public string prefix = "";
    public bool addVersion;

    public static string GetBuildNumber() => "960";
    public static string GetBuildSuffix() => $" ({GetBuildNumber()})";

    protected override void OnStart() => (Object as Label)?.Text = addVersion ? $"{prefix} v.{Platform.Version}{GetBuildSuffix()}" : prefix;
}
