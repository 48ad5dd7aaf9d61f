namespace Engine;

/// <summary>Where wall-clock time comes from. The machine's in the program, a settable one in tests.</summary>
public interface IWallClock
{
    DateTime UtcNow { get; }
    DateTime Now { get; }
}

/// <summary>The machine's own wall clock.</summary>
public sealed class MachineClock : IWallClock
{
    public DateTime UtcNow => DateTime.UtcNow;
    public DateTime Now => DateTime.Now;
}

/// <summary>A wall clock that stands still until it is moved.</summary>
public sealed class ManualClock(DateTime start) : IWallClock
{
    public DateTime UtcNow { get; private set; } = DateTime.SpecifyKind(start, DateTimeKind.Utc);

    /// <summary>The player's local time; in tests it equals UTC unless an offset is set.</summary>
    public DateTime Now => DateTime.SpecifyKind(UtcNow + Offset, DateTimeKind.Local);

    public TimeSpan Offset { get; set; }

    public void Advance(TimeSpan by) => UtcNow += by;
    public void Set(DateTime utc) => UtcNow = DateTime.SpecifyKind(utc, DateTimeKind.Utc);
}

/// <summary>
/// Every clock of the running game. Game time follows <see cref="TimeScale"/>; real time does not; foreground time
/// counts real time only while the window has the focus and is not minimised. Only the game loop moves them.
/// </summary>
public static class Clock
{
    /// <summary>Length of one physics step at normal speed.</summary>
    public const float BasePhysicsStep = 0.02f;

    /// <summary>The picture of a longer frame wasn't there for most of it.</summary>
    private const double LongestLook = 0.05;

    private static float _timeScale = 1;

    /// <summary>The wall clock. Replace it before the first scene, never in the middle of a frame.</summary>
    public static IWallClock Wall { get; set; } = new MachineClock();

    public static DateTime Now => Wall.Now;
    public static DateTime UtcNow => Wall.UtcNow;
    public static long UnixSeconds => new DateTimeOffset(Wall.UtcNow).ToUnixTimeSeconds();

    /// <summary>Seconds since start-up, untouched by time scale and pause. Only a game that waits for its player stops them.</summary>
    public static double RealTime { get; private set; }

    /// <summary>Real seconds that passed while the game was focused and not paused.</summary>
    public static double ForegroundTime { get; private set; }

    /// <summary>Real seconds in which the player could look at the pictures. While the game stands still, he sees nothing new.</summary>
    public static double SeenTime { get; private set; }

    /// <summary>Scaled seconds of play.</summary>
    public static double Time { get; private set; }

    /// <summary>Scaled length of this frame; during a physics step, the length of the step.</summary>
    public static float DeltaTime { get; internal set; }

    /// <summary>Real length of this frame.</summary>
    public static float UnscaledDeltaTime { get; private set; }

    public static int Frame { get; private set; }

    /// <summary>True while the game loop is stepping frames; false in plain tests of rules.</summary>
    public static bool IsRunning { get; internal set; }

    /// <summary>Speed of game time. Physics steps grow with it, so their number per real second stays the same.</summary>
    public static float TimeScale
    {
        get => _timeScale;
        set => _timeScale = float.IsFinite(value) ? Math.Clamp(value, 0, 100) : 1;
    }

    /// <summary>Length of a physics step in game time.</summary>
    public static float PhysicsStep { get; set; } = BasePhysicsStep;

    /// <summary>Real time that passed without frames: the game was minimised, or the machine stood still.</summary>
    internal static void Skip(double realSeconds)
    {
        RealTime += realSeconds;
        if (AppState.IsForeground) ForegroundTime += realSeconds;
    }

    internal static void Advance(double realSeconds)
    {
        Frame++;
        RealTime += realSeconds;
        if (AppState.IsForeground) ForegroundTime += realSeconds;
        SeenTime += Math.Min(realSeconds, LongestLook);
        UnscaledDeltaTime = (float)realSeconds;
        DeltaTime = (float)(realSeconds * TimeScale);
        Time += realSeconds * TimeScale;
    }

    internal static void Reset()
    {
        RealTime = ForegroundTime = SeenTime = Time = 0;
        DeltaTime = UnscaledDeltaTime = 0;
        Frame = 0;
        IsRunning = false;
        _timeScale = 1;
        PhysicsStep = BasePhysicsStep;
        Wall = new MachineClock();
    }
}
