namespace Dunmere.Tests;

/// <summary>A new player's first hour, from an empty data folder on. He acts by pointer alone, and looks before he taps.</summary>
public sealed class FirstHourTests : GameTest
{
    private const int Battles = 8;

    private HeadlessHost _game = null!;

    private static MenuManager Menus => MenuManager.instance!;
    private static UpgraderMenu Hub => Menus.upgradeMenu;
    private static bool IsCovered => Menus.shutter.Object.Active;

    [Fact]
    public void From_the_story_to_the_eighth_battle()
    {
        _game = StartGame().Picture("first-hour/01-story");
        _game.Until(() => Shows("BT_Skip"), what: "The end of the story").Picture("first-hour/02-story-end").Tap("BT_Skip");
        WaitForHub("The first hub");
        Look("03-first-hub");

        for (var battle = 1; battle <= Battles; battle++)
        {
            _game.Tap("Play").Until(() => Menus.gameMenu.onScene && !IsCovered, 60, $"Battle {battle}");
            _game.Wait(6);
            Look($"battle-{battle}");
            FightOn(battle);
            WaitForHub($"The way back from battle {battle}");
            Look($"hub-{battle}");
            Prepare(battle);
        }
        Assert.Empty(Errors);
        Assert.True(Logic.Step >= Battles);
        Assert.True(Logic.Level >= 5, $"After {Battles} battles the hero has only reached level {Logic.Level}.");
    }

    /// <summary>Does what each screen asks for until the hub is there.</summary>
    private void WaitForHub(string what) => _game.Until(() =>
    {
        if (Hub.onScene && !IsCovered) return true;
        TapIfShown("WinContinue", "LeaveDefeat", "ok");
        return false;
    }, 60, what);

    private void FightOn(int battle) => _game.Until(() =>
    {
        TapIfShown("ok");
        return Menus.winMenu!.onScene || Menus.loseMenu.onScene || Hub.onScene;
    }, 400, $"The end of battle {battle}").Wait(1).Picture($"first-hour/end-{battle}");

    /// <summary>Levels up, wears what is better, learns a skill.</summary>
    private void Prepare(int battle)
    {
        _game.Wait(1);
        while (TapIfShown("ok", "RewardOk")) _game.Wait(0.5);
        while (TapIfShown("LevelUp"))
        {
            _game.Wait(0.5);
            Look($"level-up-{battle}");
            var level = Logic.Level;
            Assert.True(TapIfShown("ChooseATK", "ChooseHP", "ChooseDEF"), "No stat can be chosen.");
            _game.Wait(0.4);
            Assert.True(Logic.Level > level, "The choice of a stat gave no level.");
        }
        WearTheBest();
        Look($"ready-{battle}");
    }

    private void WearTheBest()
    {
        for (var tries = 0; tries < 20; tries++)
        {
            var better = Hub.chestSlots!.chest.Find(cell => !cell.IsEmpty && cell.currentItem is { kind: LootItemKind.Gear } item
                && item.amount > (DataManager.instance!.GetEquippedItemFor(item)?.amount ?? 0));
            if (better is null) return;
            _game.Tap(better.Name).Wait(0.4);
        }
        Assert.Fail("There is always something better to wear.");
    }

    private static bool Shows(string name) => Interface.Find(name) is { CanInteract: true };

    private bool TapIfShown(params string[] names)
    {
        foreach (var name in names)
        {
            if (!Shows(name)) continue;
            try
            {
                Interface.Tap(name);
            }
            catch (InvalidOperationException)
            {
                // Something lies over it: a player would see that, too.
                continue;
            }
            _game.Step(2);
            return true;
        }
        return false;
    }

    private void Look(string picture) => _game.Picture($"first-hour/{picture}");
}
