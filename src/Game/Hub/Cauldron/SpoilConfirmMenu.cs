/*
 * Holds back an action until the player confirms it, and compares the power of the piece with that
 * of the equipped one. Show goes through Configure, which stores the powers and the action and
 * writes the texts, and then opens the popup. BT_Keep and the cross drop the action, BT_Spoil runs
 * it. The power line is composed from the stored values, so it is written again when the language
 * changes while the popup is enabled.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>Asks before something is spoiled that the player would miss, and says why.</summary>
public sealed class SpoilConfirmMenu() : PopupMenu("spoil_confirm_title")
{
    private const string StrongerStatColor = "#64FF5F", EquippedStatColor = "#FF6464", ArrowColor = "#FFE66B";

    private readonly Label _body = new() { Size = 32, Wraps = true, Align = Align.Center, Width = 640 };
    private readonly Label _stat = new() { Size = 44, Align = Align.Center };

    private Action? _confirmAction;
    private LootItemType _gearType;
    private int _itemPower, _equippedPower;

    protected override Widget Content() => new Column
    {
        Gap = 32,
        Children =
        {
            _body,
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
    /// <param name="reason">The key of the words that say what is special about the piece.</param>
    public void Show(LootItemType type, int itemPower, int equippedPower, Action confirm, string reason = "spoil_confirm_body")
    {
        Configure(type, itemPower, equippedPower, confirm, reason);
        Show();
    }

    public void Configure(LootItemType type, int itemPower, int equippedPower, Action confirm, string reason = "spoil_confirm_body")
    {
        _body.Key = reason;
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
        // Taken out and cleared before the menu hides, so a second press finds nothing to run, and
        // an action that opens this menu again keeps the new one it sets.
        var confirmed = _confirmAction;
        _confirmAction = null;
        Hide();
        confirmed?.Invoke();
    }

    protected override void OnEnabled() => DunmereLanguagePresentation.LanguageChanged += RefreshText;
    protected override void OnDisabled() => DunmereLanguagePresentation.LanguageChanged -= RefreshText;

    /// <summary>The numbers of the cards, the greater one in green. What the hero doesn't wear has none.</summary>
    private void RefreshText()
    {
        _stat.Text = $"{GearText.Stat(_gearType)}  {Number(_itemPower, _equippedPower, 130)}";
        if (_equippedPower <= 0) return;
        // CompareTo on int gives -1, 0 or 1, so adding 1 picks the sign: 500 against 300 gives
        // index 2, the greater-than sign, and equal powers give index 1.
        var sign = "<=>"[_itemPower.CompareTo(_equippedPower) + 1];
        _stat.Text += $"  <color={ArrowColor}><size=115%>{sign}</size></color>  {Number(_equippedPower, _itemPower, 105)}";
    }

    /// <summary>
    /// The test is strict, so equal powers are both green, while 300 against 500 turns red.
    /// </summary>
    private string Number(int power, int other, int size) =>
        $"<color={(power < other ? EquippedStatColor : StrongerStatColor)}><size={size}%>{GearText.Power(_gearType, power)}</size></color>";
}
