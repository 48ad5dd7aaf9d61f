/*
 * Prepares a player who may enter the arena and gives the arena tests their two moves. Enter taps
 * the button and waits until the shutter is open; Win skips the hero on to the door instead of
 * fighting his way there, so it needs a fight that Enter has begun.
 */
using Dunmere.Tests.Battle;

namespace Dunmere.Tests;

/// <summary>The whole game, with a player who has found the dungeon.</summary>
public abstract class ArenaTest : RunningBattleTest
{
    protected ArenaTest()
    {
        (Logic.HP, Logic.ATK, Logic.DEF) = (800, 100, 200);
        (Logic.FoundDungeon, Logic.Rated, Logic.LevelItemAvailable) = (true, true, 1);
        Logic.FoundBooster_1 = Logic.FoundBooster_2 = Logic.FoundBooster_3 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        // Lessons that are done cannot come between a test and its taps.
        for (var lesson = 11; lesson <= 18; lesson++) Logic.SetTutorial(lesson, 1);
    }

    protected static GameRND Arena => GameRND.instance!;
    protected static bool IsFighting => Menus.gameMenu.onScene && !Menus.upgradeMenu.onScene && !Menus.shutter.Object.Active;
    protected static bool HasWon => Menus.arenaWinMenu!.onScene;

    protected static HeadlessHost Enter(HeadlessHost game) => game.Tap("PlayArena").Until(() => IsFighting, what: "The arena");

    protected static HeadlessHost Win(HeadlessHost game)
    {
        SkipTo(Arena.currentDoor!, steps: 2);
        return game.Until(() => HasWon, what: "The victory").Wait(1.3);
    }
}
