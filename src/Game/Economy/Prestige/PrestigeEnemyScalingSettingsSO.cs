using System.Text;

namespace Dunmere;

/// <summary>How rebirths change the enemies of each stage: their damage, and the experience they give.</summary>
public sealed class PrestigeEnemyScalingSettingsSO
{
    public List<PrestigeRule> prestigeRules = [];

    // For whoever fills the table; the game never reads them.
    public int generatorMinPrestige = 1;
    public int generatorMaxPrestige = 25;
    public int generatorBaseStageCount = 8;
    public int generatorMaxStageCount = 14;
    public int generatorBasePerRebirth = 5;
    public int generatorBaseCap = 70;
    public int generatorFalloffPerStage = 4;
    public int generatorMinBonus = 5;
    public float generatorDamageScale = 1;
    public float generatorXpScale = 1;

    public void ResolveMultipliers(int prestigeLevel, int stage, out float damageMultiplier, out float xpMultiplier) =>
        TryResolve(prestigeLevel, stage, out damageMultiplier, out xpMultiplier, out _, out _);

    /// <summary>The entry of the highest rule and stage that the player has reached; factors of 1 without one.</summary>
    public bool TryResolve(int prestigeLevel, int stage, out float damageMultiplier, out float xpMultiplier,
        out int matchedPrestige, out int matchedStage)
    {
        (damageMultiplier, xpMultiplier, matchedPrestige, matchedStage) = (1, 1, 0, 0);
        var rule = Highest(prestigeRules, rule => rule.prestigeLevel, prestigeLevel);
        if (rule is null || Highest(rule.levels, level => level.level, Math.Max(stage, 1)) is not { } level) return false;
        damageMultiplier = Math.Max(1 + level.enemyDamagePercent / 100, 0);
        xpMultiplier = Math.Max(1 + level.enemyXpPercent / 100, 0);
        (matchedPrestige, matchedStage) = (rule.prestigeLevel, level.level);
        return true;
    }

    /// <summary>This table in the form of the remote document.</summary>
    public RemoteConfig BuildRemoteConfig() => new()
    {
        max = DunmereRemoteTuning.instance?.PrestigeEnemyScalingMaxRebirthLevel ?? -1,
        rules = [.. prestigeRules.Where(rule => rule is { prestigeLevel: > 0 }).Select(rule => new RemotePrestigeRule
        {
            p = rule.prestigeLevel,
            l = [.. rule.levels.Where(level => level is { level: > 0 }).Select(level => new RemoteLevelRule
            {
                s = level.level,
                v = Math.Max(Math.Abs(level.enemyDamagePercent), Math.Abs(level.enemyXpPercent)),
            })],
        })],
    };

    public string BuildRemoteJson(bool prettyPrint)
    {
        var config = BuildRemoteConfig();
        var text = new StringBuilder("{");
        Line(2).Append(CultureInfo.InvariantCulture, $"\"max\": {config.max},");
        Line(2).Append("\"rules\": [");
        for (var i = 0; i < config.rules.Count; i++)
        {
            var rule = config.rules[i];
            Line(4).Append('{');
            Line(6).Append(CultureInfo.InvariantCulture, $"\"p\": {rule.p},");
            Line(6).Append("\"l\": [");
            for (var j = 0; j < rule.l.Count; j++)
                Line(8).Append(CultureInfo.InvariantCulture, $"{{ \"s\": {rule.l[j].s}, \"v\": {FormatCompactFloat(rule.l[j].v)} }}")
                    .Append(j < rule.l.Count - 1 ? "," : "");
            Line(6).Append(']');
            Line(4).Append('}').Append(i < config.rules.Count - 1 ? "," : "");
        }
        Line(2).Append(']');
        Line(0).Append('}');
        return text.ToString();

        StringBuilder Line(int indent) => prettyPrint ? text.Append('\n').Append(' ', indent) : text;
    }

    public void CopyRemoteJsonToClipboard() =>
        Log.Info("[PrestigeEnemyScaling] Remote JSON copied to clipboard:\n" + (Clipboard.Text = BuildRemoteJson(prettyPrint: true)));

    /// <summary>At most three decimals.</summary>
    public static string FormatCompactFloat(float value) => Math.Round((double)value, 3).ToString("0.###", CultureInfo.InvariantCulture);

    /// <summary>The entry with the greatest start that is above 0 and not beyond the limit; of equal ones the first.</summary>
    internal static T? Highest<T>(List<T> entries, Func<T, int> startOf, int limit) where T : class
    {
        T? found = null;
        foreach (var entry in entries)
            if (entry is not null && startOf(entry) <= limit && startOf(entry) > (found is null ? 0 : startOf(found))) found = entry;
        return found;
    }

    public sealed class PrestigeRule
    {
        public int prestigeLevel = 1;
        public List<LevelRule> levels = [];
    }

    public sealed class LevelRule
    {
        public int level = 1;
        public float enemyDamagePercent;
        public float enemyXpPercent;
    }

    /// <summary>The same table as a remote document; one percentage both lowers the damage and raises the experience.</summary>
    public sealed class RemoteConfig
    {
        /// <summary>The rebirth from which on nothing changes any more, -1 for none.</summary>
        public int max = -1;

        public List<RemotePrestigeRule> rules = [];
    }

    public sealed class RemotePrestigeRule
    {
        public int p = 1;
        public List<RemoteLevelRule> l = [];
    }

    public sealed class RemoteLevelRule
    {
        public int s = 1;
        public float v;
        public float hp;
    }
}
