namespace Dunmere;

/// <summary>What the kills of a battle become once the player is back.</summary>
public sealed partial class UpgraderMenu
{
    /// <summary>
    /// Lays so many pieces of loot and the stage's coins on the board, in a random order. At most one of them is a loot box.
    /// </summary>
    public void GenerateLootBatch(int chestCount)
    {
        if (DataManager.instance is not { } economy) return;
        DataManager.RuntimeStageIndex = economy.GetCurrentStageNumber();
        var grants = new List<Action>();
        var hasBox = false;
        for (var i = 0; i < chestCount; i++)
        {
            var isBox = !hasBox && economy.ShouldDropLootContainerCurrentStage();
            var isMagicBox = !isBox && economy.ShouldDropMagicLootboxCurrentStage() && !hasBox;
            if (isBox || isMagicBox) grants.Add(() => economy.AddLootContainer(-1, isMagicBox));
            else grants.Add(() => economy.GenerateChest(0, 0, false, isFromBattle: true));
            hasBox |= isBox || isMagicBox;
        }
        AddCoins(grants, economy);
        Chance.Source.Shuffle(grants);
        foreach (var grant in grants)
        {
            // The loot has left the battle's count already: one grant that fails must not cost the others.
            try
            {
                grant();
            }
            catch (Exception error)
            {
                Log.Error(error);
            }
        }
        UpdateSlots();
    }

    private static void AddCoins(List<Action> grants, DataManager economy)
    {
        var coins = economy.GetCoinLootAmountForCurrentStage(true);
        if (coins <= 0) return;
        if (coins < 2 || Chance.Value >= 0.5f)
        {
            grants.Add(() => economy.AddCoinLoot(coins));
            return;
        }
        var first = Chance.Range(1, coins);
        grants.Add(() => economy.AddCoinLoot(first));
        grants.Add(() => economy.AddCoinLoot(coins - first));
    }
}
