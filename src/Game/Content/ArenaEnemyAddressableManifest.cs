namespace Dunmere;

/// <summary>The addresses of all enemies that an arena may draw. Arenas are seeded with these lengths, so they never change.</summary>
public sealed class ArenaEnemyAddressableManifest
{
    public const string Address = "arena-enemies";
    public const int ExpectedRavoEnemyCount = 23, ExpectedRunEnemyCount = 22;

    /// <summary>Those who wait alone, and those who come running in groups.</summary>
    public string?[] ravoEnemies = [], runEnemies = [];
}
