/*
 * Puts a piece of gear into its slot, brings the player's state in line and plays the difference
 * in the hub. Wear is the common path for SwapChest and EquipFromGamblerItem, which differ only in
 * the callback that fills the slot and decides where the old piece goes. A snapshot taken before
 * the change is compared with Logic after RecalculateEquippedStats, so that order has to stay.
 * Without a hub the gear is still worn and saved, and only the effects are left out.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>Putting gear on, and showing in the hub what it changes.</summary>
public sealed partial class DataManager
{
    private const float EffectGap = 0.25f;

    private static UpgraderMenu? Hub => UpgraderMenu.instance.Alive();

    /// <summary>What the worn gear gives, as kept by the player's state.</summary>
    public readonly record struct EquipStatSnapshot(int atk, int def, int hp, float atkCoef, float defCoef, float hpCoef,
        float critCoef, float regenCoef, float leechCoef, float burnCoef);

    /// <summary>
    /// The result is a copy of plain numbers, so it keeps the old stats while Logic moves on.
    /// </summary>
    public static EquipStatSnapshot CaptureEquipStats() =>
        new(Logic.ATKExtra, Logic.DEFExtra, Logic.HPExtra, Logic.ATKExtraCoef, Logic.DEFExtraCoef, Logic.HPExtraCoef,
            Logic.CritExtraCoef, Logic.RegenExtraCoef, Logic.LeechExtraCoef, Logic.BurnExtraCoef);

    /// <summary>Equips an item that never lay on the board. Gives back what was worn before.</summary>
    public LootItemData? EquipFromGamblerItem(LootItemData? item)
    {
        if (item is null) return null;
        MigrateLootItem(item, -1);
        if (item.kind != LootItemKind.Gear) return null;
        LootItemData? replaced = null;
        // The right side is read before either target is written, so replaced gets the old piece
        // and the slot the new one. Wear runs this before it returns, which is why replaced can be
        // returned below.
        Wear(item, (worn, slot) => (replaced, equippedItems[slot]) = (equippedItems[slot], worn));
        ShowEquipment();
        return replaced;
    }

    /// <summary>
    /// A result of 0 means that nothing was replaced, be it that the slot was empty or the item was
    /// refused.
    /// </summary>
    public int EquipFromGamblerValue(int value) => EquipFromGamblerItem(new LootItemData { value = value })?.value ?? 0;

    /// <summary>Shows in the hub how the extra stats have changed since a snapshot, one after the other.</summary>
    /// <param name="primaryType">The type whose main stat was shown already.</param>
    /// <param name="initialQueue">How many effects were shown already.</param>
    public static void ShowExtraEquipChanges(in EquipStatSnapshot before, LootItemType? primaryType, int initialQueue)
    {
        if (Hub is not { } hub) return;
        var after = CaptureEquipStats();
        var queued = Math.Max(initialQueue, 0);
        // A bow or null as primary type matches none of these three checks, so all three main
        // stats are compared.
        if (primaryType != LootItemType.Sword) Main("ATK", after.atk - before.atk, after.atkCoef - before.atkCoef, HeroStat.ATK);
        if (primaryType != LootItemType.Shield) Main("DEF", after.def - before.def, after.defCoef - before.defCoef, HeroStat.DEF);
        if (primaryType != LootItemType.Armor) Main("HP", after.hp - before.hp, after.hpCoef - before.hpCoef, HeroStat.HP);
        Percent("CRIT", after.critCoef - before.critCoef, HeroStat.Crit);
        Percent("REGEN", after.regenCoef - before.regenCoef, HeroStat.Regen);
        Percent("LEECH", after.leechCoef - before.leechCoef, HeroStat.Leech);
        Percent("BURN", after.burnCoef - before.burnCoef, HeroStat.Burn);

        void Main(string key, int flat, float coefficient, HeroStat stat)
        {
            var label = Localization.Get(key);
            if (flat != 0)
            {
                // Only an effect that is really shown takes a place in the queue. After a sword,
                // with initialQueue 1, a changed DEF comes at 0.25 and a changed CRIT next at 0.5,
                // with no gap for the stats between them.
                hub.AddFxPower(label, flat, queued++ * EffectGap);
                hub.Blink(stat);
            }
            Percent(label, coefficient, stat);
        }

        void Percent(string label, float change, HeroStat stat)
        {
            // Coefficients are floats, so differences of up to 0.001 either way count as no
            // change.
            if (MathF.Abs(change) <= 0.001f) return;
            hub.AddFxPower(label, change, true, queued++ * EffectGap);
            hub.Blink(stat);
        }
    }

    /// <summary>Puts a piece of gear on and shows the change; <paramref name="place"/> brings its worn form into the slot.</summary>
    private void Wear(LootItemData item, Action<LootItemData, int> place)
    {
        var type = item.gearType;
        var before = CaptureEquipStats();
        if (type == LootItemType.Bow) WearBow(item, place, before);
        else if (type is LootItemType.Sword or LootItemType.Shield or LootItemType.Armor)
        {
            // This builds a new object, so what goes into the slot is not the instance that was
            // passed in.
            var worn = NormalizeEquippedItem(type, item);
            place(worn, (int)type);
            SetStoredSlot((int)type, worn.value);
            RecalculateEquippedStats();
            ApplyEquippedIconFromItem(type, worn);
            switch (type)
            {
                case LootItemType.Sword: Hub?.BT_EquipSword(); break;
                case LootItemType.Shield: Hub?.BT_EquipShield(); break;
                default: Hub?.BT_EquipArmor(); break;
            }
            // Both displays read the new stats from Logic and must follow the recalculation. The
            // main stat takes the first place in the queue, hence the 1 passed next.
            ShowMainStatChange(type, before);
            ShowExtraEquipChanges(before, type, 1);
        }
        SaveEquippedItems();
    }

    private void WearBow(LootItemData item, Action<LootItemData, int> place, in EquipStatSnapshot before)
    {
        const LootItemType type = LootItemType.Bow;
        // Lifts the arrows to at least what the old bow gives before that number is taken off
        // again. With 3 arrows, an old bow of 5 and a new one of 8, the count goes 3, 5, 8;
        // without this step it would end at 6.
        RepairEquippedBowArrowStat();
        // Has to be read before place overwrites the slot. An empty slot counts as power 0 and 0
        // arrows.
        var (oldPower, oldArrows) = SplitBow(equippedItems[(int)type]?.amount ?? 0);
        var worn = NormalizeEquippedItem(type, item);
        place(worn, (int)type);
        var (power, arrows) = GetBowPower(worn.amount);
        SetStoredSlot((int)type, worn.value);
        Logic.Bow = worn.amount;
        // Adds only the difference, so arrows beyond the old bow's share are kept: 7 with a bow of
        // 5 become 10 with a bow of 8.
        Logic.Arrow += arrows - oldArrows;
        ApplyEquippedIconFromItem(type, worn);
        ShowBowChange(power - oldPower, arrows - oldArrows);
        Hub?.BT_EquipBow();
        RecalculateEquippedStats();
        // Power and arrows have used the first two places in the queue, so the extras start at the
        // third.
        ShowExtraEquipChanges(before, type, 2);
    }

    private static void ShowMainStatChange(LootItemType type, in EquipStatSnapshot before)
    {
        // The last arm serves the sword; bows are shown by ShowBowChange instead.
        var (label, change) = type switch
        {
            LootItemType.Shield => ("DEF", Logic.DEFExtra - before.def),
            LootItemType.Armor => ("HP", Logic.HPExtra - before.hp),
            _ => ("ATK", Logic.ATKExtra - before.atk),
        };
        // Shown even when the change is 0, and negative when TakeOff calls it, so the first place
        // is taken either way.
        Hub?.AddFxPower(Localization.Get(label), change, 0);
    }

    private static void ShowBowChange(int power, int arrows)
    {
        Hub?.AddFxPower(Localization.Get("POW"), power, 0);
        Hub?.AddFxPower(Localization.Get("ARW"), arrows, EffectGap);
    }

    private static void ShowEquipment()
    {
        Hub?.ManualUpdate();
        Hub?.UpdateSlots();
    }
}
