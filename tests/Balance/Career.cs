namespace Dunmere.Balance;

/// <summary>What one stage has cost a player until he won it, and how he stood then.</summary>
public sealed class StageRow
{
    public int Stage, Tries, Level, HP, ATK, DEF;
    public double BattleSeconds;

    /// <summary>Seconds of battles and of visits to the hub, since the start of the career.</summary>
    public double PlayTime;

    // Sums since the start of the career.
    public int CoinsEarned, CoinsSpent, CrystalsEarned, CrystalsSpent;
}

/// <summary>
/// A player by script: opens what he has found, wears the better item, takes every level that he can, and plays the next
/// stage until he wins it.
/// </summary>
public sealed class Career
{
    private const int MostLootOfAVisit = 4;
    private const int MostTries = 40;

    /// <summary>Between two battles: looking at loot, choosing levels, the way in and out.</summary>
    private const double HubSeconds = 60;

    private readonly Func<int, BattleReport> _fight;
    private readonly DataManager _economy = DataManager.Authored();
    private readonly UpgraderMenu _hub = new();
    private double _playTime;

    /// <param name="fight">Fights the battle of a stage, counted from 0, with the state as it stands.</param>
    public Career(int seed, Func<int, BattleReport> fight)
    {
        _fight = fight;
        GameLoop.Reset();
        GameStart.ResetStatics();
        GameStart.DefineAssets();
        BattleScenes.Define();
        Log.ToConsole = false;
        Chance.Source = new SeededChance(seed);
        (Logic.Level, Logic.XParrN, Logic.XParrOld) = (1, 1, 5);
        (Logic.HP, Logic.ATK, Logic.DEF) = (Logic.startHP, Logic.startATK, Logic.startDEF);
        Scenes.Define("Career", scene =>
        {
            scene.Add(new SceneObject("Tuning") { Components = { DunmereRemoteTuning.Authored() } });
            scene.Add(new SceneObject("Economy") { Components = { _economy } });
            scene.Add(new SceneObject("Hub") { Components = { _hub } });
        });
        Scenes.Load("Career");
        GameLoop.Step(0.02);
    }

    /// <summary>How strong worn gear is, compared with what drops: a player with less luck or less care.</summary>
    public double GearShare { get; init; } = 1;

    /// <summary>Plays on to the given stage, counted from 1, and tells what each stage took.</summary>
    public IEnumerable<StageRow> Play(int lastStage)
    {
        while (Logic.LevelItemAvailable < lastStage)
        {
            var stage = Logic.LevelItemAvailable;
            var row = new StageRow { Stage = stage + 1 };
            var won = false;
            while (!won && row.Tries < MostTries)
            {
                Logic.LevelItemActive = stage;
                DataManager.RuntimeLootBuffer = 0;
                var outcome = _fight(stage);
                won = outcome.Won;
                row.Tries++;
                row.BattleSeconds += outcome.Seconds;
                _playTime += outcome.Seconds + HubSeconds;
                if (won) WinStage(stage + 1);
                VisitHub();
            }
            row.Level = Logic.Level;
            (row.HP, row.ATK, row.DEF) = DataManager.ComputeFinalStats();
            (row.CoinsEarned, row.CoinsSpent) = (Logic.CoinsEarnedTotal, Logic.CoinsSpentTotal);
            (row.CrystalsEarned, row.CrystalsSpent) = (Logic.CrystalsEarnedTotal, Logic.CrystalsSpentTotal);
            row.PlayTime = _playTime;
            yield return row;
            if (!won) yield break;
        }
    }

    /// <summary>The bonuses of a first victory, and the way to the next stage.</summary>
    private void WinStage(int number)
    {
        _economy.AddCoinLoot(_economy.GetBossCoinBonus(number));
        _economy.AddCrystalLoot(_economy.GetBossCrystalBonus(number));
        Logic.LevelItemAvailable = Logic.LevelItemActive = number;
        Logic.Step++;
    }

    private void VisitHub()
    {
        var loot = DataManager.ConsumeRuntimeLoot(MostLootOfAVisit);
        if (loot > 0) _hub.GenerateLootBatch(loot);
        ClearBoard();
        while (Logic.XP >= Logic.GetNextXP(false)) LevelUp();
    }

    /// <summary>Takes every item off the board: boxes are opened, money is taken, gear is worn when it is the better one.</summary>
    private void ClearBoard()
    {
        while (_economy.GetChest(0) is { } item)
        {
            switch (item.kind)
            {
                case LootItemKind.LootContainer:
                    _economy.OpenLootContainerAt(0, item.amount > 3);
                    continue;
                case LootItemKind.Coins:
                    Logic.RegisterCoinsEarnedGameplayLoot(item.amount);
                    Logic.Coins += item.amount;
                    break;
                case LootItemKind.Crystals:
                    Logic.RegisterCrystalsEarnedGameplayLoot(item.amount);
                    Logic.Crystals += item.amount;
                    break;
                case LootItemKind.Gear:
                    WearIfBetter(item);
                    break;
            }
            _economy.RemoveChest(0);
        }
    }

    private void WearIfBetter(LootItemData item)
    {
        if (GearShare < 1)
        {
            item.amount = Math.Max((int)(item.amount * GearShare), 1);
            item.value = DataManager.GetGearValue(item.gearType, item.amount);
        }
        if (item.amount > (_economy.GetEquippedItemFor(item)?.amount ?? 0)) _economy.EquipFromGamblerItem(item);
    }

    /// <summary>Raises the stat that was raised least, as the cap on leading stats wants it in the end.</summary>
    private static void LevelUp()
    {
        Logic.XP -= Logic.GetNextXP(false);
        Logic.GetNextXP(true);
        Logic.Level++;
        if (Logic.UpgradeRankATK <= Math.Min(Logic.UpgradeRankHP, Logic.UpgradeRankDEF)) (Logic.ATK, Logic.UpgradeRankATK) = (Logic.GetNextATK(), Logic.UpgradeRankATK + 1);
        else if (Logic.UpgradeRankHP <= Logic.UpgradeRankDEF) (Logic.HP, Logic.UpgradeRankHP) = (Logic.GetNextHP(), Logic.UpgradeRankHP + 1);
        else (Logic.DEF, Logic.UpgradeRankDEF) = (Logic.GetNextDEF(), Logic.UpgradeRankDEF + 1);
    }
}
