/*
 * Handles the spoil button of a cell. BT_Spoil hands the tap to the forge if one is set, and
 * otherwise finds the item on the board and decides whether to dismiss, refuse, ask or melt.
 * Melting goes through SpoilNow, directly or from the confirmation, which removes the item and
 * adds its magic.
 */
namespace Dunmere;

/// <summary>Throwing things into the cauldron, which makes potions of what they were worth.</summary>
public sealed partial class Chest
{
    private readonly Button _spoil = new()
    {
        Name = "Spoil", Icon = Icons.Get("spoil"), IconSize = 36, Style = ButtonStyle.Frost,
        IsRound = true, Width = 52, Height = 52, Padding = 0,
        // Blades and bows point to the upper right: this corner hides nothing.
        Anchor = Anchor.TopLeft, Margin = (-17, -18, 0, 0),
    };

    private static bool CanSpoil => Logic.GetTutorial(1) == 1;

    public Button SpoilButton => _spoil;

    public void BT_Spoil()
    {
        if (useExternalHandler && gamblerMenu.Alive() is { } forge)
        {
            forge.HandleSpoilFromGambler(this);
            return;
        }
        // FindOnBoard also corrects id, which the calls below use as the place.
        if (Data is not { } data || currentItem is not { } item || !FindOnBoard(data, item)) return;
        if (currentType == Type.rewardedCurrencyOffer)
        {
            data.PlaySoundUI(Sounds.Spoil, 1);
            data.DismissRewardedCurrencyOffer(id);
        }
        else if (DataManager.IsHeldForPurchase(item))
        {
            // The item stays where it is; only the sound answers.
            data.PlaySoundUI(Sounds.Refusal, 1);
        }
        else if (currentType == Type.lockedGearOffer && data.RemoveInactiveLockedGearOfferAt(id))
        {
            // It was over: nothing to gain.
        }
        else if (Menus?.spoilConfirmMenu.Alive() is SpoilConfirmMenu popup
            && data.ShouldAskBeforeMelting(item, out var reason, out var type, out var power, out var worn))
        {
            data.Click();
            // The callback holds the item and not its place, since the board may change before the
            // answer.
            popup.Show(type, power, worn, () => SpoilNow(item), reason);
        }
        else
        {
            SpoilNow(item);
        }
    }

    /// <summary>Spoils what the player was asked about, wherever it lies by now.</summary>
    private void SpoilNow(LootItemData item)
    {
        // Looked up again, because time may have passed since the tap; an item that is gone yields
        // nothing.
        if (Data is not { } data || !FindOnBoard(data, item)) return;
        Hub?.BT_SpoilItem();
        // Skips the flight if the cell shows another item by now.
        if (ReferenceEquals(currentItem, item) && Picture is { } picture && Interface.Find(CauldronPanel.PotName) is { } cauldron)
            LootFx.Fly(picture, this, cauldron);
        QuestEventBus.Raise("magic_spoil_item", 1);
        if (item.kind == LootItemKind.LockedGearOffer) DataManager.TrackGearOfferSpoiled(item);
        else data.TrackPaidGearSpoiled(item);
        data.RemoveChest(id);
        // Added even without a hub, which only has to show it.
        Logic.Magic += Logic.GetNextMagicPoint(advance: false);
        Hub?.AddMagicPot();
        Hub?.ManualUpdate();
    }
}
