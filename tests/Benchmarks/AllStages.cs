namespace Dunmere.Benchmarks;

/// <summary>The same crowd in each stage, one after the other in one sitting.</summary>
internal sealed class AllStages : Measure
{
    public override int Order => 1;

    public override IEnumerable<Figure> Run()
    {
        using var game = new RealGame(Journey.Veteran);
        var stages = new List<(int Number, Pace Pace)>();
        for (var stage = 0; stage < Journey.Stages; stage++)
        {
            Journey.IntoBattle(game.Frame, stage);
            stages.Add((stage + 1, Battle.Fight(game, stage == 0 ? 5 : 2)));
            Journey.BackToHub(game.Frame);
        }
        var (heaviest, largest) = (stages.MaxBy(stage => stage.Pace.Work), stages.MaxBy(stage => stage.Pace.Memory));
        return
        [
            .. heaviest.Pace.OfBattle($"Battle of 20 in the heaviest stage, {heaviest.Number}"),
            Pace.MemoryFigure($"Most memory of all stages, in {largest.Number}", largest.Pace.Memory),
        ];
    }
}
