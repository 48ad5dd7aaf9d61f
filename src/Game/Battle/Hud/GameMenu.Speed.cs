namespace Dunmere;

// The developers' fast battles.
public sealed partial class GameMenu
{
    private const float DebugBattleSpeedNormal = 1, DebugBattleSpeedFast = 5;

    private float _displayedTimeScale = float.NaN;

    /// <summary>The fast speed is on until the program ends.</summary>
    public static bool SessionDebugFastBattleSpeedEnabled { get; private set; }

    public void BT_ToggleBattleSpeed()
    {
        SessionDebugFastBattleSpeedEnabled = DataManager.instance is { DebugBattleSpeedControlsEnabled: true }
            && !SessionDebugFastBattleSpeedEnabled;
        ApplyBattleSpeed();
    }

    private void ApplyBattleSpeed()
    {
        var rules = DataManager.instance;
        var factor = rules is { DebugBattleSpeedControlsEnabled: true } && SessionDebugFastBattleSpeedEnabled
            ? DebugBattleSpeedFast
            : DebugBattleSpeedNormal;
        SetSpeed(factor);
        UpdateSpeedLabel();
    }

    /// <summary>Both time and the steps of physics, which would else stay as long as a fast battle had made them.</summary>
    internal static void SetSpeed(float factor)
    {
        if (DataManager.instance is { } rules) rules.ApplyTimeSpeed(factor);
        else DunmereAdActions.SetTimeScale(factor);
    }

    private void UpdateSpeedLabel()
    {
        if (_displayedTimeScale == Clock.TimeScale || _speed is null) return;
        _displayedTimeScale = Clock.TimeScale;
        _speed.Text = string.Create(CultureInfo.InvariantCulture, $"x{Clock.TimeScale:0.#}");
    }

    internal static void ResetStatics() => SessionDebugFastBattleSpeedEnabled = false;
}
