namespace Dunmere.Tests;

/// <summary>The loot board and the worn gear in the hub of the whole game.</summary>
public abstract class LootTest : GameTest
{
    /// <summary>Opens the hub of a player who has these things, and waits until everything has come to rest.</summary>
    protected static HeadlessHost Open(IEnumerable<LootItemData> board, IEnumerable<LootItemData>? worn = null,
        int width = 1920, int height = 1080)
    {
        Logic.SetTutorial(1, 1);
        // Coins would bring up the daily gift.
        Logic.SetTutorial(16, 1);
        Logic.SaveChestItems([.. board]);
        var gear = new LootItemData[4];
        foreach (var item in worn ?? []) gear[(int)item.gearType] = item;
        Logic.SaveEquippedItems([.. gear.Select(item => item ?? new LootItemData())]);
        return StartGameInHub(width, height).Wait(1.5);
    }

    /// <summary>A player's finger on a widget, and half a second for what follows.</summary>
    protected static void Tap(string name)
    {
        Interface.Tap(name);
        Frames(25);
    }
}
