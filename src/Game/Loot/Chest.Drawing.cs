/*
 * Turns a board record, or bare values, into the picture, texts and colours of the cell. The item
 * overload of SetObject sends potions to DrawPotion and the rest to Draw, which decodes the kind
 * and mostly ends in the overload for bare values. That one begins with Reset, which wipes what
 * the cell showed before, so tints, shine and currentItem have to be set after it.
 * ApplyComparisonTo comes last, because it reads the type, power and extra that the drawing has
 * left behind.
 */
namespace Dunmere;

/// <summary>How each kind of item looks.</summary>
public sealed partial class Chest
{
    /// <summary>
    /// Box levels read from an item are clamped to 0 through this value.
    /// </summary>
    private const int HighestBox = 9;

    /// <summary>Shows an item of the board.</summary>
    public void SetObject(LootItemData? item, int index)
    {
        if (item is null)
        {
            // The cell keeps its former id here, as index is not passed on. Present is skipped
            // too, so _presented still holds the last real item.
            RemoveObject();
            return;
        }
        // Compares the item with the one presented before, to decide which clicks carry over, so
        // it has to run once for each item drawn.
        Present(item);
        Data?.MigrateLootItem(item, -1);
        // A valid potion payload counts more than the kind. In the last branch currentItem is set
        // only after Draw, because the Reset inside would clear it again; an item that Draw can't
        // read leaves the cell empty.
        if (item.kind == LootItemKind.Potion || DataManager.IsValidPotionPayload(item.potion)) DrawPotion(item, index);
        else if (!Draw(item, index)) RemoveObject();
        else currentItem = item;
    }

    /// <summary>Shows something that is no item of the board, from bare values.</summary>
    public void SetObject(Type type, int power, int index, bool isMagic, int iconIndex, int rarity, LootItemExtra? extra)
    {
        // Has to come first: it clears the old item, ribbon and spoil button, and the cases below
        // only add to that.
        Reset(type, power, index);
        isMagicLootbox = isMagic;
        switch (type)
        {
            case Type.sword or Type.armor or Type.shield or Type.bow:
                // Without the data manager the cell keeps its type and power, but no gear is
                // drawn.
                if (Data is not { } data) break;
                DrawGear(data, GearOf(type), power, iconIndex, rarity, extra, rewrite: false);
                // Kept only if the extra has produced a text, so that a comparison doesn't write
                // an extra that the card left out.
                if (ExtraText.Length > 0) currentExtra = extra;
                _spoil.Active = CanSpoil;
                break;
            case Type.coins:
                Picture = ResolveAmountIcon(power, Picture, LootPiles.CoinThresholds, LootPiles.Coins);
                Text = FormattableString.Invariant($"<sprite=4>{power}");
                break;
            case Type.crystals:
                Picture = ResolveAmountIcon(power, Picture, LootPiles.CrystalThresholds, LootPiles.Crystals);
                Text = DunmereTextFormat.FormatWholeNumber(power);
                break;
            case Type.lootContainer:
                Picture = LootBoxes.PictureOf(power);
                HasFoot = false;
                break;
            // The picture depends on the payload, which is unknown here; DrawGlamourChest sets it
            // afterwards.
            case Type.glamourChest:
                HasFoot = false;
                break;
        }
    }

    /// <summary>Marks the values with arrows that beat another piece of the same type, or are beaten by it.</summary>
    public void ApplyComparisonTo(LootItemData? other, bool showArrows)
    {
        if (!showArrows || !allowComparisonArrows || DunmereRemoteTuning.instance is not { EquipHelper: true }
            || other is null || Data is not { } data)
            return;
        // Only like is compared with like: a sword against a worn shield leaves the texts as they
        // are.
        if (!TryGetComparable(out var type, out var power) || !data.TryGetGearType(other, out var otherType, out var otherPower)
            || type != otherType)
            return;
        WriteStat(type, power, otherPower);
        if (currentExtra is { } extra) WriteExtra(extra, GearText.Arrow(extra, other.extra));
    }

    /// <summary>The picture for an amount: that of the last threshold that it reaches.</summary>
    public static Sprite? ResolveAmountIcon(int amount, Sprite? fallback, IReadOnlyList<int>? thresholds, IReadOnlyList<Sprite?>? icons)
    {
        // Without icons the thresholds don't matter and the fallback is returned.
        if (icons is not { Count: > 0 }) return fallback;
        var index = 0;
        // The loop goes on after a miss, so the last threshold reached wins. With thresholds 0, 10
        // and 50, an amount of 30 gives index 1. An amount below all of them keeps index 0.
        for (var i = 0; i < (thresholds?.Count ?? 0); i++)
            if (amount >= thresholds![i]) index = i;
        // With more thresholds than icons, the last icon stands for the rest. An empty entry gives
        // the fallback.
        return icons[Math.Min(index, icons.Count - 1)] ?? fallback;
    }

    /// <summary>False for something that can't be read as what it says it is.</summary>
    private bool Draw(LootItemData item, int index)
    {
        switch (item.kind)
        {
            case LootItemKind.Gear:
                if (Data is not { } data || !data.TryGetGearType(item, out var type, out var power)) return false;
                SetObject(TypeOf(type), power, index, false, item.iconIndex, item.rarity, item.extra);
                if (item.prestigeCarryEligible) LetShine(isPaid: true);
                return true;
            case LootItemKind.Coins:
                SetObject(Type.coins, AmountOf(item, DataManager.CoinsPrefix), index, false, -1, -1, null);
                return true;
            case LootItemKind.Crystals:
                SetObject(Type.crystals, AmountOf(item, DataManager.CrystalsPrefix), index, false, -1, -1, null);
                return true;
            case LootItemKind.LootContainer:
                // The level comes from the first usable source: amount, then iconIndex, then what
                // value holds above the prefix. Amount 0 with iconIndex 4 gives 4, and amount 12
                // is cut to 9.
                var level = Math.Clamp(item.amount >= 1 ? item.amount
                    : item.iconIndex >= 0 ? item.iconIndex
                    : item.value - DataManager.LootContainerPrefix,
                    0, HighestBox);
                // Boxes from level 4 on are magic. The flag stays in the cell and is handed on
                // when the box is opened.
                SetObject(Type.lootContainer, level, index, level > 3, level, -1, null);
                return true;
            case LootItemKind.LockedGearOffer:
                DrawGearOffer(item, index);
                return true;
            // Without its payload the offer doesn't match and falls to the default, so the cell is
            // emptied. The same goes for the glamour chest below.
            case LootItemKind.RewardedCurrencyOffer when item.rewardedCurrencyOffer is { } offer:
                DrawCurrencyOffer(offer, index);
                return true;
            case LootItemKind.GlamourChest when item.glamourChest is { } payload:
                DrawGlamourChest(payload, index);
                return true;
            default:
                return false;
        }
    }

    private void DrawPotion(LootItemData item, int index)
    {
        Reset(Type.potion, item.potion?.power ?? 0, index);
        // Must stand between Reset, which clears it, and ShowPotionGain, which reads the potion
        // from it.
        currentItem = item;
        Picture = Data?.GetPotionIcon(item.potion) ?? Icons.Get("potion");
        ShowPotionGain();
    }

    /// <summary>What a potion does for the hero changes with him, while the board stays as it is.</summary>
    internal void ShowPotionGain()
    {
        // The check of the type lets this be called on any cell; those that show something else
        // keep their text.
        if (currentType == Type.potion) Text = Data?.GetPotionDisplayText(currentItem?.potion) ?? "";
    }

    private void DrawGlamourChest(GlamourChestPayload payload, int index)
    {
        SetObject(Type.glamourChest, 0, index, false, -1, -1, null);
        Picture = LootBoxes.PictureOf(payload.type);
        if (!payload.upgradeAvailable) return;
        Colours = Colours.Times(RewardedOfferFrameTint);
        LetShine(isPaid: false);
    }

    /// <summary>
    /// Puts the cell back to a bare state under a new type, power and place. Cells are used again
    /// for other items, so whatever a drawing method switches on has to be undone here.
    /// </summary>
    private void Reset(Type type, int power, int index, bool isEmpty = false)
    {
        (currentType, currentPower, id) = (type, power, index);
        (currentItem, currentExtra, isMagicLootbox) = (null, null, false);
        Clear(isEmpty);
        HideGearOfferBadges();
        _spoil.Active = false;
    }

    /// <summary>
    /// An amount of at least 1 counts as it is; otherwise the size is what value holds above the
    /// code, and never less than 0. With amount 0 and a value 25 above the code, the result is 25.
    /// </summary>
    private static int AmountOf(LootItemData item, int code) => item.amount >= 1 ? item.amount : Math.Max(item.value - code, 0);

    private bool TryGetComparable(out LootItemType type, out int power)
    {
        (type, power) = (GearOf(currentType), currentPower);
        // Relies on the four kinds of gear standing first in Type. An empty cell also has the type
        // sword, hence the look at IsEmpty.
        if (currentType <= Type.bow) return !IsEmpty;
        // For a locked offer GearOf would answer Sword, so type and power are taken from the item
        // itself.
        if (currentType != Type.lockedGearOffer || currentItem is not { kind: LootItemKind.LockedGearOffer } offer) return false;
        (type, power) = (offer.gearType, Math.Max(offer.amount, 0));
        return true;
    }

    /// <summary>
    /// The two enums differ in order, so a cast would mix up the kinds.
    /// </summary>
    private static Type TypeOf(LootItemType type) => type switch
    {
        LootItemType.Sword => Type.sword,
        LootItemType.Shield => Type.shield,
        LootItemType.Armor => Type.armor,
        _ => Type.bow,
    };

    /// <summary>
    /// Everything that is not a shield, armor or bow becomes Sword, even coins; callers have to
    /// check the type themselves.
    /// </summary>
    private static LootItemType GearOf(Type type) => type switch
    {
        Type.shield => LootItemType.Shield,
        Type.armor => LootItemType.Armor,
        Type.bow => LootItemType.Bow,
        _ => LootItemType.Sword,
    };
}
