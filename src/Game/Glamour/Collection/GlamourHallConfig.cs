namespace Dunmere;

public enum ElementalChestType { Elven = 5, Underwater, Demonic }
public enum GlamourSetRewardType { VintageChest, Coins, Crystals, CrystalChest }

/// <summary>The cosmetic collection as it is authored: items, sets, chests and the odds of each way to roll.</summary>
public sealed class GlamourHallConfig
{
    public List<GlamourItemDefinition> items = [];
    public List<GlamourCollectionSetDefinition> collectionSets = [];
    public GlamourDropProfile coinsDrop = new();
    public GlamourDropProfile crystalsDrop = new();
    public GlamourDropProfile elementalChestDrop = new();
    public List<ElementalChestDropProfile> elementalChestProfiles = [];
    public List<ElementalChestWeight> elementalChestWeights = [];
    public BossGlamourChestSettings bossChests = new();
    public float newItemChance = 0.5f;
    public GlamourCollectionCatchupSettings collectionCatchup = new();
    public JackpotSettings crystalJackpot = new();
    public int roll10Count = 10;
    public float coinsRoll10Discount = 0.9f;
    public float crystalsRoll10Discount = 0.9f;
    public List<GlamourTierRule> tierRules = [];

    /// <summary>Ways to grow that items share, by name. Their values are multiples of an item's base value.</summary>
    public Dictionary<string, List<GlamourLevel>> levelTables = [];
}

/// <summary>The price of a roll and the odds of each rarity.</summary>
public sealed class GlamourDropProfile
{
    public int cost = 100;
    public List<GlamourRarityWeight> rarityWeights = [];
}

public sealed class GlamourRarityWeight
{
    public GlamourRarity rarity;
    public int weight = 1;
}

public sealed class ElementalChestDropProfile
{
    public ElementalChestType type = ElementalChestType.Elven;
    public GlamourDropProfile profile = new();
}

public sealed class ElementalChestWeight
{
    public ElementalChestType type = ElementalChestType.Elven;
    public int weight = 1;
}

/// <summary>The chests that bosses leave, and what makes a Crystal chest of a Vintage one.</summary>
public sealed class BossGlamourChestSettings
{
    public bool enabled = true;
    public int vintageWeight = 85;
    public int crystalWeight = 15;
    public bool rewardedEnabled = true;
    public bool crystalPaymentEnabled = true;
    public int crystalPrice = 4;
    public string adGiftName = "glamourChest";
    public Sprite? vintageIcon;
    public Sprite? crystalIcon;
}

/// <summary>Helps an almost complete collection to its last items.</summary>
public sealed class GlamourCollectionCatchupSettings
{
    public bool enabled = true;
    public float minCollectionCompletion = 0.8f;
    public int startAfterRollsWithoutNew = 30;
    public int guaranteeAfterRollsWithoutNew = 90;
    public float startChance = 0.2f;
    public float maxChance = 1;
    public float crystalRollThresholdMultiplier = 0.6f;
    public bool usePickedRarityOrHigher = true;
}

/// <summary>The highest tier that a stage unlocks.</summary>
public sealed class GlamourTierRule
{
    public int minStage = 1;
    public int maxTier = 1;
}

public sealed class GlamourCollectionSetDefinition
{
    public string id = "";
    public string displayNameKey = "";
    public string fallbackName = "";
    public List<string> itemIds = [];
    public List<GlamourSetRewardDefinition> rewards = [];
}

public sealed class GlamourSetRewardDefinition
{
    public GlamourSetRewardType type;
    public int amount = 1;
    public Sprite? icon;
}
