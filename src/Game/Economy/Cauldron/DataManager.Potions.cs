/*
 * Turns potion ids and powers into loot items, texts, icons and hero stats. A payload is first
 * tested by IsValidPotionPayload, then TryResolvePotionEffectType finds its effect, from the
 * catalogue or else from the place of its id in PotionKinds. GetPotionDisplayText and ApplyPotion
 * share WithPrestigeBonus and GainOf, so that the promised gain and the shown one are worked out
 * alike. PotionKinds is indexed by effect number, so its order must not change by itself.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>Potions: what they are called, how they are shown and what drinking them does.</summary>
public sealed partial class DataManager
{
    public const string PotionIdHp = "hp";
    public const string PotionIdAtk = "atk";
    public const string PotionIdDef = "def";
    public const string PotionIdXp = "xp";
    public const string PotionIdCrit = "crit";
    public const string PotionIdRegen = "regen";
    public const string PotionIdBurn = "burn";
    public const string PotionIdLeech = "leech";

    // In the order of PotionEffectType, which is also that of the code windows.
    private static readonly (string Id, string Label, string Analytics)[] PotionKinds =
    [
        (PotionIdHp, "HP", "HP"), (PotionIdAtk, "ATK", "ATK"), (PotionIdDef, "DEF", "DEF"), (PotionIdXp, "XP", "XP"),
        (PotionIdCrit, "CRIT", "Crit"), (PotionIdRegen, "HEAL", "Regen"), (PotionIdBurn, "BURN", "Burn"), (PotionIdLeech, "LEECH", "Leech"),
    ];

    /// <summary>
    /// Doesn't ask whether the id is known. An unknown one passes here and fails only when its
    /// effect is resolved.
    /// </summary>
    public static bool IsValidPotionPayload([NotNullWhen(true)] PotionPayload? payload) =>
        payload is { power: > 0 } && !string.IsNullOrEmpty(payload.id);

    /// <summary>
    /// KindOf counts from 0, so "hp" is stored as the prefix plus 1. An unknown id gives -1 and
    /// with it the bare prefix, which no built-in potion has.
    /// </summary>
    public static int GetPotionStorageValue(string? potionId) => PotionStoragePrefix + KindOf(potionId) + 1;

    public static LootItemData CreatePotionLootItem(string potionId, int power)
    {
        // A negative power becomes 0 in both the amount and the payload, so the two agree.
        power = Math.Max(power, 0);
        return new LootItemData
        {
            kind = LootItemKind.Potion,
            amount = power,
            value = GetPotionStorageValue(potionId),
            potion = new PotionPayload { id = potionId, power = power },
        };
    }

    /// <summary>
    /// A power of zero or less arrives as 0 in the other overload, which then adds nothing.
    /// </summary>
    public void AddPotionLoot(string potionId, int power) => AddPotionLoot(new PotionPayload { id = potionId, power = Math.Max(power, 0) });

    public void AddPotionLoot(PotionPayload? payload)
    {
        if (IsValidPotionPayload(payload)) Append(CreatePotionLootItem(payload.id, payload.power));
    }

    public bool TryGetPotionDefinition(PotionPayload? payload, [NotNullWhen(true)] out PotionDefinition? definition) =>
        TryGetPotionDefinition(payload?.id, out definition);

    public bool TryGetPotionDefinition(string? potionId, [NotNullWhen(true)] out PotionDefinition? definition)
    {
        definition = null;
        // Without a catalogue the comparison with true fails and the definition stays null, so
        // callers fall back on the built-in kinds.
        return potionCatalog?.TryGetDefinition(potionId, out definition) is true;
    }

    public Sprite? GetPotionIcon(PotionPayload? payload) =>
        IsValidPotionPayload(payload) && TryGetPotionDefinition(payload, out var definition) ? definition.icon : null;

    public bool TryGetPotionEffectType(string? potionId, out PotionEffectType effectType) =>
        TryResolvePotionEffectType(potionId, out effectType);

    /// <summary>The effect as the catalogue has it, else the one that belongs to the id.</summary>
    public bool TryResolvePotionEffectType(string? potionId, out PotionEffectType effectType)
    {
        // An id that neither the catalogue nor PotionKinds has becomes -1 here, which the next
        // line reports as unresolved. The catalogue comes first, so it can give a built-in id
        // another effect.
        effectType = TryGetPotionDefinition(potionId, out var definition) ? definition.effectType : (PotionEffectType)KindOf(potionId);
        return effectType >= 0;
    }

    /// <summary>
    /// The check comes before the array is indexed: an undefined effect such as -1 gives an empty
    /// label, not an exception.
    /// </summary>
    public static string GetPotionLabel(PotionEffectType effectType) =>
        Enum.IsDefined(effectType) ? Localization.Get(PotionKinds[(int)effectType].Label) : "";

    /// <summary>
    /// Relies on Crit, Regen, Burn and Leech standing side by side in the enum. A new effect placed
    /// among them would be shown as a percentage, too.
    /// </summary>
    public static bool IsPotionPercent(PotionEffectType effectType) => effectType is >= PotionEffectType.Crit and <= PotionEffectType.Leech;

    /// <summary>What a potion raises, and by how much the hero would see it grow.</summary>
    public string GetPotionDisplayText(PotionPayload? payload)
    {
        if (!IsValidPotionPayload(payload)) return "";
        // A potion whose effect is unknown still shows its bare power, without label or bonus.
        if (!TryResolvePotionEffectType(payload.id, out var type)) return DunmereTextFormat.FormatWholeNumber(payload.power);
        // The prestige bonus is always counted in here, whereas ApplyPotion adds it only on
        // request.
        var gain = DunmereTextFormat.FormatWholeNumber(GainOf(type, WithPrestigeBonus(payload.power)));
        return IsPotionPercent(type) ? $"{GetPotionLabel(type)} +{gain}%" : $"{GetPotionLabel(type)} {gain}";
    }

    /// <summary>
    /// An undefined effect is reported by its number, in a form that doesn't vary with the player's
    /// language.
    /// </summary>
    public static string GetPotionAnalyticsType(PotionEffectType effectType) =>
        Enum.IsDefined(effectType) ? PotionKinds[(int)effectType].Analytics : ((int)effectType).ToString(CultureInfo.InvariantCulture);

    /// <summary>Drinks a potion: its power goes into the hero's stat for good.</summary>
    public bool ApplyPotion(PotionPayload? payload, bool applyPrestigeBonus)
    {
        // Nothing has changed yet when this returns false, so a caller can tell from it that the
        // potion was not drunk.
        if (!IsValidPotionPayload(payload) || !TryResolvePotionEffectType(payload.id, out var type)) return false;
        var power = applyPrestigeBonus ? WithPrestigeBonus(payload.power) : payload.power;
        // Must be worked out before the switch. GainOf compares the hero's present stats with and
        // without the power; afterwards the power would already be part of both sides.
        var gain = GainOf(type, power);
        switch (type)
        {
            // The stat takes the raw power, not the gain: what raises the hero's strength is
            // applied again by ComputeFinalStats, and storing the gain would count it twice.
            case PotionEffectType.Hp: Logic.HPMagic += power; break;
            case PotionEffectType.Atk: Logic.ATKMagic += power; break;
            case PotionEffectType.Def: Logic.DEFMagic += power; break;
            case PotionEffectType.Xp: Logic.XP += power; break;
            case PotionEffectType.Crit: Logic.Crit += power; break;
            case PotionEffectType.Regen: Logic.Regen += power; break;
            case PotionEffectType.Burn: Logic.Burn += power; break;
            case PotionEffectType.Leech: Logic.Leech += power; break;
        }
        ShowPotionEffect(type, gain);
        DunmereAnalyticsEvents.SendEvent("MagicAnvil",
            $"stage_id={Logic.LevelItemActive + 1};hero_level={Logic.Level};type={GetPotionAnalyticsType(type)};");
        return true;
    }

    /// <summary>
    /// The effect is a percentage: 15 turns a power of 40 into 46. Below 1 it leaves the power as
    /// it is.
    /// </summary>
    private int WithPrestigeBonus(int power) =>
        GetPrestigeEffectValue(PrestigePerkEffectKey.CauldronPotionsMoreStats) is >= 1 and var effect
            ? SingleMath.Round((1 + effect / 100f) * power)
            : power;

    /// <summary>By how much the stat on the hero's card grows. What raises his own strength raises a potion's, too.</summary>
    private static int GainOf(PotionEffectType type, int power) => type switch
    {
        PotionEffectType.Hp => ComputeFinalStats((power, 0, 0)).HP - ComputeFinalStats().HP,
        PotionEffectType.Atk => ComputeFinalStats((0, power, 0)).ATK - ComputeFinalStats().ATK,
        PotionEffectType.Def => ComputeFinalStats((0, 0, power)).DEF - ComputeFinalStats().DEF,
        _ => power,
    };

    /// <summary>
    /// Only shows the gain, the stats have been raised before. Without a hub there is nothing to
    /// show it on. XP has no stat to blink, so it gets just the floating number.
    /// </summary>
    private static void ShowPotionEffect(PotionEffectType type, int gain)
    {
        if (Hub is not { } hub) return;
        HeroStat? stat = type switch
        {
            PotionEffectType.Hp => HeroStat.HP,
            PotionEffectType.Atk => HeroStat.ATK,
            PotionEffectType.Def => HeroStat.DEF,
            PotionEffectType.Crit => HeroStat.Crit,
            PotionEffectType.Regen => HeroStat.Regen,
            PotionEffectType.Burn => HeroStat.Burn,
            PotionEffectType.Leech => HeroStat.Leech,
            _ => null,
        };
        if (stat is { } shown) hub.Blink(shown);
        if (IsPotionPercent(type)) hub.AddFxPower(GetPotionLabel(type), gain, true, 0);
        else hub.AddFxPower(GetPotionLabel(type), gain, 0);
    }

    /// <summary>The number of a built-in potion id, letter case aside; -1 for any other.</summary>
    private static int KindOf(string? potionId) =>
        Array.FindIndex(PotionKinds, kind => string.Equals(kind.Id, potionId, StringComparison.OrdinalIgnoreCase));
}
