/*
 * Rolls potions for the cauldron. TryGenerateLegacyPotionValue picks a kind by weights that follow
 * the hero's level and stats, rolls a power from his next gains and packs both into one int.
 * GenerateMagic puts that code into the magic list and saves it, while AddPotionLootByLegacyRules
 * has it decoded at once and appends a loot item. Packing and decoding must agree on
 * PotionCodeStep and on the order of PotionKinds.
 */
namespace Dunmere;

/// <summary>The brewing of potions. A brewed potion is a code: its kind's prefix plus its power.</summary>
public sealed partial class DataManager
{
    /// <summary>
    /// Each kind has a window this wide: 22,000,035 divides into 2 and 35, the second entry of
    /// PotionKinds with power 35. A power must stay below the step, or it reads as a later kind.
    /// </summary>
    private const int PotionCodeStep = 11_000_000;

    /// <summary>
    /// Follows the order of the weights in the roll. PotionEffectType has Leech and Regen the other
    /// way round, so EffectOf must translate before packing.
    /// </summary>
    private enum BrewKind { Hp, Atk, Def, Xp, Crit, Leech, Burn, Regen }

    /// <summary>Brews one potion of a batch into the cauldron.</summary>
    /// <param name="count">How many potions the batch has; it decides how strong they are.</param>
    /// <param name="cool">A batch granted for an ad or for crystals.</param>
    public void GenerateMagic(int count, bool cool)
    {
        if (!TryGenerateLegacyPotionValue(count, cool, out var value)) return;
        magic.Add(value);
        Logic.SaveMagic(magic, isPaid: cool);
        Hub?.UpdateSlots();
    }

    public bool TryGenerateLegacyPotionValue(int count, bool cool, out int legacyValue)
    {
        var level = Logic.Level;
        var high = level > 25;
        // Up to level 10 the roll knows just the first four kinds. Later a stat at its cap, such
        // as Crit at 40, gives its potion the weight 0.
        var kind = (BrewKind)(level <= 10
            ? GetRandomWeightedIndex(25, 15, 20, 10)
            : GetRandomWeightedIndex(25, 15, 20, 10,
                Logic.Crit < 40 ? high ? 3 : 2 : 0,
                level > 15 && Logic.Leech < 8 ? high ? 2 : 1 : 0,
                level > 11 && Logic.Burn < 10 ? high ? 2 : 1 : 0,
                level > 11 && Logic.Regen < 15 ? high ? 2 : 1 : 0));
        // In a batch of 3 the factor is 0.4, so an HP step of 100 is rolled between about 130 and
        // 170.
        var factor = cool ? 2 : count switch { 1 => 0.2f, 2 => 0.3f, 3 => 0.4f, 4 => 0.5f, _ => 0.7f };

        // Asking for the next values moves the stat series on by a step, whatever the potion will be.
        var atk = Logic.GetNextATK() - Logic.ATK;
        var def = Logic.GetNextDEF() - Logic.DEF;
        var hp = Logic.GetNextHP() - Logic.HP;
        var xp = Logic.GetNextXP(false);
        var power = kind switch
        {
            BrewKind.Hp => RollShare(hp, factor + 0.9f, factor + 1.3f),
            BrewKind.Atk => RollShare(atk, factor + 0.9f, factor + 1.3f),
            BrewKind.Def => RollShare(def, factor + 0.9f, factor + 1.3f),
            BrewKind.Xp => RollShare(xp, factor + 0.01f, factor + 0.2f),
            BrewKind.Crit => PickPower([10, 7, 6, 5, 4, 2], [1, 10, 15, 20, 30, 40]),
            _ => PickPower([3, 2, 1], [1, 15, 50]),
        };
        legacyValue = PotionCodeStep * ((int)EffectOf(kind) + 1) + ApplyCauldronPotionPowerMultiplier(power);
        return true;
    }

    public static bool TryDecodeLegacyMagicValue(int legacyValue, [NotNullWhen(true)] out PotionPayload? payload)
    {
        // A code below the first window or without a power is no potion.
        var (kind, power) = Math.DivRem(legacyValue, PotionCodeStep);
        payload = power > 0 && kind >= 1 && kind <= PotionKinds.Length
            ? new PotionPayload { id = PotionKinds[kind - 1].Id, power = power }
            : null;
        return payload is not null;
    }

    public LootItemData? GeneratePotionLootByLegacyRules(int count, bool cool) =>
        TryGenerateLegacyPotionValue(count, cool, out var value) && TryDecodeLegacyMagicValue(value, out var payload)
            ? CreatePotionLootItem(payload.id, payload.power)
            : null;

    public bool AddPotionLootByLegacyRules(int count, bool cool)
    {
        if (GeneratePotionLootByLegacyRules(count, cool) is not { } potion) return false;
        Append(potion);
        return true;
    }

    private static int RollShare(int whole, float low, float high) => Chance.Range((int)(low * whole), (int)(high * whole));

    private static int PickPower(ReadOnlySpan<int> powers, ReadOnlySpan<int> weights) => powers[GetRandomWeightedIndex(weights)];

    private static PotionEffectType EffectOf(BrewKind kind) => kind switch
    {
        BrewKind.Leech => PotionEffectType.Leech,
        BrewKind.Regen => PotionEffectType.Regen,
        _ => (PotionEffectType)kind,
    };
}
