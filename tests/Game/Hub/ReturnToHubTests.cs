/*
 * Plays a battle or starts in the hub, and checks which rewards and introductions meet the player
 * there. Presentations are queued through DataManager or marked as due in Logic. The hub then has
 * to show them one after another, without covering a screen that is in use. The last test runs a
 * coroutine that holds equipment art for as long as its request lives.
 */
using System.Collections;
using Dunmere.Tests.Battle;

namespace Dunmere.Tests;

/// <summary>What waits for a player who comes back from a battle.</summary>
public sealed class ReturnToHubTests : RunningBattleTest
{
    private const int AfterFirstLessons = 3;

    public ReturnToHubTests() => (Logic.HP, Logic.ATK) = (5000, 500);

    [Theory]
    [InlineData(FeatureUnlockPresentationId.BoosterXp, 11)]
    [InlineData(FeatureUnlockPresentationId.BoosterHp, 15)]
    [InlineData(FeatureUnlockPresentationId.Dungeon, 18)]
    public void An_unlock_is_introduced_when_the_cover_has_gone_and_only_once(FeatureUnlockPresentationId feature, int lesson)
    {
        var game = Fight();
        var introduction = UpgraderMenu.GetFeatureUnlockTutorialMenu(feature)!;
        // Queued while the battle still runs, so the introduction has to wait for the return to
        // the hub.
        DataManager.TryQueueFeatureUnlockPresentation(feature);
        WinAndReturn(game).Until(() => introduction.onScene, limit: 2, "The introduction").Wait(0.5).Tap("ok").Step(2);
        // Closing the introduction has to do both: take it out of the queue and record its lesson,
        // or it would come again.
        Assert.False(FeatureUnlockPresentationQueue.IsPending(feature));
        Assert.Equal(1, Logic.GetTutorial(lesson));

        // Sends the hero back to the first stage for a second return, on which nothing may be
        // introduced.
        Logic.LevelItemActive = 0;
        WinAndReturn(Play(game)).Wait(1);
        Assert.False(introduction.onScene);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // He looks at something else while a rare find has its show.
    public void What_is_due_follows_a_reward_for_kills_on_the_same_return_and_one_thing_at_a_time(bool isBusy)
    {
        Logic.Step = AfterFirstLessons;
        var game = Fight();
        DataManager.TryQueueFeatureUnlockPresentation(FeatureUnlockPresentationId.BoosterXp);
        DataManager.TryQueueFeatureUnlockPresentation(FeatureUnlockPresentationId.Dungeon);
        while (!DataManager.IsSkillPointKillPending()) Economy.RecordSkillPointKill();
        // The rare sword brings a show of its own, and the settings opened during it hold up
        // everything else until they are closed.
        if (isBusy) Economy.AddChest(Gear(LootItemType.Sword, 50, rarity: 3));
        WinAndReturn(game);
        if (isBusy)
        {
            game.Wait(0.5);
            Menus.settingsMenu!.Show();
            game.Wait(3).Tap("ButtonClose");
        }
        // The reward for kills takes precedence over both introductions, although they were queued
        // earlier.
        game.Until(() => Menus.rewardMenu!.onScene, limit: 3, "The reward").Wait(1).Tap("RewardOk");
        game.Until(() => Menus.busters1TutorialMenu!.onScene, limit: 1, "The introduction").Wait(0.5).Tap("ok").Wait(1);
        Assert.False(MenuPresentationGate.IsBlocked);
        // One introduction is enough for a return; the second stays queued.
        Assert.True(FeatureUnlockPresentationQueue.IsPending(FeatureUnlockPresentationId.Dungeon));
    }

    [Fact]
    public void Who_leaves_for_a_battle_before_his_reward_finds_nothing_lying_over_it()
    {
        // Coins of his own bring the daily gift, which asks nobody.
        (Logic.Coins, Logic.Step, Logic.SkillPointKillPending, Logic.FoundBooster_3) = (50, AfterFirstLessons, 1, true);
        var game = StartGameInHub();
        Logic.SetTutorial(16, 0);
        // The reward is due, but the player leaves a frame later. The two seconds in battle would
        // reveal a screen that still arrived late.
        game.Step().Tap("Play").Until(() => Menus.gameMenu.onScene && !Menus.shutter.Object.Active, what: "The battle").Wait(2);
        Assert.Null(Menus.Screens.Topmost);
    }

    [Fact]
    public void A_hero_who_is_new_on_this_device_finds_no_feature_before_its_time()
    {
        // One battle before the rune of might.
        Logic.Step = 4;
        StartGameInHub().Wait(3);
        // Covers both states, since a feature that is merely queued would also be introduced too
        // early.
        Assert.False(DataManager.IsFeatureUnlockAvailableOrPending(FeatureUnlockPresentationId.BoosterAtk));
    }

    [Fact]
    public void A_screen_that_waits_for_its_art_has_it_until_it_lets_the_request_go()
    {
        WinAndReturn(Fight());
        var shield = new LootItemData { kind = LootItemKind.Gear, gearType = LootItemType.Shield, iconIndex = 2 };
        // Shows that the art is not there beforehand, so the readiness seen later is owed to the
        // request.
        Assert.False(EquipmentArtRuntime.IsReady(shield, includeVisual: true));
        Run(Screen());
        Assert.Equal(["True True True"], Seen);

        IEnumerator Screen()
        {
            // The using keeps the request alive until the coroutine ends, so the check after the
            // yield happens while the art is still held.
            using var request = EquipmentArtRuntime.BeginGamblerResult([shield]);
            yield return request;
            Seen.Add($"{request.Succeeded} {request.IsCurrent} {EquipmentArtRuntime.IsReady(shield, includeVisual: true)}");
        }
    }
}
