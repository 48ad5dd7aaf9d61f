namespace Dunmere.Balance;

public static class Gates
{
    /// <summary>The stage, counted from 1, that can't be won before a rebirth.</summary>
    public static int First => Enumerable.Range(1, StageFiles.Count).First(n => StageFiles.Read(n).enemies.Any(e => e.gate is not null));
}
