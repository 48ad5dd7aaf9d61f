/*
 * Shows one reward of a set and claims the set's rewards on a click. Setup derives the look from
 * whether the set is complete, granted and claimable. HandleClaim claims through DataManager by
 * set id and then calls back to the owner; the card doesn't redraw itself, so a new look needs
 * another Setup.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>One reward of a set, behind its items. Any of a set's cards claims them all.</summary>
public sealed class GlamourSetRewardCard : Card
{
    private static readonly SKColor Grey = new(115, 115, 115);

    private readonly Label _amount = new() { Size = new TextSize(30, IsOutlined: true), Icons = Icons.Main, Anchor = Anchor.BottomCenter };
    private readonly Image _lockedRoot = new(Icons.Get("lock")) { Height = 44, Anchor = Anchor.TopRight, Margin = (0, 16, 4, 0) };
    private readonly Badge _availableBadge = new() { Value = 1, Anchor = Anchor.TopRight, Margin = (0, -26, -18, 0) };
    private readonly Ribbon _band = GlamourItemEntry.NewMark("glamour_set_reward", Palette.Watch);
    private string _setId = "";
    private Action? _onClaimed;

    public GlamourSetRewardCard(string name) : base(name)
    {
        (Width, Height, FootHeight, PictureMargin) = (GlamourItemEntry.CellSize.Width, GlamourItemEntry.CellSize.Height, 64, 16);
        (Click, _band.Active) = (HandleClaim, true);
        Children.Add([_amount, _lockedRoot, _band, _availableBadge]);
    }

    public void Setup(GlamourCollectionSetDefinition set, GlamourSetRewardDefinition reward, Action onClaimed)
    {
        (_setId, _onClaimed) = (set.id, onClaimed);
        var isComplete = GlamourSystem.IsCollectionSetComplete(set);
        var isGranted = GlamourSystem.IsCollectionSetRewardGranted(set.id);
        var isClaimable = GlamourSystem.CanClaimCollectionSetRewards(set);
        GlamourSystem.GetCollectionSetProgress(set, out var owned, out var total);

        // Coins and crystals pass the reward's own icon on to a choice by amount; other types use
        // it as it is.
        var icon = GlamourSystem.ResolveCollectionSetRewardIcon(reward);
        (Picture, var sign) = reward.type switch
        {
            GlamourSetRewardType.Coins =>
                (Chest.ResolveAmountIcon(reward.amount, icon, LootPiles.CoinThresholds, LootPiles.Coins), "<sprite=4>"),
            GlamourSetRewardType.Crystals =>
                (Chest.ResolveAmountIcon(reward.amount, icon, LootPiles.CrystalThresholds, LootPiles.Crystals), "<sprite=15>"),
            _ => (icon, "×"),
        };
        _amount.Text = sign + DunmereTextFormat.FormatWholeNumber(Math.Max(1, reward.amount));
        // Granted goes first, then claimable; otherwise the share of owned items is shown, such as
        // 3 of 5.
        Text = isGranted ? Chest.Translated("glamour_set_reward_claimed", "Claimed")
            : isClaimable ? Chest.Translated("glamour_set_reward_claim", "Claim")
            : DunmereTextFormat.FormatShare(owned, total);
        Colours = isClaimable ? Palette.Legendary : Palette.Plain;
        Image.Colour = isComplete ? SKColors.White : Grey;
        Image.Opacity = isGranted ? 0.45f : 1;
        _lockedRoot.Active = !isComplete;
        // Interactable also drives the rocking in OnRefresh, so badge and movement go together.
        _availableBadge.Active = Interactable = isClaimable;
    }

    /// <summary>
    /// Swings between -6 and 6, a full swing taking 2π / 6, about 1.05, of RealTime. The 0
    /// straightens a card that can't be claimed any more.
    /// </summary>
    protected override void OnRefresh() => Image.Rotation = Interactable ? (float)(6 * Math.Sin(Clock.RealTime * 6)) : 0;

    private void HandleClaim()
    {
        if (DataManager.instance is not { } economy) return;
        economy.Click();
        // A refused claim gives neither the reward sound nor the burst, and the owner isn't
        // called.
        if (!economy.ClaimGlamourSetRewards(_setId)) return;
        SoundManager.Play(Sounds.Reward);
        LootFx.Burst(LootFx.Loot, this);
        _onClaimed?.Invoke();
    }
}
