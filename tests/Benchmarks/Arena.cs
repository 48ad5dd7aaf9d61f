namespace Dunmere.Benchmarks;

/// <summary>The same crowd in the arena, whose walls are one more layer over the whole picture.</summary>
internal sealed class Arena : Battle
{
    protected override int? Stage => null;
}
