/*
 * Reads the collection's settings and hands them out only after Complete has been through them.
 * Complete takes the items first, then the sets, then the two drop profiles, and fills in missing
 * names and levels in the config it was given. Nearly all mistakes go through Check, which throws
 * at the first one; an item id that stands twice is only reported.
 */
namespace Dunmere;

/// <summary>The collection as settings/glamour.json has it. With a mistake in the file there is none, and what is owned stays.</summary>
public static class GlamourCatalog
{
    public const string File = "settings/glamour.json";

    public static GlamourHallConfig? Read() => AssetFiles.ReadOrNone<GlamourHallConfig>(File, Complete);

    /// <summary>Gives each item its name and its levels, and throws at what would spoil the game.</summary>
    public static void Complete(GlamourHallConfig config)
    {
        foreach (var (i, item) in config.items.Index()) CompleteItem(config, item, $"items[{i}]");
        foreach (var (i, set) in config.collectionSets.Index()) CheckSet(config, set, $"collectionSets[{i}]");
        CheckProfile(config.coinsDrop, nameof(config.coinsDrop));
        CheckProfile(config.crystalsDrop, nameof(config.crystalsDrop));
        // Tiers above 1 wait for a rule to unlock them, so at least one item must need none.
        Check(config.items.Exists(item => item.tier <= 1), nameof(config.items), "has nothing of tier 1, so the first rolls give nothing");
    }

    private static void CompleteItem(GlamourHallConfig config, GlamourItemDefinition item, string field)
    {
        Check(item.id.Length > 0 && !item.id.ContainsAny(';', '='), $"{field}.id",
            "is empty or holds ';' or '=', which events can't carry");
        // Find returns the first item with this id, so a later one with the same id differs from
        // it and is reported, but stays in the list.
        if (config.items.Find(other => other.id == item.id) != item)
            AssetFiles.Report($"assets/{File}: {field}.id \"{item.id}\" stands twice: the first item counts.");
        Check(item.spriteId.Contains($"{item.slot}."), $"{field}.spriteId", $"names no look of the slot {item.slot}");
        Check(item.tier <= 1 || config.tierRules.Exists(rule => rule.maxTier >= item.tier), $"{field}.tier", "is unlocked by no rule");
        // Flat values count only for stats up to ARROW, other kinds for every stat but ARROW. The
        // comparison uses the order of GlamourStatId, so moving its members changes what is
        // allowed.
        var counts = item.statKind == GlamourStatKind.Flat ? item.statId <= GlamourStatId.ARROW : item.statId != GlamourStatId.ARROW;
        Check(counts, $"{field}.statKind", $"{item.statKind} does nothing for {item.statId}");
        if (item.displayNameKey.Length == 0) item.displayNameKey = $"glamour_item_{item.id}";
        // An item with levels of its own needs neither a level table nor a base value, so the
        // checks below are passed over.
        if (item.levels.Count > 0) return;

        var table = config.levelTables.GetValueOrDefault(item.levelTable) ?? [];
        Check(table.Count > 0, $"{field}.levelTable", $"\"{item.levelTable}\" is none of levelTables");
        Check(item.baseValue > 0, $"{field}.baseValue", "must be above 0");
        // The table holds factors: a level value of 3 with a base value of 10 becomes 30. New
        // levels are made for each item, as several may share one table.
        item.levels = table.ConvertAll(level => new GlamourLevel
        {
            copiesToNext = level.copiesToNext, value = level.value * item.baseValue,
        });
    }

    private static void CheckSet(GlamourHallConfig config, GlamourCollectionSetDefinition set, string field)
    {
        // The second of two sets with the same id fails here, for Find returns the first. Unlike
        // with items, this rejects the config.
        Check(set.id.Length > 0 && config.collectionSets.Find(other => other.id == set.id) == set, $"{field}.id",
            "is empty or stands twice");
        // Repeated ids count once, so a set that names one item twice is still too small.
        Check(set.itemIds.Distinct().Count() >= 2, $"{field}.itemIds", "needs two items or more");
        foreach (var id in set.itemIds) Check(config.items.Exists(item => item.id == id), $"{field}.itemIds", $"\"{id}\" is no item");
    }

    private static void CheckProfile(GlamourDropProfile profile, string field)
    {
        Check(profile.cost > 0, $"{field}.cost", "makes all rolls free");
        Check(profile.rarityWeights.Exists(entry => entry.weight > 0), $"{field}.rarityWeights", "has no weight above 0");
    }

    private static void Check(bool holds, string field, string mistake)
    {
        // The field path leads to the place in the file, as in "assets/settings/glamour.json:
        // items[3].baseValue must be above 0."
        if (!holds) throw new InvalidDataException($"assets/{File}: {field} {mistake}.");
    }
}
