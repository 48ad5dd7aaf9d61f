namespace Dunmere.Tests;

/// <summary>A new player's first hour, from an empty data folder on. He acts by pointer alone, and looks before he taps.</summary>
public sealed class FirstHourTests : GameTest
{
    private const int Battles = 8;

    private HeadlessHost _game = null!;
    private int _equipped, _spoiled, _learnt, _drunk;

    private static MenuManager Menus => MenuManager.instance!;
    private static UpgraderMenu Hub => Menus.upgradeMenu;
    private static DataManager Economy => DataManager.instance!;
    private static bool IsCovered => Menus.shutter.Object.Active;

    [Fact]
    public void From_the_story_to_the_eighth_battle()
    {
        _game = StartGame();
        Look("0 story");
        _game.Until(() => Shows("BT_Skip"), what: "The end of the story");
        Look("0 story told");
        _game.Tap("BT_Skip");
        WaitForHub("The first hub");
        Look("0 hub");

        for (var battle = 1; battle <= Battles; battle++)
        {
            _game.Tap("Play").Until(() => Menus.gameMenu.onScene && !IsCovered, 60, $"Battle {battle}").Wait(5);
            Look($"{battle} battle");
            _game.Until(IsOver, 400, $"The end of battle {battle}").Wait(1);
            Look($"{battle} end");
            WaitForHub($"The way back from battle {battle}");
            Look($"{battle} hub");
            Prepare(battle);
            Look($"{battle} ready");
        }

        Assert.Empty(Errors);
        Assert.True(Logic.Step >= Battles);
        Assert.True(Logic.Level >= 5, $"The hero has only reached level {Logic.Level}.");
        Assert.True(_equipped >= 4 && _spoiled >= 3 && _learnt >= 1 && _drunk >= 1,
            $"Worn {_equipped}, spoiled {_spoiled}, learnt {_learnt}, drunk {_drunk}.");
        Assert.True(Logic.Coins > 0 && Logic.Crystals > 0);
        // The board is sorted: what is left are offers.
        Assert.DoesNotContain(Economy.chest, item => item.kind is LootItemKind.Gear or LootItemKind.Coins or LootItemKind.Crystals);
    }

    private bool IsOver()
    {
        // What a battle teaches stops it until the player has read it.
        Tap("ok");
        return Menus.winMenu!.onScene || Menus.loseMenu.onScene || Hub.onScene;
    }

    private void WaitForHub(string what) => _game.Until(() => (Hub.onScene && !IsCovered) || Tap("WinContinue", "LeaveDefeat") && false, 60, what);

    private void Prepare(int battle)
    {
        ReadPopups(battle);
        while (Tap("LevelUp"))
        {
            var level = Logic.Level;
            _game.Wait(0.4);
            Look($"{battle} level-up");
            Assert.True(Tap("ChooseATK", "ChooseHP", "ChooseDEF"), "No stat can be chosen.");
            _game.Wait(0.3);
            Assert.True(Logic.Level > level, "The choice of a stat gave no level.");
            Tap("CloseSkillPanel");
        }
        SortBoard(battle);
        if (Tap("Brew"))
        {
            _game.Wait(0.5);
            Look($"{battle} potions");
            if (Tap("Potion0")) _drunk++;
        }
        if (Logic.SkillPoints > 0) Learn(battle);
    }

    private void ReadPopups(int battle)
    {
        _game.Wait(1.2);
        while (Shows("ok") || Shows("RewardOk"))
        {
            Look($"{battle} popup");
            if (!Tap("ok", "RewardOk")) break;
            _game.Wait(0.8);
        }
    }

    /// <summary>Wears what is better, collects what is money, opens what is closed and melts the rest, until nothing is left to do.</summary>
    private void SortBoard(int battle)
    {
        Tap("hub_hero");
        for (var taps = 0; taps < 80; taps++)
        {
            _game.Wait(0.35);
            if (Hub.chestSlots!.chest.Find(CanSort) is not { } cell) return;
            if (cell.currentItem is { kind: LootItemKind.Gear } gear && gear.amount <= (Economy.GetEquippedItemFor(gear)?.amount ?? 0))
            {
                Press(cell.AllWidgets<Button>(includeInactive: false).Single());
                _spoiled++;
            }
            else
            {
                if (cell.currentItem is { kind: LootItemKind.Gear }) _equipped++;
                Press(cell);
            }
            ReadNew(battle);
        }
        Assert.Fail("The board never gets sorted.");
    }

    private static bool CanSort(Chest cell) => !cell.IsEmpty && cell.currentItem is { } item && item.kind switch
    {
        LootItemKind.Gear => item.amount > (Economy.GetEquippedItemFor(item)?.amount ?? 0) || cell.AllWidgets<Button>(includeInactive: false).Any(),
        LootItemKind.Coins or LootItemKind.Crystals or LootItemKind.LootContainer => true,
        _ => false,
    };

    private void ReadNew(int battle)
    {
        if (!Shows("ok")) return;
        Look($"{battle} popup");
        Tap("ok");
    }

    private void Learn(int battle)
    {
        Assert.True(Tap("hub_skills"));
        _game.Wait(0.4);
        Look($"{battle} skills");
        var tile = Hub.skillSlots!.skills.Find(skill => skill.Tile.CanActivate);
        Assert.NotNull(tile);
        Press(tile.Tile);
        _game.Wait(0.4);
        Look($"{battle} skill");
        Assert.True(Tap("ToggleSkill"));
        _learnt++;
        _game.Wait(0.4);
        Assert.True(Tap("hub_hero"));
    }

    private static bool Shows(string name) => Interface.Find(name) is { CanInteract: true };

    /// <summary>Taps the first of these that a player could tap now.</summary>
    private bool Tap(params string[] names)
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
                // Something lies over it.
                continue;
            }
            _game.Step(2);
            return true;
        }
        return false;
    }

    private void Press(Widget widget)
    {
        Interface.Tap(widget);
        _game.Step(2);
    }

    private void Look(string picture) => _game.Picture($"first hour/{picture}");
}
