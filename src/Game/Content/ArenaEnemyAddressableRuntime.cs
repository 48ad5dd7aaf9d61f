namespace Dunmere;

/// <summary>The enemies of the arena that is played.</summary>
public static partial class ArenaEnemyAddressableRuntime
{
    public static string? LastError { get; private set; }
}
