/*
 * Sets the time scale and the physics step together in ApplyTimeSpeed, which the Use methods feed
 * with a default or remembered speed. PrepareTimeSpeed has to run before it, since it reads the
 * unscaled physics step from which later ones are computed. OnFrame then smooths the frame rate
 * and, while the speed lies above the default for battles, lowers it step by step; nothing here
 * raises it again by itself.
 */
namespace Dunmere;

/// <summary>The speed of game time, and its slow-down when a fast battle is too much for the device.</summary>
public sealed partial class DataManager
{
    private const string FastBattleKey = "battleSpeed.fastEnabled";

    public float timeSpeed;
    public float defaultGameSpeed = 1;
    public float defaultBattleSpeed = 1;

    /// <summary>Hard cap, so that physics does not skip.</summary>
    public float maxTimeSpeed = 4;

    public float lastBattleSpeed = 1;
    public bool autoAdjustBattleSpeed = true;
    public float minBattleFps = 28;
    public float battleSpeedDropStep = 0.5f;
    public float speedCheckCooldown = 1;

    internal float baseFixedDeltaTime;
    internal float fpsSmooth;
    private float speedCheckTimer;

    /// <summary>The developers' switch that shows the speed button in battle.</summary>
    public bool DebugBattleSpeedControlsEnabled { get; set; }

    /// <summary>
    /// Only stores the choice; the speed itself changes when somebody calls ApplyTimeSpeed.
    /// </summary>
    public bool BattleSpeedFastEnabled
    {
        get => Prefs.GetInt(FastBattleKey) == 1;
        set
        {
            Prefs.SetInt(FastBattleKey, value ? 1 : 0);
            Prefs.Save();
        }
    }

    /// <summary>Sets the time scale, at least 0.1 and at most the cap. The number of physics steps per real second stays.</summary>
    public void ApplyTimeSpeed(float multiplier)
    {
        var cap = maxTimeSpeed > 0 ? maxTimeSpeed : 4;
        timeSpeed = multiplier < 0.1f ? 0.1f : Math.Min(multiplier, cap);
        DunmereAdActions.SetTimeScale(timeSpeed);
        if (baseFixedDeltaTime <= 0) baseFixedDeltaTime = Clock.BasePhysicsStep;
        // A base step of 0.02 at speed 2 becomes 0.04: twice the game time, in steps twice as
        // long.
        Clock.PhysicsStep = baseFixedDeltaTime * timeSpeed;
    }

    public void UseDefaultTimeSpeed() => ApplyTimeSpeed(defaultGameSpeed);
    public void UseDefaultGameSpeed() => ApplyTimeSpeed(defaultGameSpeed);
    public void UseDefaultBattleSpeed() => ApplyTimeSpeed(defaultBattleSpeed);
    public void RememberCurrentBattleSpeed() => lastBattleSpeed = timeSpeed;

    public void UseRememberedBattleSpeed()
    {
        if (lastBattleSpeed <= 0) lastBattleSpeed = defaultBattleSpeed;
        ApplyTimeSpeed(lastBattleSpeed);
    }

    private void PrepareTimeSpeed()
    {
        baseFixedDeltaTime = Clock.PhysicsStep;
        // The order matters: the other two speeds borrow this one, so it is repaired first.
        if (defaultGameSpeed <= 0) defaultGameSpeed = 1;
        if (defaultBattleSpeed <= 0) defaultBattleSpeed = defaultGameSpeed;
        if (timeSpeed <= 0) timeSpeed = defaultGameSpeed;
    }

    protected override void OnFrame()
    {
        if (ScreenHasChanged) DetectDevice();
        // No check runs while game time stands still, when a lower speed would help nobody.
        if (autoAdjustBattleSpeed && timeSpeed > defaultBattleSpeed + 0.01f && Clock.TimeScale > 0.01f)
            SlowDownWhenTooFast(Clock.UnscaledDeltaTime);
    }

    private void SlowDownWhenTooFast(float seconds)
    {
        if (seconds <= 0) return;
        var fps = 1 / seconds;
        if (fpsSmooth <= 0) fpsSmooth = fps;
        speedCheckTimer -= seconds;
        // Moves the average a tenth of the way: from 30, a frame at 20 fps gives 29, so a single
        // hitch weighs little.
        fpsSmooth += (fps - fpsSmooth) * 0.1f;
        if (speedCheckTimer > 0) return;
        speedCheckTimer = Math.Max(speedCheckCooldown, 0.25f);
        if (fpsSmooth >= minBattleFps) return;
        // With a step of 0.5 and a default of 1, speed 3 goes to 2.5, and 1.2 goes to 1 and no
        // lower.
        var slower = Math.Max(defaultBattleSpeed, timeSpeed - Math.Max(battleSpeedDropStep, 0.1f));
        if (!SingleMath.Approximately(slower, timeSpeed)) ApplyTimeSpeed(slower);
    }
}
