/*
 * Follows the collection across battle, hub, rebirth and cloud save, where other glamour tests
 * stay within one menu. The first test wins a battle, is led into the hall, puts on a helmet, and
 * then carries it through a rebirth and a restored copy. The second opens elemental chests from
 * the board and finds one look in the collection.
 */
using Dunmere.Tests.Battle;

namespace Dunmere.Tests;

/// <summary>The collection's way through the whole game.</summary>
public sealed class GlamourJourneyTests : RunningBattleTest
{
    [Fact]
    public void The_hall_introduces_itself_after_a_battle_and_what_is_won_there_outlasts_a_rebirth_and_a_cloud_copy()
    {
        (Logic.HP, Logic.ATK, Logic.Coins, Logic.PrestigeLevel) = (5000, 500, 1000, 1);
        // Marks the introductions of the other features as seen, so that the one for the hall is
        // next after the battle.
        foreach (var feature in FeatureUnlockPresentationQueue.PresentationOrder.Except([FeatureUnlockPresentationId.Glamour]))
            Logic.SetTutorial(UpgraderMenu.GetFeatureUnlockTutorialId(feature), 1);
        Prefs.SetInt("glamour.debug.fixedDropEnabled", 1);
        Prefs.SetString("glamour.debug.fixedDropId", "helmet_pot_05");
        var game = Fight();
        WinAndReturn(game).Until(() => Menus.helmetTutorialMenu!.onScene, limit: 5, "The introduction").Wait(0.5).Tap("ok");
        game.Until(() => Menus.glamourHallMenu!.onScene, limit: 2, "The hall").Wait(1).Tap("RollCoins").Wait(3).Tap("GlamourEquip").Step();
        var bonus = Logic.GlamourDEFPercent;
        Assert.True(bonus > 0);

        WinAndReturn(Play(game.Tap("GlamourClose").Step()).Picture("glamour-battle"));
        Assert.Contains(Economy.chest, item => item.kind == LootItemKind.GlamourChest);

        Logic.ResetForPrestige(incrementPrestigeLevel: true);
        // The copy is made after the rebirth and before the wipe, so the helmet and its bonus can
        // come back from nowhere but this copy. The scene is loaded again afterwards, so that the
        // game starts from the restored save.
        var copy = CloudSaveSerializer.BuildSaveBytes(null, null, verbose: false);
        Prefs.DeleteAll();
        Logic.ResetTotals();
        Assert.True(CloudSaveSerializer.TryApply(copy, verbose: false, out _, out _));
        Scenes.Load(GameScene.Name);
        game.Wait(1).Until(() => IsInHub);
        Assert.Equal(("helmet_pot_05", bonus), (GlamourSystem.GetEquippedId(GlamourSlotType.Helmet), Logic.GlamourDEFPercent));
        Assert.None(Errors);
    }

    [Theory]
    [InlineData(ElementalChestType.Elven)]
    [InlineData(ElementalChestType.Demonic)]
    public void An_elemental_chest_on_the_board_gives_a_look(ElementalChestType type)
    {
        var game = StartGameInHub().Wait(1);
        Economy.AddLootContainer((int)type, false);
        Hub.UpdateSlots();
        game.Wait(1).Tap("Loot0").Until(() => Menus.glamourDetailWindow!.onScene).Wait(2);
        // Without a rebirth the window explains that the look cannot be taken off yet. The journey
        // above starts with prestige level 1 and can use the button at once.
        Assert.Equal("You can take it off from rebirth 1 on.", TextOf("GlamourLater"));
        game.Tap("GlamourOk");
        Assert.Empty(Economy.chest);
        Assert.Single(Logic.GetGlamourData()!.items, state => state.copies == 1);
    }
}
