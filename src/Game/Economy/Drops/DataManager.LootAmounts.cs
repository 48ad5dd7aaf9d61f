namespace Dunmere;

/// <summary>What a stage pays: coins, crystals, loot boxes and the bonus of its boss.</summary>
public sealed partial class DataManager
{
    /// <summary>The coins of one coin drop; 0 when the stage's chance says so.</summary>
    public int GetCoinLootAmountForCurrentStage(bool applyChance) => StageCoins(GetCurrentStageNumber(), applyChance, false);

    /// <summary>Boxes are opened in the hub, whichever stage is selected there: the farthest one counts.</summary>
    public int GetLootboxCoinAmountForCurrentStage(bool applyChance) => StageCoins(GetCurrentRebirthCycleStage(), applyChance, true);

    public int GetLootboxCrystalAmountForCurrentStage(bool applyChance) => Math.Max(crystalRewardSettings?.lootboxCrystalAmount ?? 0, 0);

    /// <summary>False when a file could not be read that says what a first victory pays: it does so only once in a life.</summary>
    public bool KnowsVictoryPay => lootLevelSettings is not null && crystalRewardSettings is not null;

    public int GetBossCoinBonus(int stage) => ApplyDropCoinsRewardMultiplier(lootLevelSettings?.GetBossCoinBonus(stage) ?? 0);
    public int GetBossCrystalBonus(int stage) => Math.Max(crystalRewardSettings?.bossFirstKillCrystals ?? 0, 0);
    public int GetBossExtraCrystalAmount() => Math.Max(crystalRewardSettings?.bossExtraCrystalAmount ?? 0, 0);

    public int GetLootboxWeightCurrentStage() => lootLevelSettings?.GetLootboxWeight(GetCurrentStageNumber()) ?? 0;

    public bool ShouldDropLootContainerCurrentStage() => DrawAgainstHundred(GetLootboxWeightCurrentStage());

    public bool ShouldDropMagicLootboxCurrentStage() =>
        GetLootboxWeightCurrentStage() > 0 && DrawAgainstHundred(lootLevelSettings!.GetMagicLootboxWeight(GetCurrentStageNumber()));

    public static void AddRuntimeLoot(int amount) => RuntimeLootBuffer += Math.Max(amount, 0);

    /// <summary>Takes up to so many of the entries that kills have earned.</summary>
    public static int ConsumeRuntimeLoot(int maxCount)
    {
        var taken = Math.Max(Math.Min(maxCount, RuntimeLootBuffer), 0);
        RuntimeLootBuffer -= taken;
        return taken;
    }

    public void AddCoinLoot(int amount) => AddCurrencyLoot(LootItemKind.Coins, amount);
    public void AddCrystalLoot(int amount) => AddCurrencyLoot(LootItemKind.Crystals, amount);

    /// <summary>The stage's coins, sometimes in two equal piles.</summary>
    public void AddCoinLootForCurrentStage()
    {
        var split = Chance.Range(0, 100) < 30;
        var amount = GetCoinLootAmountForCurrentStage(true);
        if (split) amount /= 2;
        AddCoinLoot(amount);
        if (split) AddCoinLoot(amount);
    }

    /// <summary>Puts what a pile of the board holds into the purse. The pile itself still lies there.</summary>
    public static void CollectPile(LootItemData pile)
    {
        var (amount, isFromAd) = (pile.amount, pile.currencySource == "rewarded_board");
        if (pile.kind == LootItemKind.Coins)
        {
            if (isFromAd) Logic.RegisterCoinsEarnedAds(amount);
            else Logic.RegisterCoinsEarnedGameplayLoot(amount);
            Logic.Coins += amount;
            QuestEventBus.Raise("collect_coins", amount);
        }
        else if (pile.kind == LootItemKind.Crystals)
        {
            if (isFromAd) Logic.RegisterCrystalsEarnedAds(amount);
            else Logic.RegisterCrystalsEarnedGameplayLoot(amount);
            Logic.Crystals += amount;
        }
        else return;
        if (isFromAd) TrackRewardedBoardCurrencyCollected(pile.kind == LootItemKind.Coins ? "coins" : "crystals", amount);
    }

    private int StageCoins(int stage, bool applyChance, bool applyStageMultiplier)
    {
        if (lootLevelSettings is null) return 0;
        var amount = lootLevelSettings.GetCoinAmount(stage, applyChance, applyStageMultiplier);
        var percent = Chance.Range(85, 116);
        var factor = GetPrestigeMultiplier(PrestigePerkEffectKey.EnemiesDropMoreGold) * (1 + Logic.GlamourGoldFindPercent / 100);
        return ApplyCampaignCoinsRewardMultiplier(SingleMath.Round(Math.Max(factor, 0) * (amount * percent / 100)));
    }

    private void AddCurrencyLoot(LootItemKind kind, int amount)
    {
        if (amount > 0) Append(CurrencyItem(kind, amount));
    }

    private static LootItemData CurrencyItem(LootItemKind kind, int amount) =>
        new() { kind = kind, amount = amount, value = (kind == LootItemKind.Coins ? CoinsPrefix : CrystalsPrefix) + amount };

    /// <summary>True with a chance of weight to weight plus 100.</summary>
    private static bool DrawAgainstHundred(int weight) => weight > 0 && Chance.Range(0, weight + 100) < weight;
}
