namespace Dunmere;

/// <summary>A kind of enemy: the id by which stages and the balance name it, and how one is made.</summary>
public sealed record EnemyKind(string Id, Func<SceneObject> Create)
{
    /// <summary>Needs no ground below its place.</summary>
    public bool Flies { get; init; }

    /// <summary>Where its template is found.</summary>
    public string Address => "enemy-" + Id;
}

/// <summary>Every kind of enemy there is.</summary>
public static class EnemyKinds
{
    public static IReadOnlyList<EnemyKind> All { get; } =
    [
        Grunt.Kind, Archer.Kind, Hopper.Kind, Wasp.Kind, Boar.Kind, Mortar.Kind, Wisp.Kind, Gargoyle.Kind, Snowball.Kind,
        Bramble.Kind, Winch.Kind,
        Brute.Kind, Knight.Kind, Crab.Kind, Drake.Kind, Yeti.Kind, Warlord.Kind,
    ];

    public static string Names => string.Join(", ", All.Select(kind => kind.Id));

    public static EnemyKind? Find(string id) => All.FirstOrDefault(kind => kind.Id == id);

    /// <summary>Puts the templates, and for each stage the list of those it needs, where the battle looks for them.</summary>
    public static void DefineAssets()
    {
        foreach (var kind in All) Assets.Define(kind.Address, () => new Template(kind.Id, kind.Create));
        for (var number = 1; StageFiles.Exists(number); number++)
        {
            var stage = number;
            Assets.Define(EnemyAddressableRuntime.GetManifestAddress(stage - 1), () => ManifestOf(StageFiles.Read(stage)));
        }
    }

    internal static EnemyAddressableStageManifest ManifestOf(Stage stage) => new()
    {
        playerFacingStage = stage.number,
        entries = [.. stage.enemies.Select(e => e.enemy).Distinct()
            .Select(id => new EnemyAddressableStageManifest.Entry { id = id, prefab = Find(id)!.Address })],
    };
}
