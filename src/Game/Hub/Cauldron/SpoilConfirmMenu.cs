using vendrel.localization;

namespace Dunmere;

/// <summary>Asks before something is spoiled that is stronger than what the hero wears.</summary>
public sealed class SpoilConfirmMenu() : PopupMenu("spoil_confirm_title")
{
    private const string StrongerStatColor = "#64FF5F", EquippedStatColor = "#FF6464", ArrowColor = "#FFE66B";

    private readonly Label _stat = new() { Size = 44, Align = Align.Center };

    private Action? _confirmAction;
    private LootItemType _gearType;
    private int _itemPower, _equippedPower;

    protected override Widget Content() => new Column
    {
        Gap = 32,
        Children =
        {
            new Label("spoil_confirm_body") { Size = 32, Wraps = true, Align = Align.Center, Width = 640 },
            new Inset { Padding = (40, 20), Children = { _stat } },
            new Row
            {
                Gap = 24, Pack = Align.Center,
                Children =
                {
                    new Button("spoil_confirm_keep", BT_Keep) { Style = ButtonStyle.Pay, Width = 290 },
                    new Button("spoil_confirm_spoil", BT_Spoil) { Style = ButtonStyle.Danger, Width = 290 },
                },
            },
        },
    };

    /// <summary>Shows both powers, and runs the action when the player sticks to it.</summary>
    public void Show(LootItemType type, int itemPower, int equippedPower, Action confirm)
    {
        Configure(type, itemPower, equippedPower, confirm);
        Show();
    }

    public void Configure(LootItemType type, int itemPower, int equippedPower, Action confirm)
    {
        (_gearType, _itemPower, _equippedPower, _confirmAction) = (type, itemPower, equippedPower, confirm);
        RefreshText();
    }

    public void BT_Keep()
    {
        DataManager.instance?.Click();
        _confirmAction = null;
        Hide();
    }

    protected override void PressCross() => BT_Keep();

    public void BT_Spoil()
    {
        DataManager.instance?.Click();
        var confirmed = _confirmAction;
        _confirmAction = null;
        Hide();
        confirmed?.Invoke();
    }

    protected override void OnEnabled() => DunmereLanguagePresentation.LanguageChanged += RefreshText;
    protected override void OnDisabled() => DunmereLanguagePresentation.LanguageChanged -= RefreshText;

    private void RefreshText() => _stat.Text =
        $"{GearText.Stat(_gearType)}  <color={StrongerStatColor}>"
        + $"<size=130%>{DunmereTextFormat.FormatWholeNumber(_itemPower)}</size></color>  <color={ArrowColor}><size=115%>></size></color>  "
        + $"<color={EquippedStatColor}><size=105%>{DunmereTextFormat.FormatWholeNumber(_equippedPower)}</size></color>";
}
