namespace Dunmere.Benchmarks;

/// <summary>The battle of twenty in each stage.</summary>
internal sealed class AllStages() : Battles("stage", Journey.Stages)
{
    protected override void Enter(RealGame game, int number) => Journey.IntoBattle(game.Frame, number - 1);
}
