using System.Text;
using System.Text.Json;

namespace Dunmere;

// How strong enemies are: by enemy and spawn marker, and by stage.
public sealed partial class DunmereRemoteTuning
{
    private const int StagesWithFactors = 20;

#if DEBUG
    private const bool IsDebugBuild = true;
#else
    private const bool IsDebugBuild = false;
#endif

    private readonly Dictionary<string, EnemyStatOverrideData> _enemyStatOverrides = new(StringComparer.Ordinal);
    private readonly Dictionary<int, EnemyStatOverrideData> _enemyLevelStatOverrides = [];

    public void RebuildEnemyStatOverrides() => Rebuild(
        nameof(enemy_stat_overrides), enemy_stat_overrides, _enemyStatOverrides,
        static text => Json.Read<EnemyStatOverrideCollection>(text)?.entries?
            .Where(e => !string.IsNullOrWhiteSpace(e?.k)).Select(e => (e!.k!.Trim(), e.ToData())),
        static key => $"enemy_stat_override key={key}");

    public void RebuildEnemyLevelStatOverrides() => Rebuild(
        nameof(enemy_level_stat_overrides), enemy_level_stat_overrides, _enemyLevelStatOverrides,
        static text => Json.Read<EnemyLevelStatOverrideCollection>(text)?.entries?
            .Where(e => e is not null).Select(e => (e!.StageIndex, e.ToData())),
        static index => $"enemy_level_stat_override stage={index} level={index + 1}");

    private void Rebuild<TKey>(
        string name, string text, Dictionary<TKey, EnemyStatOverrideData> map,
        Func<string, IEnumerable<(TKey Key, EnemyStatOverrideData Data)>?> read, Func<TKey, string> describe) where TKey : notnull
    {
        map.Clear();
        if (string.IsNullOrWhiteSpace(text)) return;
        try
        {
            if (read(text) is not { } entries)
            {
                if (isVerbose) Log.Warning($"[DunmereRemoteTuning] {name} parsed empty.");
                return;
            }
            foreach (var (key, data) in entries) map[key] = data;
        }
        catch (JsonException error)
        {
            Log.Warning($"[DunmereRemoteTuning] Failed to parse {name}: {error.Message}");
            return;
        }
        if (!isVerbose && !IsDebugBuild) return;
        Log.Info($"[DunmereRemoteTuning] {name} loaded: {map.Count}");
        foreach (var (key, data) in map)
            Log.Info(string.Create(CultureInfo.InvariantCulture,
                $"[DunmereRemoteTuning] {describe(key)} hp_mul={data.healthMultiplier:0.###} atk_mul={data.attackMultiplier:0.###}"));
    }

    /// <summary>The product of the enemy's and its spawn marker's factors; false when neither has any.</summary>
    public bool TryGetEnemyStatOverride(string? enemyId, string? markerId, out EnemyStatOverrideData data)
    {
        data = EnemyStatOverrideData.Default;
        var found = Merge("e:", enemyId, ref data);
        return Merge("m:", markerId, ref data) || found;
    }

    private bool Merge(string kind, string? id, ref EnemyStatOverrideData data)
    {
        if (string.IsNullOrEmpty(id)) return false;
        if (!TryGetEnemyStatOverrideByKey(kind + id, out var own) && !TryGetEnemyStatOverrideByKey(id, out own)) return false;
        data = data.Merge(own);
        return true;
    }

    public bool TryGetEnemyStatOverrideByKey(string? key, out EnemyStatOverrideData data)
    {
        if (!string.IsNullOrEmpty(key) && _enemyStatOverrides.TryGetValue(key, out data)) return true;
        data = EnemyStatOverrideData.Default;
        return false;
    }

    /// <summary>The factors of a stage, counted from 0.</summary>
    public EnemyStatOverrideData GetEnemyLevelStatScales(int stageIndex) =>
        _enemyLevelStatOverrides.TryGetValue(stageIndex, out var data)
            ? data
            : new(Math.Max(0, GetLegacyHpLevelMultiplier(stageIndex)), Math.Max(0, GetLegacyAtkLevelMultiplier(stageIndex)));

    public float GetLegacyHpLevelMultiplier(int stageIndex) => LevelFactor("HP_Level_", stageIndex);
    public float GetLegacyAtkLevelMultiplier(int stageIndex) => LevelFactor("ATK_Level_", stageIndex);

    private float LevelFactor(string prefix, int stageIndex) =>
        GetType().GetField($"{prefix}{stageIndex + 1}")?.GetValue(this) as float? ?? 1;

    /// <summary>Turns the stage factors of this object into an override document, as a start for a remote one.</summary>
    public void GenerateEnemyLevelScalesJsonFromLegacyFields()
    {
        var text = new StringBuilder().AppendLine("{").AppendLine("  \"entries\": [");
        for (var i = 0; i < StagesWithFactors; i++)
            text.AppendLine($$"""    { "level": {{i + 1}}, "h": {{FormatCompactFloat(GetLegacyHpLevelMultiplier(i))}}, "a": {{FormatCompactFloat(GetLegacyAtkLevelMultiplier(i))}} }{{(i < StagesWithFactors - 1 ? "," : "")}}""");
        enemy_level_stat_overrides = text.AppendLine("  ]").Append('}').ToString();
        RebuildEnemyLevelStatOverrides();
        Log.Info("[DunmereRemoteTuning] Generated enemy_level_stat_overrides JSON from legacy ATK_Level_* / HP_Level_* values.");
    }

    public static string FormatCompactFloat(float value) =>
        MathF.Round(value, 3, MidpointRounding.AwayFromZero).ToString("0.###", CultureInfo.InvariantCulture);
}
