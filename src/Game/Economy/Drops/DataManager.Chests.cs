/*
 * Gathers greed coins from kills and turns them into a loot box, and rolls whether a boss or an
 * elite leaves an elemental chest. Both kinds reach the board through AddLootContainer and are
 * opened by OpenLootContainerAt. The greed box carries no coins itself: they wait in
 * Logic.GreedLootCoins until OpenGreedBox pays them out, so box and amount have to change
 * together.
 */
namespace Dunmere;

/// <summary>The greed totem's pot, and the elemental chests of strong enemies.</summary>
public sealed partial class DataManager
{
    public int GetGreedCoinsPerKill() => Math.Max(GetPrestigeEffectValue(PrestigePerkEffectKey.UnlockGreedTotem), 0);

    public void AddGreedCoinsForKill()
    {
        if (RuntimeGreedActive) RuntimeGreedCoins += GetGreedCoinsPerKill();
    }

    /// <summary>Turns the pot of a greed run into a loot box.</summary>
    public void TryGrantGreedLootbox()
    {
        if (RuntimeGreedCoins <= 0) return;
        var coins = ApplyGreedTotemCoinsRewardMultiplier(RuntimeGreedCoins);
        if (coins > 0)
        {
            // All that was not fetched yet lies in one box: a second one would be empty.
            var waits = chest.Exists(static item => item is { kind: LootItemKind.LootContainer, amount: GreedContainer });
            // With 100 coins waiting in a box, 75 new ones make 175; without a box, an old number
            // is overwritten.
            Logic.GreedLootCoins = waits ? Logic.GreedLootCoins + coins : coins;
            if (!waits) AddLootContainer(GreedContainer, false);
        }
        RuntimeGreedCoins = 0;
        RuntimeGreedActive = false;
    }

    /// <summary>Gives a boss or an elite its one chance to leave an elemental chest.</summary>
    public bool TrySpawnElementalChestFromPrestige(bool isBoss, bool isElite, string? uniqueKey)
    {
        if (ResetGuard.IsResetting || (!isBoss && !isElite)) return false;
        if (!string.IsNullOrEmpty(uniqueKey))
        {
            var key = Logic.progressSlot + "ElementalChest_" + uniqueKey;
            if (Prefs.GetInt(key) == 1) return false;
            // Marked before the roll, so a failed roll uses up the chance too. Without a unique
            // key nothing is remembered, and each call may roll.
            Prefs.SetInt(key, 1);
            Logic.AddElementalChestKey(key);
        }
        var chance = GetPrestigeEffectValue(PrestigePerkEffectKey.ElementalChestSpawnChance);
        // The upper end is left out of the draw, so a chance of 15 wins on 0 to 14.
        if (chance <= 0 || Chance.Range(0, 100) >= chance) return false;
        if (GetRandomElementalChestPayload() is not (var payload and >= (int)ElementalChestType.Elven
            and <= (int)ElementalChestType.Demonic))
            return false;
        AddLootContainer(payload, false);
        return true;
    }

    public int GetRandomElementalChestPayload()
    {
        var total = 0;
        foreach (var entry in glamourConfig?.elementalChestWeights ?? []) total += Math.Max(entry?.weight ?? 0, 0);
        if (total > 0)
        {
            var r = Chance.Range(0, total);
            // Weights 3, 0 and 5 with r = 3 go to 0, 0 and -5, which picks the third. A null entry
            // takes nothing from r and so is never the one returned.
            foreach (var entry in glamourConfig!.elementalChestWeights)
                if ((r -= Math.Max(entry?.weight ?? 0, 0)) < 0) return (int)entry!.type;
        }
        // Without a positive weight, each type is equally likely.
        return Chance.Range((int)ElementalChestType.Elven, (int)ElementalChestType.Demonic + 1);
    }

    public static void OpenElementalChest(ElementalChestType type)
    {
        if (GlamourSystem.RollElementalChest(type) is not { } result) return;
        MenuManager.instance.Alive()?.ShowGlamourDropResult(result);
        Haptics.Play(result.isNew ? HapticPulse.Success : HapticPulse.Medium);
    }
}
