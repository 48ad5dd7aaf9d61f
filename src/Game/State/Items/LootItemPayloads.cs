namespace Dunmere;

/// <summary>A stat that gear adds beside its power: "atk_val" in points, "atk_coef" in percent, and the like.</summary>
public sealed class LootItemExtra
{
    public string key = "";
    public float value;
}

public sealed class PotionPayload
{
    public string id = "";
    public int power;
}

/// <summary>Gear that is shown on the board before it is bought or earned.</summary>
public sealed class GearOfferPayload
{
    public string id = "";

    /// <summary>The channel that made the offer, such as "paid".</summary>
    public string source = "";

    public string context = "";
    public string tierId = "";
    public string adGiftName = "";
    public string purchaseName = "";
    public int crystalPrice;
    public int createdWorld;
    public int createdHeroLevel;
    public int targetLootLevel;
    public int prestigeLevel;
    public long expiresAtUnix;

    /// <summary>To be bought, rather than earned with an ad.</summary>
    public bool IsPaid => string.Equals(source, "paid", StringComparison.OrdinalIgnoreCase);
}

/// <summary>A pile of "coins" or "crystals" to be had for watching an ad.</summary>
public sealed class RewardedCurrencyOfferPayload
{
    public string id = "";
    public string currency = "";
    public int amount;
}

public enum GlamourChestType { Vintage, Crystal }

public sealed class GlamourChestPayload
{
    public string id = "";
    public GlamourChestType type;
    public bool upgradeAvailable;
    public string upgradeSource = "";
    public string source = "boss";
    public string adGiftName = "glamourChest";
    public int crystalPrice;
    public int bossStage;
    public int prestigeLevel;
    public long createdAtUnix;
    public int configVersion = 2;
}

/// <summary>A box that helps a player who is stuck, and what is in it.</summary>
public sealed class SupportLootPayload
{
    public string id = "";
    public SupportLootRewardData? reward;
}
