/*
 * Shows one skill in a popup and turns its two buttons into activating, deactivating and
 * upgrading. ShowForSkill picks the skill, and RefreshUI then derives every text, colour and
 * button state from the stored entry, the definition and the balances, so it can be called again
 * at any time. The button handlers leave the rules to TryToggleSkillActive and TryUpgradeSkill,
 * and on success AfterSkillChange passes the news to the tile and the hub. While the popup is
 * enabled, changes of coins or crystals refresh it as well.
 */
using System.Globalization;
using vendrel.localization;

namespace Dunmere;

/// <summary>The popup of one skill: what it gives now and next, and the buttons to learn it and to raise it.</summary>
public sealed partial class SkillPopupMenu() : PopupMenu("")
{
    private const float TextWidth = 520;

    /// <summary>
    /// The skill icon is the first on this sheet, which is what the tag &lt;sprite=0&gt; in the
    /// points text refers to.
    /// </summary>
    private static readonly IconSheet PointIcons = new(Icons.Get("skills"));

    private readonly Image _icon = new() { Height = 200, Margin = (0, 0, 0, 16) };
    private readonly Ribbon _status = new() { Anchor = Anchor.StretchBottom, Margin = (-24, 0, -24, -8) };
    private readonly Label _statTitle = new() { Size = new TextSize(34, true, true), Colour = Palette.Gold };
    private readonly Label _level = new() { Size = 28, Colour = Palette.QuietText };
    private readonly Label _title = new()
    {
        Name = "SkillEffect", Size = new TextSize(68, IsOutlined: true), Icons = Icons.Main, Align = Align.Start, Width = TextWidth,
    };
    private readonly Label _about = new() { Size = 28, Wraps = true, Align = Align.Start, Width = TextWidth };
    private readonly Label _description = new()
    {
        Size = 30, Icons = Icons.Main, Colour = Palette.Healed, Align = Align.Start, Width = TextWidth,
    };
    private readonly Label _points = new() { Size = 28, Icons = PointIcons, Colour = Palette.QuietText };
    private readonly Pips _pips = new();
    private readonly Label _hint = new() { Name = "SkillHint", Size = 22, Colour = Palette.QuietText };
    private readonly Button _toggle = new() { Name = "ToggleSkill", Style = ButtonStyle.Pay, Width = 360, Height = 96 };
    private readonly Button _levelUp = new() { Name = "LevelUpSkill", Style = ButtonStyle.Calm, Width = 300, Height = 96 };
    private readonly Image _note = new(Icons.Get("up")) { Height = 42, Anchor = Anchor.TopRight, Margin = (0, -14, -10, 0) };

    /// <summary>
    /// Null until ShowForSkill accepts a tile; RefreshUI and both button handlers do nothing with a
    /// skill before that.
    /// </summary>
    private Skill? _selectedSkill;

    public SoundClip upgradeSound = Sounds.SkillUp;

    protected override Widget Content()
    {
        _toggle.Click = BT_ToggleActive;
        _levelUp.Click = BT_LevelUp;
        // The price on this button contains sprite tags, which need a sheet to be drawn from.
        _levelUp.Label.Icons = Icons.Main;
        _levelUp.Children.Add(_note);
        return new Column
        {
            Gap = 24, Padding = (0, 12, 0, 0),
            Children =
            {
                new Row
                {
                    Gap = 44, Children =
                    {
                        new Inset { Width = 270, Height = 280, Radius = 40, Children = { _icon, _status } },
                        new Column
                        {
                            Gap = 8, Align = Align.Start,
                            Children =
                            {
                                new Row { Gap = 20, Children = { _statTitle, _level } },
                                _title,
                                _about,
                                _description,
                            },
                        },
                    },
                },
                new Row { Gap = 16, Pack = Align.Center, Children = { _pips, _points } },
                new Row { Gap = 24, Pack = Align.Center, Children = { _toggle, _levelUp } },
                _hint,
            },
        };
    }

    /// <summary>Opens the popup for a tile. False when the tile is closed.</summary>
    public bool ShowForSkill(Skill? skill)
    {
        // Checked before anything changes, so a refused tile leaves the earlier selection in
        // place.
        if (skill is null || DataManager.instance is null || !CanOpenPopupForLegacySkill(skill.id)) return false;
        _selectedSkill = skill;
        Show();
        RefreshUI();
        return true;
    }

    public void RefreshUI()
    {
        // The balances may change before a skill has been chosen, and then there is nothing to
        // draw.
        if (_selectedSkill is not { id: var id }) return;
        var isOpen = CanOpenPopupForLegacySkill(id);
        TryGetDefinitionByLegacyIndex(id, out var definition);
        TryGetEntryForLegacyIndex(id, out var level, out _, out var isActive);
        // A skill without an entry reports level 0 but is presented as level 1, the level it would
        // start with.
        level = Math.Max(level, 1);
        // The limit is the one for the player's present prestige, so a skill can show as fully
        // raised here although its definition has further levels.
        var max = GetAccessibleMaxLevel(definition);
        var hasLevels = definition is not null && max > 1;
        // Without a definition the popup shows a cost of 1, whereas ActivationCost would give 0.
        var cost = definition is null ? 1 : ActivationCost(definition);
        var hasNext = definition is not null && level < max;
        // The next level is described for an inactive skill too, but can be bought only for an
        // active one.
        var canLevelUp = hasNext && isActive;

        _icon.Sprite = _selectedSkill.Tile.Picture;
        Frame.Panel.TitleText = definition is null ? "" : Localization.Get(definition.titleKey);
        // Active goes before open. Open means open by progress here; the stored unlock flag is not
        // asked.
        _status.Text = Localization.Get(isActive ? "skill_active" : isOpen ? "skill_unlocked" : "skill_locked");
        _status.Colours = isActive ? Palette.Pay : Palette.Calm;
        _statTitle.Text = SkillText.PrimaryTitle(definition, level);
        var summary = SkillText.Summary(definition, level);
        _title.Text = hasLevels ? Join(Level(level), summary) : summary;
        _about.Text = SkillText.About(definition, level);
        _description.Active = hasNext;
        if (hasNext)
            _description.Text = Join(Level(level + 1), SkillText.Summary(definition, level + 1));
        _level.Active = hasLevels;
        // At level 2 of 5 this shows the share; at the limit it shows the text for the maximum
        // instead.
        _level.Text = hasNext
            ? SkillText.Level(DunmereTextFormat.FormatShare(level, max))
            : SkillText.MaxLevel();
        // The localized text marks the places: @ takes the activation cost and # the points that
        // the player holds.
        _points.Text = Localization.Get(isActive ? "skill_refund" : "skill_price").Replace("@", Points(cost))
            .Replace("#", Points(Logic.SkillPoints));

        (_pips.Count, _pips.Lit) = (cost, isActive ? cost : 0);
        // hasNext guarantees a definition and a level below the maximum, so the index is valid. At
        // level 2 this reads levels[2], the third level.
        var price = hasNext ? GetUpgradeCost(definition!.levels[level], level) : 0;
        // The hint gets three values in a fixed order: the points still needed, which are 0 once
        // active, the upgrade price, and the activation cost.
        _hint.Text = string.Format(CultureInfo.InvariantCulture, Localization.Get("skill_buttons_hint"), isActive ? 0 : cost,
            DunmereTextFormat.FormatWholeNumber(price), cost);

        _toggle.Text = Localization.Get(isActive ? "booster_deactivate" : "booster_activate");
        _toggle.Style = isActive ? ButtonStyle.Danger : ButtonStyle.Pay;
        // Giving points back needs no balance, so an active skill can be switched off with 0
        // points; activating needs the full cost.
        _toggle.Interactable = isOpen && (isActive || Logic.SkillPoints >= cost);
        _levelUp.Active = canLevelUp;
        // What follows only dresses the level-up button, which is hidden in this case.
        if (!canLevelUp) return;
        var next = definition!.levels[level];
        // Prestige needs no check here, because level is below max and max already stops at the
        // first upgrade that prestige forbids.
        var canPay = isOpen && CanAffordUpgrade(next.upgradeCurrency, price);
        PriceText.Show(_levelUp, $"{(next.upgradeCurrency == SkillUpgradeCurrency.Crystals ? "<sprite=15>" : "<sprite=4>")} "
            + $"{DunmereTextFormat.FormatWholeNumber(price)}");
        // A price out of reach changes the colour but does not hide the button, since BT_LevelUp
        // answers such a press by opening the shop.
        _levelUp.Label.Colour = canPay ? Palette.Text : MenuManager.GetPriceColor(false, Palette.Text);
        _note.Active = canPay;

        static string Level(int number) => SkillText.Level(DunmereTextFormat.FormatWholeNumber(number));
        static string Points(int count) => $"<sprite=0> {DunmereTextFormat.FormatWholeNumber(count)}";
        // Without a summary the label stands alone.
        static string Join(string label, string text) => text.Length > 0 ? DunmereTextFormat.FormatNamed(label, text) : label;
    }

    public void BT_ToggleActive()
    {
        DataManager.instance?.Click();
        if (_selectedSkill is not { } skill) return;
        // A refusal, such as too few points, changes nothing, so the popup stays open and is drawn
        // afresh. After a success it closes.
        if (!TryToggleSkillActive(skill.id))
        {
            RefreshUI();
            return;
        }
        Haptics.Play(HapticPulse.Selection);
        AfterSkillChange();
        Hide();
    }

    /// <summary>
    /// These names all lead to the same toggle: the stored state of the skill decides the
    /// direction, not the method called.
    /// </summary>
    public void BT_Activate() => BT_ToggleActive();
    public void BT_Deactivate() => BT_ToggleActive();
    public void BT_Unlock() => BT_ToggleActive();
    public void BT_Upgrade() => BT_LevelUp();

    public void BT_LevelUp()
    {
        DataManager.instance?.Click();
        if (_selectedSkill is not { } skill) return;
        // Asks again at the moment of the press instead of relying on what was drawn.
        // TryUpgradeSkill then repeats the checks and takes the payment itself.
        if (TryGetUpgradeContext(skill.id, out var canUpgrade, out _, out var currency, out var canAfford) && canUpgrade)
        {
            if (!canAfford)
            {
                OpenUpgradeShop(currency);
            }
            else if (TryUpgradeSkill(skill.id))
            {
                TriggerUpgradeFeedback();
                AfterSkillChange();
            }
        }
        // Runs after a purchase, a refusal or a visit to the shop alike; the popup stays open, so
        // several levels can be bought in a row.
        RefreshUI();
    }

    public static void OpenUpgradeShop(SkillUpgradeCurrency currency)
    {
        var target = currency == SkillUpgradeCurrency.Crystals ? CurrencyShopTarget.Crystals : CurrencyShopTarget.Coins;
        // With a living hub its own shop buttons are used; without one the offer service opens the
        // shop, with the skill upgrade as context.
        if (UpgraderMenu.instance.Alive() is not { } hub)
            OfferDecisionService.OpenCurrencyShopWithOffer(target, CurrencyOfferContext.SkillUpgrade);
        else if (target == CurrencyShopTarget.Crystals) hub.BT_CrystalShop();
        else hub.BT_CoinsShop();
    }

    protected override void OnEnabled()
    {
        Logic.CoinsChanged += OnUpgradeCurrencyChanged;
        Logic.CrystalsChanged += OnUpgradeCurrencyChanged;
    }

    protected override void OnDisabled()
    {
        // Must mirror OnEnabled. A handler left behind would keep the popup referenced and run
        // twice after the next enabling.
        Logic.CoinsChanged -= OnUpgradeCurrencyChanged;
        Logic.CrystalsChanged -= OnUpgradeCurrencyChanged;
    }

    /// <summary>
    /// The balance passed in is not used, because one handler serves both currencies and RefreshUI
    /// reads what it needs from Logic.
    /// </summary>
    private void OnUpgradeCurrencyChanged(int balance)
    {
        if (onScene) RefreshUI();
    }

    private void TriggerUpgradeFeedback()
    {
        _levelUp.Renew();
        _icon.Punch(1.25f, 0.3f);
        _title.Punch(1.12f, 0.3f);
        DataManager.instance?.PlaySoundUI(upgradeSound, 1);
    }

    private void AfterSkillChange()
    {
        _selectedSkill?.RefreshAfterSkillV2Action();
        UpgraderMenu.instance.Alive()?.ManualUpdate();
        // Moves the tutorial hand on only from 0, so later skill changes leave its value alone.
        if (Logic.GetTutorialHandAfter(TutorialHand.SkillHand) == 0) Logic.SetTutorialHandAfter(TutorialHand.SkillHand, 2);
    }
}
