/*
 * Gathers the kinds of enemy by reflection and registers what a battle loads: a template for each
 * kind and a manifest for each stage. All is built once, Find searches it, and DefineAssets hands
 * over factories that check a stage's data before ManifestOf lists its enemies.
 */
using System.Reflection;

namespace Dunmere;

/// <summary>Every kind of enemy there is.</summary>
public static class EnemyKinds
{
    /// <summary>
    /// OfType drops types without such a property as well as values of another type. Ordinal
    /// sorting makes the order independent of reflection and culture.
    /// </summary>
    public static IReadOnlyList<EnemyKind> All { get; } =
    [
        .. typeof(EnemyKinds).Assembly.GetTypes()
            .Select(type => type.GetProperty("Kind", BindingFlags.Public | BindingFlags.Static)?.GetValue(null))
            .OfType<EnemyKind>()
            .OrderBy(kind => kind.Id, StringComparer.Ordinal),
    ];

    public static string Names => string.Join(", ", All.Select(kind => kind.Id));

    public static EnemyKind? Find(string id) => All.FirstOrDefault(kind => kind.Id == id);

    /// <summary>Puts the templates, and for each stage the list of those it needs, where the battle looks for them.</summary>
    public static void DefineAssets()
    {
        foreach (var kind in All) Assets.Define(kind.Address, () => new Template(kind.Id, kind.Create));
        // Stages count from 1 without gaps, as the first missing number ends the loop.
        for (var number = 1; StageFiles.Exists(number); number++)
        {
            // The factory needs its own copy: a for loop has one variable, which would hold the
            // last number by the time the factory runs.
            var stage = number;
            Assets.Define(EnemyAddressableRuntime.GetManifestAddress(stage - 1), () =>
            {
                var file = StageFiles.Find(stage) ?? throw new InvalidDataException($"assets/{StageFiles.PathOf(stage)} can't be used.");
                EnemyBalanceAsset.Check(file);
                if (WinMenu.IsFirst(stage) && DataManager.instance is { KnowsVictoryPay: false })
                    throw new InvalidDataException("Nobody knows what a first victory pays.");
                return ManifestOf(file);
            });
        }
    }

    /// <summary>
    /// Two ids of the same kind get an entry each with the same address. Each enemy must name a
    /// known kind.
    /// </summary>
    internal static EnemyAddressableStageManifest ManifestOf(Stage stage) => new()
    {
        playerFacingStage = stage.number,
        entries = [.. stage.enemies.DistinctBy(e => e.id)
            .Select(e => new EnemyAddressableStageManifest.Entry { id = e.id, prefab = Find(e.enemy)!.Address })],
    };
}
