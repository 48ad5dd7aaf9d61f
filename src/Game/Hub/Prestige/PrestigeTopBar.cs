namespace Dunmere;

/// <summary>Shows the balance and, while a rebirth is possible, what it would be afterwards.</summary>
public sealed class PrestigeTopBar(Label prestigeText) : Component
{
    public static PrestigeTopBar? instance { get; private set; }

    public static bool TryGetCurrencyAfterRebirth(int currentValue, out int valueAfterRebirth)
    {
        var canRebirth = PrestigePerkTooltip.CanRebirth();
        valueAfterRebirth = canRebirth ? Math.Max(currentValue, 0) + PrestigeManager.RebirthReward : currentValue;
        return canRebirth;
    }

    public static string FormatValue(int value) => value == 0 ? "0" : DunmereTextFormat.FormatWholeNumber(value);

    public void Refresh() => HandlePrestigeChanged(Logic.PrestigeCurrency);

    public void BlinkPrestige() => Object.Punch();

    protected override void OnCreated() => instance ??= this;

    protected override void OnEnabled()
    {
        Logic.PrestigeCurrencyChanged += HandlePrestigeChanged;
        Refresh();
    }

    protected override void OnDisabled() => Logic.PrestigeCurrencyChanged -= HandlePrestigeChanged;

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }

    private void HandlePrestigeChanged(int value) =>
        prestigeText.Text = TryGetCurrencyAfterRebirth(value, out var after) && (value, after) != (0, 0)
            ? $"{FormatValue(value)}/{FormatValue(after)}"
            : FormatValue(value);
}
