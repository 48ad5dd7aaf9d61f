/*
 * Gives the glamour tests a catalogue of six items, one set and simple drop rules, small enough to
 * work out results by hand. Load starts an economy with Config, and Drop hands over an item by id.
 * Config is one object for the whole test, so a test may change it between two loads to play a
 * changed catalogue against the same store.
 */
namespace Dunmere.Tests;

/// <summary>A small catalogue in an economy without a screen.</summary>
public abstract class CollectionTest : EconomyTest
{
    /// <summary>
    /// Each quest event as its key and amount, in the order raised.
    /// </summary>
    protected readonly List<string> Quests = [];

    protected readonly GlamourHallConfig Config = new()
    {
        items =
        [
            Item("hair", GlamourSlotType.Hair, GlamourRarity.Common, look: Wardrobe.DefaultHair),
            Item("wig", GlamourSlotType.Hair, GlamourRarity.Common),
            Item("pot", GlamourSlotType.Helmet, GlamourRarity.Common),
            Item("cloak", GlamourSlotType.Cape, GlamourRarity.Epic),
            Item("crown", GlamourSlotType.Helmet, GlamourRarity.Legendary),
            Item("wings", GlamourSlotType.Cape, GlamourRarity.Rare, tier: 2),
        ],
        collectionSets = [new()
        {
            id = "cook", itemIds = ["hair", "pot"],
            rewards = [new() { type = GlamourSetRewardType.Coins, amount = 300 }],
        }],
        coinsDrop = new() { rarityWeights = Weights(7, 0, 5, 3, 0) },
        crystalsDrop = new() { cost = 30, rarityWeights = Weights(0, 0, 5, 3, 1) },
        tierRules = [new() { minStage = 4, maxTier = 2 }],
    };

    protected CollectionTest() => QuestEventBus.OnEvent += quest => Quests.Add($"{quest.eventKey} {quest.amount}");

    /// <summary>Loads the scene, and with it the collection.</summary>
    protected DataManager Load(PrestigePerkDatabaseSO? perks = null) =>
        Start(economy => (economy.glamourConfig, economy.prestigePerkDatabase) = (Config, perks));

    /// <summary>
    /// Needs a loaded collection and an id that the catalogue knows.
    /// </summary>
    protected static GlamourDropResult Drop(string id) => GlamourSystem.ApplyDrop(GlamourSystem.GetDefinition(id))!;

    /// <summary>
    /// All items share one level table: 2.5 for owning it, then 1 more for the next level. Helmets
    /// add to attack and everything else to health, so GlamourATKFlat shows helmets alone.
    /// </summary>
    private static GlamourItemDefinition Item(string id, GlamourSlotType slot, GlamourRarity rarity, int tier = 1, string? look = null) =>
        new()
        {
            id = id,
            slot = slot,
            rarity = rarity,
            tier = tier,
            spriteId = look ?? $"new.{slot}.{id}",
            statId = slot == GlamourSlotType.Helmet ? GlamourStatId.ATK : GlamourStatId.HP,
            levels = [new() { copiesToNext = 2, value = 2.5f }, new() { copiesToNext = 3, value = 1 }],
        };

    /// <summary>
    /// A weight's position is the numeric value of its rarity.
    /// </summary>
    private static List<GlamourRarityWeight> Weights(params int[] weights) =>
        [.. weights.Select((weight, i) => new GlamourRarityWeight { rarity = (GlamourRarity)i, weight = weight })];
}
