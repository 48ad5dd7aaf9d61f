namespace Dunmere.Tests;

/// <summary>An economy without a screen, in a scene of its own, on the state that a test has written before.</summary>
public abstract class EconomyTest : StateTest
{
    private DataManager? _economy;

    protected EconomyTest() => GameStart.ResetStatics();

    /// <summary>The economy; made at its first use, from what the store holds then.</summary>
    protected DataManager Economy => _economy ??= Start();

    /// <summary>Loads the scene anew, as after a rebirth or a change of slot.</summary>
    protected DataManager Start(Action<DataManager>? setUp = null)
    {
        var economy = new DataManager
        {
            swords = Ids("sword"), shields = Ids("shield"), armors = Ids("armor"), bowIds = Ids("bow"), bows = new Sprite?[31],
            dropRewardSettings = new DropRewardSettings(),
        };
        setUp?.Invoke(economy);
        Open(new SceneObject("DataManager") { Components = { economy } });
        return _economy = economy;
    }

    /// <summary>The draws to come. A test that leaves some untaken has miscounted them.</summary>
    protected static ScriptedChance Draws(params double[] answers)
    {
        var chance = new ScriptedChance(answers);
        Chance.Source = chance;
        return chance;
    }

    protected static LootItemData Gear(LootItemType type, int power, string? extra = null, float value = 0) => new()
    {
        kind = LootItemKind.Gear,
        gearType = type,
        amount = power,
        value = DataManager.GetGearValue(type, power),
        rarity = 0,
        iconIndex = 0,
        extra = extra is null ? null : new LootItemExtra { key = extra, value = value },
    };

    private static string[] Ids(string stem) => [.. Enumerable.Range(0, 31).Select(i => $"{stem}{i}")];
}
