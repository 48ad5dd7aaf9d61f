/*
 * Plays a new game by itself, from the story to the hub after the eighth battle. The test reads
 * the story and follows the guide to the Play button, then repeats Fight, FollowGuide and
 * CheckThatNothingIsLeft. FollowGuide stops at Play without tapping it, because Fight begins with
 * that tap. Popups can turn up in battle and hub alike, so both loops call ReadPopups. What was
 * done after which battle gathers in _done, and the test judges the order of the lessons from it
 * at the end.
 */
using static Dunmere.ErrandKind;

namespace Dunmere.Tests;

/// <summary>
/// A new player's first hour, from an empty data folder on. He has no manual: he reads what pops up and taps what the hub
/// lights up. Whether he wins or loses a battle is left to the game's balance.
/// </summary>
public sealed class FirstHourTests : GameTest
{
    private const int Battles = 8;

    /// <summary>
    /// Battle is the number of the last battle begun, so 0 stands for the time before the first.
    /// </summary>
    private readonly List<(int Battle, ErrandKind Kind)> _done = [];
    private readonly HashSet<ErrandKind> _taught = [];
    private HeadlessHost _game = null!;
    private int _battle, _pictures, _shots;

    private static bool IsCovered => Menus.shutter.Object.Active;

    [Fact]
    public void From_the_story_to_the_eighth_battle()
    {
        // A fixed seed lets a failure be repeated.
        Chance.Source = new SeededChance(8);
        _game = StartGame();
        ReadStory();
        FollowGuide();
        while (_battle < Battles)
        {
            Fight();
            FollowGuide();
            CheckThatNothingIsLeft();
        }
        LookAround();

        Assert.None(Errors);
        // Distinct keeps first occurrences in order, so this checks the order in which the lessons
        // first come. Collect, Brew and Drink may come anywhere.
        Assert.Equal([Play, LevelUp, Learn, Wear, Spoil],
            _done.Select(step => step.Kind).Distinct().Where(kind => kind is not (Collect or Brew or Drink)));
        // Find gives battle 0 when a kind was never done, which fails here too.
        Assert.Equal((1, 2), (_done.Find(step => step.Kind == LevelUp).Battle, _done.Find(step => step.Kind == Wear).Battle));
        Assert.Contains(_done, step => step is { Battle: Battles, Kind: Wear or Spoil or Collect });
        Assert.True(_shots > 0, "No arrow was ever shot.");
    }

    private void ReadStory()
    {
        Look("story");
        _game.Until(() => Reachable("BT_Skip") is not null, what: "The end of the story");
        Look("story told");
        _game.Tap("BT_Skip").Until(() => Hub.onScene && !IsCovered, what: "The first hub");
    }

    private void Fight()
    {
        _battle++;
        _game.Tap("Play").Until(() => Menus.gameMenu.onScene && !IsCovered, 60, $"Battle {_battle}");
        // A battle ends with a button to leave by or with the hub itself. At half a second a
        // glance, 1200 glances allow at least 600 seconds.
        for (var glance = 0; Reachable("WinContinue", "LeaveDefeat") is null && !Hub.onScene; glance++)
        {
            Assert.True(glance < 1200, $"Battle {_battle} never ends.");
            if (glance == 10) Look("battle");
            ReadPopups();
            ShootAtWhatIsAhead();
            _game.Wait(0.5);
        }
        _game.Wait(1);
        Look("end");
        if (Reachable("WinContinue", "LeaveDefeat") is { } leave) Tap(leave);
        _game.Until(() => Hub.onScene && !IsCovered, 60, $"The way back from battle {_battle}");
    }

    private void ShootAtWhatIsAhead()
    {
        if (Reachable("ArrowRight") is not { } bow || Scenes.Find<Player>() is not { } hero) return;
        // Shoots when an enemy is more than 2 and less than 7 units to the right of the hero.
        if (!Scenes.FindAll<Enemy>().Any(enemy => enemy.Object.WorldPosition.X - hero.Object.WorldPosition.X is > 2 and < 7)) return;
        var screen = (GameMenu)Menus.gameMenu;
        var arrows = screen.countArrow;
        Tap(bow);
        // A tap that uses up no arrow is not counted as a shot. The picture is taken of the first
        // one.
        if (screen.countArrow < arrows && _shots++ == 0) Look("arrow");
    }

    /// <summary>Does what is lit up until that is the way into the next battle.</summary>
    private void FollowGuide()
    {
        for (var taps = 0; taps < 200; taps++)
        {
            // Waits for flying loot to land, unless a popup that can be answered comes first.
            _game.Wait(0.3).Until(() => !LootFx.IsShowing || Answer() is not null).Wait(1.2);
            if (ReadPopups()) continue;
            var (errand, target) = (Hub.Guide.Current, Hub.Guide.Target);
            Assert.True(errand is not null && target is not null, $"Nothing calls after battle {_battle}.");
            // Add is true the first time a kind is met, and then a hint has to explain it.
            if (_taught.Add(errand.Kind))
                Assert.True(errand.IsNew && Interface.Find("Hint") is not null, $"Nothing explains the first {errand.Kind}.");
            if (!_done.Contains((_battle, errand.Kind))) Look(errand.Kind.ToString());
            // A tab just leads to the page with the work, so the errand is not done yet.
            if (target is not Tab) _done.Add((_battle, errand.Kind));
            if (errand.Kind == Play) return;
            Tap(target);
            // These two errands go on after the tap: the stats have to be chosen, the skill
            // switched on.
            if (errand.Kind == LevelUp) ChooseStats();
            if (errand.Kind == Learn && target is SkillTile tile) Activate(tile);
        }
        Assert.Fail($"The hub never comes to rest after battle {_battle}.");
    }

    private bool ReadPopups()
    {
        // True means that a popup was answered, so the caller looks at the screen again before it
        // goes on.
        if (Answer() is null) return false;
        _game.Wait(0.4);
        Look("popup");
        Assert.False(_battle < 4 && (Menus.dailyRewardMenu.onScene || Menus.rateMenu!.onScene), "The gift or the rating comes too early.");
        Assert.True(!Hub.onScene || Hub.Guide.Target is null, "The hub calls from under a popup.");
        // Looked up again, since the screen may have changed during the wait.
        Tap(Answer()!);
        return true;
    }

    /// <summary>
    /// Confirming buttons go first, in this order. ButtonClose counts just while one of these three
    /// menus is open.
    /// </summary>
    private static Widget? Answer() => Reachable("ok", "RewardOk", "ClaimFree")
        ?? (Menus.dailyRewardMenu.onScene || Menus.rateMenu!.onScene || Menus.anvilGamblerMenu!.onScene ? Reachable("ButtonClose") : null);

    private void ChooseStats()
    {
        _game.Wait(0.33);
        Look("stats");
        // Takes attack while it can be tapped, then health, then defence, until no choice is left.
        // Each tap must bring exactly one level.
        while (Reachable("ChooseATK", "ChooseHP", "ChooseDEF") is { } choice)
        {
            var level = Logic.Level;
            Tap(choice);
            _game.Wait(0.33);
            Assert.Equal(level + 1, Logic.Level);
        }
    }

    private void Activate(SkillTile tile)
    {
        _game.Wait(0.33);
        Look("skill");
        _game.Tap("ToggleSkill");
        Assert.True(tile.IsActive);
    }

    private static void CheckThatNothingIsLeft()
    {
        Assert.False(UpgraderMenu.HasNextLevelUpAvailable);
        Assert.Equal(0, Logic.SkillPoints);
        Assert.DoesNotContain(Economy.chest,
            item => item.kind is LootItemKind.Coins or LootItemKind.Crystals or LootItemKind.LootContainer);
        // Until melting is taught, gear no stronger than what is worn may stay in the chest.
        // Afterwards no gear may.
        var canSpoil = Logic.GetTutorial(1) == 1;
        Assert.DoesNotContain(Economy.chest,
            item => item.kind == LootItemKind.Gear && (canSpoil || item.amount > Economy.GetEquippedItemFor(item)!.amount));
    }

    private void LookAround()
    {
        foreach (var tab in (string[])["hub_boosters", "hub_stages", "hub_glamour", "hub_skills", "hub_hero"])
        {
            _game.Tap(tab).Wait(0.5);
            Look(tab);
        }
    }

    /// <summary>The first of these that a player could tap now.</summary>
    private static Widget? Reachable(params string[] names) =>
        names.Select(Interface.Find).FirstOrDefault(widget => widget is not null && Interface.CanTap(widget));

    private void Tap(Widget widget)
    {
        // The two steps let the game react before the caller reads its state.
        Interface.Tap(widget);
        _game.Step(2);
    }

    /// <summary>
    /// The running number, padded to three digits, sorts the pictures in the order of play.
    /// </summary>
    private void Look(string screen) => _game.Picture($"first hour/{++_pictures:000} battle {_battle} {screen}");
}
