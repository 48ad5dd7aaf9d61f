namespace Dunmere.Benchmarks;

/// <summary>The battle of twenty in ten arenas, whose walls are one more layer over the whole picture.</summary>
internal sealed class Arena() : Battles("arena", 10)
{
    protected override void Enter(RealGame game, int number)
    {
        Logic.ArenaNumber = number;
        Journey.IntoBattle(game.Frame, stage: null);
    }
}
