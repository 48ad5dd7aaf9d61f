using vendrel;

namespace Dunmere.Benchmarks;

/// <summary>What stays behind when a player has been to every screen and every stage again and again.</summary>
internal sealed class Visits : Measure
{
    /// <summary>In the first rounds the runtime compiles and the driver learns. What grows from then on is a leak.</summary>
    private const int FirstRounds = 3, Rounds = 10;

    private RealGame _game = null!;
    private (string Place, Memory Memory) _most = ("", default);

    public override int Order => 1;

    private static MenuManager Menus => RealGame.Menus;

    public override IEnumerable<Figure> Run()
    {
        using var game = _game = new RealGame(Journey.Veteran);
        const double slack = 0.5, privateSlack = 8;
        var (early, late) = (After(FirstRounds), After(Rounds - FirstRounds));
        yield return new($"Live objects after {Rounds} visits to everything", late.Objects, early.Objects + slack, "MB");
        yield return new("  private memory", late.Private, early.Private + privateSlack, "MB");
        // More than one scene may take: by then the driver has met every kind of drawing, and keeps a program for each.
        foreach (var figure in _most.Memory.Figures($"  most on the way, in {_most.Place}", privateSlack)) yield return figure;
    }

    private (double Objects, double Private) After(int rounds)
    {
        for (var i = 0; i < rounds; i++) Round();
        return Settled();
    }

    private void Round()
    {
        VisitScreens();
        for (var stage = 0; stage <= Journey.Stages; stage++)
        {
            Journey.IntoBattle(Hurry, stage < Journey.Stages ? stage : null);
            Note(stage < Journey.Stages ? $"stage {stage + 1}" : "the arena");
            Journey.BackToHub(Hurry);
        }
        EndBattles();
    }

    /// <summary>Under the same picture each time: without the offer that greets who comes home, and the loot that he gathers.</summary>
    private (double Objects, double Private) Settled()
    {
        Menus.promoMenu!.Hide();
        Menus.upgradeMenu.BT_Tab2(true);
        _game.Wait(1);
        // The gaps in the heaps come and go: what is always there is the least of some readings.
        return (GC.GetTotalMemory(forceFullCollection: true) / 1048576.0, Enumerable.Range(0, 3).Min(_ => Tidied()));
    }

    private double Tidied()
    {
        Housekeeping.Request();
        _game.Wait(1);
        return Memory.Now.Private;
    }

    private void EndBattles()
    {
        Win(0, Menus.winMenu!);
        Win(null, Menus.arenaWinMenu!);
        Journey.IntoBattle(Hurry, 0);
        Look(Menus.loseMenu, 1.5);
        ((LoseMenu)Menus.loseMenu).BT_Close();
        Journey.UntilHome(Hurry);

        void Win(int? stage, Menu victory)
        {
            Journey.IntoBattle(Hurry, stage);
            Universe.instance!.TryWin();
            Look(victory, 1.5);
            DunmereRewardActions.Restart();
            Journey.UntilHome(Hurry);
        }
    }

    private void VisitScreens()
    {
        var menus = Menus;
        Menu?[] screens =
        [
            menus.promoMenu, menus.settingsMenu, menus.helpMenu, menus.questsMenu, menus.dailyRewardMenu, menus.gameSlots,
            menus.rightSideMenu, menus.anvilGamblerMenu, menus.coinsShopMenu, menus.prestigeMenu, menus.rebirthMenu,
            menus.glamourHallMenu, menus.quitMenu, .. Scenes.FindAll<TutorialMenu>(includeInactive: true),
        ];
        foreach (var screen in screens)
        {
            Look(screen!, 0.3);
            screen!.Hide();
        }
        var hub = menus.upgradeMenu;
        foreach (var tab in (Action<bool>[])[hub.BT_Tab2, hub.BT_Tab3, hub.BT_Tab4, hub.BT_Tab1])
        {
            tab(true);
            _game.Wait(0.3);
            Note("the hub");
        }
    }

    private void Look(Menu screen, double seconds)
    {
        screen.Show();
        _game.Wait(seconds);
        if (!screen.onScene) throw new InvalidOperationException($"'{screen.Object.Name}' doesn't open.");
        Note(screen.GetType().Name);
    }

    private void Note(string place)
    {
        var now = Memory.Now;
        if (now.Private > _most.Memory.Private) _most = (place, now);
    }

    /// <summary>Only some frames of each fade are drawn, or the rounds would take a quarter of an hour.</summary>
    private void Hurry()
    {
        for (var i = 0; i < 5; i++) GameLoop.Step(0.05);
        _game.Frame();
    }
}
