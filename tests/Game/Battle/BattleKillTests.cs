namespace Dunmere.Tests.Battle;

/// <summary>A game that is closed when a battle is over, before the hub is back.</summary>
public sealed class BattleKillTests : StoreTest
{
    [Theory]
    [InlineData("won", 20, 21)]
    [InlineData("fallen", 20, 21)]
    [InlineData("fallen", 7, 8)] // The first battle that brings loot.
    [InlineData("revived", 20, 20)] // He fights on, and his battle ends with the game.
    public void The_next_start_lays_out_once_what_the_battle_has_earned(string end, int battles, int afterwards)
    {
        (Logic.Step, Logic.Crystals, Logic.LevelItemAvailable) = (20, 100, 8);
        for (var ad = 0; ad < 10; ad++) RewardedSpeedupLimiter.RecordRewardedUsed("resurrect");
        Start();
        (Logic.Step, Logic.LevelItemActive) = (battles, 1);
        Game.Tap("Play").Until(() => Universe.instance?.player is not null && !Menus.shutter.Object.Active, what: "The battle");
        (DataManager.RuntimeLootBuffer, DataManager.RuntimeGreedCoins, Universe.instance!.canResurrect) = (9, 90, true);
        if (end == "won") Scenes.Find<Finish>()!.Arrive();
        else HeroHealth.Damage(100_000, null, 0, 0, default);
        Scenes.Find<Enemy>()!.AddLoot();
        Game.Wait(1.5);
        if (end == "revived") Game.Tap("ResurrectCoins").Wait(1);

        // Four of the ten are laid out, as on every return, at the level of the stage that was played.
        var isOver = afterwards > battles;
        var pot = isOver ? DataManager.ApplyGreedTotemCoinsRewardMultiplier(90) : 0;
        Assert.Equal(isOver ? (6, pot, 2) : (0, 0, 1), Restart());
        Assert.Equal((0, pot, 1), Restart());
        Assert.Equal((afterwards, 8), (Logic.Step, Logic.LevelItemActive));

        (int Left, int Pot, int Stage) Restart()
        {
            Prefs.Save();
            Kill();
            Start();
            return (DataManager.RuntimeLootBuffer, Logic.GreedLootCoins, DataManager.RuntimeStageIndex);
        }
    }
}
