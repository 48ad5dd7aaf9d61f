namespace Dunmere;

/// <summary>What an arena draws from. The draws go by position, so another order in a list makes other arenas.</summary>
public sealed class ArenaSettings
{
    public const string File = "settings/arena.json";

    /// <summary>The worlds on which the halls look out.</summary>
    public string[] halls = [];

    /// <summary>By kind: the factor on the health that the arena gives its enemies.</summary>
    public Dictionary<string, float> toughness = [];

    /// <summary>The kinds that wait alone, and those that come in groups.</summary>
    public string[] ravo = [], run = [];

    public static ArenaSettings Read()
    {
        var settings = AssetFiles.Read<ArenaSettings>(File);
        settings.Check();
        return settings;
    }

    /// <summary>Tells of a mistake before somebody stands at the dungeon's gate.</summary>
    public static void CheckFile() => AssetFiles.ReadOrNone<ArenaSettings>(File, static settings => settings.Check());

    private void Check()
    {
        var mistakes = string.Join(" ", Mistakes());
        if (mistakes.Length > 0) throw new InvalidDataException($"assets/{File}: {mistakes}");
    }

    private IEnumerable<string> Mistakes()
    {
        if (halls.Length == 0) yield return "halls: There must be at least one.";
        foreach (var hall in halls.Where(name => World.Find(name) is null)) yield return $"halls: '{hall}' is none of {World.Names}.";
        foreach (var (kind, factor) in toughness)
            if (EnemyKinds.Find(kind) is null || factor <= 0) yield return $"toughness: '{kind}' must be a kind, with a factor above 0.";
        foreach (var kind in ravo.Union(run).Except(toughness.Keys)) yield return $"toughness: '{kind}' is missing.";
    }
}
