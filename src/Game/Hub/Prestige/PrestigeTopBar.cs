/*
 * Writes the balance as one number, or as "now/after" while a rebirth is possible. The balance
 * event, a change of language and Refresh all end in HandlePrestigeChanged. It listens while it is
 * enabled, and refreshes on enabling so that changes missed in between show up.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>Shows the balance and, while a rebirth is possible, what it would be afterwards.</summary>
/// <param name="afterText">Says what the second number means.</param>
public sealed class PrestigeTopBar(Label prestigeText, Label? afterText = null) : Component
{
    public static PrestigeTopBar? instance { get; private set; }

    public static bool TryGetCurrencyAfterRebirth(int currentValue, out int valueAfterRebirth)
    {
        var canRebirth = PrestigePerkTooltip.CanRebirth();
        // A balance of 5 with a reward of 3 gives 8. A negative balance counts as 0 here, so -2
        // gives 3. Without a rebirth the value passes through unchanged.
        valueAfterRebirth = canRebirth ? Math.Max(currentValue, 0) + PrestigeManager.RebirthReward : currentValue;
        return canRebirth;
    }

    public static string FormatValue(int value) => value == 0 ? "0" : DunmereTextFormat.FormatWholeNumber(value);

    public void Refresh() => HandlePrestigeChanged(Logic.PrestigeCurrency);

    public void BlinkPrestige() => Object.Punch();

    /// <summary>
    /// The first bar keeps the static instance while it lives, and OnDestroyed clears it only if
    /// this bar holds it.
    /// </summary>
    protected override void OnCreated() => instance ??= this;

    protected override void OnEnabled()
    {
        Logic.PrestigeCurrencyChanged += HandlePrestigeChanged;
        DunmereLanguagePresentation.LanguageChanged += Refresh;
        Refresh();
    }

    protected override void OnDisabled()
    {
        Logic.PrestigeCurrencyChanged -= HandlePrestigeChanged;
        DunmereLanguagePresentation.LanguageChanged -= Refresh;
    }

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }

    private void HandlePrestigeChanged(int value)
    {
        // With nothing now and nothing afterwards, "0/0" would say no more than "0".
        var hasTwo = TryGetCurrencyAfterRebirth(value, out var after) && (value, after) != (0, 0);
        prestigeText.Text = hasTwo ? $"{FormatValue(value)}/{FormatValue(after)}" : FormatValue(value);
        if (afterText is null) return;
        afterText.Active = hasTwo;
        afterText.Text = Localization.Get("prestige_after").Replace("@", FormatValue(after));
    }
}
