/*
 * Shows the chosen perk, or a general text on rebirth when none is chosen, above a single button.
 * PrestigeManager.RefreshAll calls either UpdateForPerk or SetDefault; both write the texts
 * through Tell and set up the button through Offer. Offer keeps the mode that decides what the
 * next click does: buy a level, open the rebirth menu or nothing. A purchase leads back to
 * RefreshAll, and so to this panel with the new level and price.
 */
using System.Numerics;
using vendrel.localization;

namespace Dunmere;

/// <summary>Tells of the chosen perk and offers its next level, or else a rebirth.</summary>
public sealed class PrestigePerkTooltip : Panel
{
    private readonly Label headlineText = new() { Name = "PerkTitle", Size = TextSize.Title, Align = Align.Center, Wraps = true };
    private readonly Label descriptionText = new()
    {
        Name = "PerkText", Size = 31, Colour = Palette.TextOnCream, Align = Align.Center, Icons = PrestigeIcons.Sheet, Wraps = true,
    };
    private readonly Image _icon = new() { Height = 190, Anchor = Anchor.Center };
    private readonly Button actionButton = new() { Name = "PerkAction", Height = 100, Label = { Icons = PrestigeIcons.Sheet } };
    private readonly Label noteRebirth = new()
    {
        Name = "RebirthNote", Size = 27, Colour = Palette.Gold, Align = Align.Center, Icons = PrestigeIcons.Sheet, Wraps = true,
    };
    private ActionButtonMode _actionButtonMode;

    public PrestigePerkTooltip()
    {
        Padding = (28, 28, 28, 36);
        actionButton.Click = HandleActionButtonClicked;
        Children.Add(new Column
        {
            Anchor = Anchor.Stretch, Gap = 20, Align = Align.Stretch,
            Children =
            {
                new Inset { Height = 240, Children = { _icon } },
                headlineText,
                new Paper { Padding = (22, 18, 22, 26), Children = { descriptionText } },
                new Spacer(),
                noteRebirth,
                actionButton,
            },
        });
    }

    private enum ActionButtonMode { None, Purchase, RebirthInfo, Disabled }

    /// <summary>
    /// False as well while there is no DataManager.
    /// </summary>
    public static bool CanRebirth() => DataManager.instance?.CanRebirth() is true;

    public void SetDefault()
    {
        var text = Localization.Get("prestige_select_perks");
        // The pattern fails both for null and for 0, so without a DataManager or a stage above 0
        // this paragraph is left out.
        if (DataManager.instance?.GetRebirthUnlockStage() is > 0 and var stage)
            text += "\n\n" + Fill("prestige_button_description", stage, PrestigeManager.RewardPerStage);
        Tell(PrestigeIcons.Rebirth, "", text);
        OfferRebirth();
    }

    public void UpdateForPerk(PrestigePerkSO perk, PrestigePerkState state, int nextCost, int currency)
    {
        // A "#" left in the finished description becomes the number of extra boss crystals, or 0
        // without a DataManager.
        Tell(perk.Icon, perk.GetTitle(), perk.GetDescription().Replace("#", $"{DataManager.instance?.GetBossExtraCrystalAmount() ?? 0}"));
        var price = $"{PrestigeIcons.CurrencyTag} {DunmereTextFormat.FormatWholeNumber(nextCost)}";
        var buy = $"{Localization.Get("booster_activate")} {price}";
        // The order counts. Locked and Maxed come before the price, because GetCostForLevel gives
        // a price for them too. With a price of 3, a balance of 2 and a rebirth possible, the
        // button keeps its buying label in the warning colour but opens the rebirth menu; with no
        // rebirth possible it shows only the price and is disabled.
        if (state == PrestigePerkState.Locked) OfferRebirth();
        else if (state == PrestigePerkState.Maxed) Offer(ActionButtonMode.Disabled, Localization.Get("prestige_activated"));
        else if (currency >= nextCost) Offer(ActionButtonMode.Purchase, buy);
        else if (CanRebirth()) Offer(ActionButtonMode.RebirthInfo, buy, isTooDear: true);
        else Offer(ActionButtonMode.Disabled, price, isTooDear: true);
    }

    protected override void OnRefresh()
    {
        var invites = _actionButtonMode is ActionButtonMode.Purchase or ActionButtonMode.RebirthInfo;
        // The inviting button pulses between 1 and 1.03 times its size, and any other mode sets it
        // back to 1.
        actionButton.Scale = new Vector2(invites ? 1.015f + 0.015f * (float)Math.Sin(Clock.RealTime * 4.5) : 1);
    }

    private void Tell(Sprite? icon, string headline, string description)
    {
        // Must compare before the new icon is stored. A refresh that keeps the same picture causes
        // no punch.
        if (_icon.Sprite != icon) _icon.Punch();
        (_icon.Sprite, headlineText.Text, headlineText.Active, descriptionText.Text) = (icon, headline, headline.Length > 0, description);
    }

    /// <summary>
    /// When no rebirth is possible the mode is None, which hides the button altogether.
    /// </summary>
    private void OfferRebirth() =>
        Offer(CanRebirth() ? ActionButtonMode.RebirthInfo : ActionButtonMode.None, Localization.Get("prestige_button"));

    private void Offer(ActionButtonMode mode, string label, bool isTooDear = false)
    {
        // Mode, looks and note are set together here, so that the click does what the button
        // shows. Change the mode only through this method.
        _actionButtonMode = mode;
        actionButton.Active = mode != ActionButtonMode.None;
        actionButton.Interactable = mode != ActionButtonMode.Disabled;
        actionButton.Style = mode == ActionButtonMode.Purchase ? ButtonStyle.Pay : isTooDear ? ButtonStyle.Watch : ButtonStyle.Fire;
        actionButton.Text = label;
        actionButton.Label.Colour = isTooDear ? Palette.DamageTaken : Palette.Text;
        noteRebirth.Active = mode == ActionButtonMode.RebirthInfo;
        noteRebirth.Text = Fill("prestige_note", PrestigeManager.RebirthReward, 0);
    }

    private void HandleActionButtonClicked()
    {
        DataManager.instance?.Click();
        actionButton.Renew();
        // The mode dates from the last refresh, so both ways check again: TryUpgrade reads level
        // and balance anew, and CanRebirth is asked once more.
        if (_actionButtonMode == ActionButtonMode.Purchase) PrestigeManager.Instance.Alive()?.TryUpgradeSelected();
        else if (_actionButtonMode == ActionButtonMode.RebirthInfo && CanRebirth()) MenuManager.instance.Alive()?.rebirthMenu?.Show();
    }

    /// <summary>
    /// The currency tag takes the first place in the text, so callers give only the second and
    /// third values.
    /// </summary>
    private static string Fill(string key, int second, int third) =>
        DunmereTextFormat.ReplaceSpecialSymbols(Localization.Get(key), PrestigeIcons.CurrencyTag, $"{second}", $"{third}");
}
