using vendrel;

namespace Dunmere.Benchmarks;

/// <summary>What stays behind when a player has been to every screen and every stage again and again.</summary>
internal sealed class Visits : Measure
{
    private const int Rounds = 10;

    public override int Order => 1;

    public override IEnumerable<Figure> Run()
    {
        using var game = new RealGame(Journey.Veteran);
        // The runtime compiles and the driver learns for as long as the game runs; what they keep of it is no leak.
        const double slack = 2, residentSlack = 15;
        var first = Round(game);
        var last = first;
        for (var i = 1; i < Rounds; i++) last = Round(game);
        yield return new($"Live objects after {Rounds} visits to everything", last.Objects, first.Objects + slack, "MB");
        yield return new("  resident memory", last.Resident, first.Resident + residentSlack, "MB");
    }

    private static (double Objects, double Resident) Round(RealGame game)
    {
        for (var stage = 0; stage <= Journey.Stages; stage++)
        {
            Journey.IntoBattle(Hurry, stage < Journey.Stages ? stage : null);
            Journey.BackToHub(Hurry);
        }
        var menus = RealGame.Menus;
        Menu?[] screens =
        [
            menus.settingsMenu, menus.helpMenu, menus.questsMenu, menus.dailyRewardMenu, menus.gameSlots, menus.rightSideMenu,
            menus.anvilGamblerMenu, menus.coinsShopMenu, menus.prestigeMenu, menus.rebirthMenu, menus.glamourHallMenu, menus.quitMenu,
        ];
        foreach (var screen in screens)
        {
            screen!.Show();
            game.Wait(0.3);
            screen.Hide();
        }
        var hub = menus.upgradeMenu;
        foreach (var tab in (Action<bool>[])[hub.BT_Tab2, hub.BT_Tab3, hub.BT_Tab4, hub.BT_Tab1])
        {
            tab(true);
            game.Wait(0.3);
        }
        Housekeeping.Request();
        game.Wait(2);
        return (GC.GetTotalMemory(forceFullCollection: true) / 1048576.0, RealGame.Megabytes);

        // Only some frames of each fade are drawn, or the rounds would take a quarter of an hour.
        void Hurry()
        {
            for (var i = 0; i < 5; i++) GameLoop.Step(0.05);
            game.Frame();
        }
    }
}
