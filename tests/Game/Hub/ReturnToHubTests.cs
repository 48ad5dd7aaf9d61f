using System.Collections;
using Dunmere.Tests.Battle;

namespace Dunmere.Tests;

/// <summary>What waits for a player who comes back from a battle.</summary>
public sealed class ReturnToHubTests : RunningBattleTest
{
    public ReturnToHubTests() => (Logic.HP, Logic.ATK) = (5000, 500);

    [Theory]
    [InlineData(FeatureUnlockPresentationId.BoosterXp, 11)]
    [InlineData(FeatureUnlockPresentationId.BoosterHp, 15)]
    [InlineData(FeatureUnlockPresentationId.Dungeon, 18)]
    public void An_unlock_is_introduced_when_the_cover_has_gone_and_only_once(FeatureUnlockPresentationId feature, int lesson)
    {
        var game = Fight();
        var introduction = UpgraderMenu.GetFeatureUnlockTutorialMenu(feature)!;
        DataManager.TryQueueFeatureUnlockPresentation(feature);
        WinAndReturn(game).Until(() => introduction.onScene, limit: 2, "The introduction").Wait(0.5).Tap("ok").Step(2);
        Assert.False(FeatureUnlockPresentationQueue.IsPending(feature));
        Assert.Equal(1, Logic.GetTutorial(lesson));

        Logic.LevelItemActive = 0;
        WinAndReturn(Play(game)).Wait(1);
        Assert.False(introduction.onScene);
    }

    [Fact]
    public void A_hero_who_is_new_on_this_device_finds_no_feature_before_its_time()
    {
        // One battle before the rune of might.
        Logic.Step = 4;
        StartGameInHub().Wait(3);
        Assert.False(DataManager.IsFeatureUnlockAvailableOrPending(FeatureUnlockPresentationId.BoosterAtk));
    }

    [Fact]
    public void A_screen_that_waits_for_its_art_has_it_until_it_lets_the_request_go()
    {
        WinAndReturn(Fight());
        var shield = new LootItemData { kind = LootItemKind.Gear, gearType = LootItemType.Shield, iconIndex = 2 };
        Assert.False(EquipmentArtRuntime.IsReady(shield, includeVisual: true));
        Run(Screen());
        Assert.Equal(["True True True"], Seen);

        IEnumerator Screen()
        {
            using var request = EquipmentArtRuntime.BeginGamblerResult([shield]);
            yield return request;
            Seen.Add($"{request.Succeeded} {request.IsCurrent} {EquipmentArtRuntime.IsReady(shield, includeVisual: true)}");
        }
    }
}
