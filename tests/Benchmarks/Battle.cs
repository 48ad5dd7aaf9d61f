namespace Dunmere.Benchmarks;

/// <summary>Twenty fighters with runes, effects and the interface.</summary>
internal sealed class Battle : Measure
{
    public override IEnumerable<Figure> Run()
    {
        using var game = new RealGame(Journey.Veteran);
        game.Wait(3);
        Journey.IntoBattle(game.Frame, stage: 0);
        return Fight(game, 5).OfBattle("Battle of 20 at 1280x720");
    }

    /// <summary>Measured after some seconds, when everybody has shown his motions once and the code is compiled for speed.</summary>
    public static Pace Fight(RealGame game, double after)
    {
        var enemies = Crowd.Gather(game.Frame);
        // The kinds of a stage come before its cover lifts, and what their coming leaves behind goes then.
        Housekeeping.Request();
        game.Wait(after);
        var pace = game.Watch();
        Crowd.CheckStillFights(enemies);
        return pace;
    }
}
