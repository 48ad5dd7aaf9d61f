namespace Dunmere;

/// <summary>A mark that counts the perks within the player's means, or else tells that he may be reborn.</summary>
public sealed class PrestigeCurrencyNotifier(Widget notificationObject, Label prestigeText) : Component
{
    public void Refresh() => HandlePrestigeChanged(0);

    protected override void OnEnabled()
    {
        Logic.PrestigeCurrencyChanged += HandlePrestigeChanged;
        Refresh();
    }

    protected override void OnDisabled() => Logic.PrestigeCurrencyChanged -= HandlePrestigeChanged;

    private void HandlePrestigeChanged(int balance)
    {
        var count = PrestigeManager.Instance.Alive()?.GetAffordablePerkCount() ?? 0;
        var canRebirth = PrestigePerkTooltip.CanRebirth();
        prestigeText.Text = count > 0 ? DunmereTextFormat.FormatWholeNumber(count) : canRebirth ? PrestigeIcons.RebirthTag : "";
        notificationObject.Active = count > 0 || canRebirth;
    }
}
