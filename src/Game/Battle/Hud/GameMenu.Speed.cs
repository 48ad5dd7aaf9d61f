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
        if (rules is not null) rules.ApplyTimeSpeed(factor);
        else Clock.TimeScale = factor;
        UpdateSpeedLabel();
    }

    private void UpdateSpeedLabel()
    {
        if (_displayedTimeScale == Clock.TimeScale || _speed is null) return;
        _displayedTimeScale = Clock.TimeScale;
        _speed.Text = string.Create(CultureInfo.InvariantCulture, $"x{Clock.TimeScale:0.#}");
    }

    internal static void ResetStatics() => SessionDebugFastBattleSpeedEnabled = false;
}
