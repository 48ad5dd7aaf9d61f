/*
 * Turns the number of rebirths and the stage into two factors, one for enemy damage and one for
 * experience. The two getters first cap the rebirth level, then ask the resolver, which tries the
 * remote table and falls back to the settings asset. The remote text passes through the normalizer
 * when it is parsed, so lookups work on a table already cleaned. With no matching entry in either
 * table both factors stay 1.
 */
namespace Dunmere;

/// <summary>What rebirths change about enemies, from the remote document or the settings.</summary>
public sealed partial class DataManager
{
    private readonly RemoteDocument<PrestigeEnemyScalingSettingsSO.RemoteConfig> _prestigeScaling =
        new("prestige_enemy_scaling_json", TryNormalizePrestigeEnemyScalingConfig);

    public float GetPrestigeEnemyDamageMultiplier(int stage)
    {
        ResolvePrestigeEnemyScalingMultipliers(GetEffectivePrestigeEnemyScalingLevel(), stage, out var damage, out _, out _, out _, out _);
        return damage;
    }

    public float GetPrestigeEnemyXpMultiplier(int stage)
    {
        ResolvePrestigeEnemyScalingMultipliers(GetEffectivePrestigeEnemyScalingLevel(), stage, out _, out var xp, out _, out _, out _);
        return xp;
    }

    /// <summary>The prestige level up to the highest one that still counts.</summary>
    public int GetEffectivePrestigeEnemyScalingLevel()
    {
        // With 30 rebirths a cap of 25 gives 25, a cap of 0 switches the scaling off, and a
        // negative cap leaves 30. A remote max of -1 does not lift the cap by itself: the tuning
        // value is asked next.
        var level = Math.Max(Logic.PrestigeLevel, 0);
        var cap = GetRemotePrestigeEnemyScalingConfig() is { max: >= 0 } config
            ? config.max
            : DunmereRemoteTuning.instance?.PrestigeEnemyScalingMaxRebirthLevel ?? -1;
        return cap < 0 ? level : Math.Min(level, cap);
    }

    public void ResolvePrestigeEnemyScalingMultipliers(int effectivePrestige, int stage, out float damageMultiplier, out float xpMultiplier,
        out int matchedPrestige, out int matchedStage, out string source)
    {
        (damageMultiplier, xpMultiplier, matchedPrestige, matchedStage, source) = (1, 1, 0, 0, "none");
        // The source stays "none" here, which tells an unscaled level apart from a table without a
        // match.
        if (effectivePrestige <= 0) return;
        // A remote table that has no entry for this level and stage also falls through to the
        // asset. A failed attempt leaves its out values at 1 and 0, so nothing half-filled gets
        // out.
        if (TryResolveRemotePrestigeEnemyScaling(GetRemotePrestigeEnemyScalingConfig(), effectivePrestige, stage, out damageMultiplier,
            out xpMultiplier, out matchedPrestige, out matchedStage))
            source = "remote";
        else if (prestigeEnemyScalingSettings is null)
            source = "settings-null";
        else
            source = prestigeEnemyScalingSettings.TryResolve(effectivePrestige, stage, out damageMultiplier,
                out xpMultiplier, out matchedPrestige, out matchedStage)
                ? "asset"
                : "asset-empty";
    }

    public PrestigeEnemyScalingSettingsSO.RemoteConfig? GetRemotePrestigeEnemyScalingConfig() =>
        _prestigeScaling.Read(DunmereRemoteTuning.instance?.prestige_enemy_scaling_json);

    public static bool TryResolveRemotePrestigeEnemyScaling(PrestigeEnemyScalingSettingsSO.RemoteConfig? config,
        int effectivePrestige, int stage,
        out float damageMultiplier, out float xpMultiplier, out int matchedPrestige, out int matchedStage)
    {
        (damageMultiplier, xpMultiplier, matchedPrestige, matchedStage) = (1, 1, 0, 0);
        // Picks the highest rule first and then a level within it, without going back to a lower
        // rule. With rules at 1 and 5, level 7 uses rule 5 only; if its first stage is 4, stage 3
        // finds nothing.
        if (config is null || PrestigeEnemyScalingSettingsSO.Highest(config.rules, rule => rule.p, effectivePrestige) is not { } rule
            || PrestigeEnemyScalingSettingsSO.Highest(rule.l, level => level.s, Math.Max(stage, 1)) is not { } level) return false;
        // The one percentage works in both directions: 25 gives 0.75 damage and 1.25 experience.
        // From 100 upward the damage stays at 0 while the experience keeps growing.
        damageMultiplier = Math.Max(1 - level.v / 100, 0);
        xpMultiplier = Math.Max(1 + level.v / 100, 0);
        (matchedPrestige, matchedStage) = (rule.p, level.s);
        return true;
    }

    /// <summary>Drops what makes no sense and sorts the rest; invalid when nothing is left.</summary>
    public static bool TryNormalizePrestigeEnemyScalingConfig(PrestigeEnemyScalingSettingsSO.RemoteConfig? config, out string error)
    {
        error = "";
        if (config is null) return Fail("config is null", out error);
        config.max = Math.Max(config.max, -1);
        if (config.rules.Count == 0) return Fail("rules are empty", out error);
        foreach (var rule in config.rules)
        {
            // Null rules are only removed by the filter after the loop, so they must be skipped
            // here.
            if (rule is null) continue;
            rule.l = [.. rule.l.Where(level => level is { s: > 0 } && float.IsFinite(level.v)).OrderBy(level => level.s)];
            foreach (var level in rule.l)
            {
                // A negative percentage would raise the damage and lower the experience, so it
                // becomes 0.
                level.v = Math.Max(level.v, 0);
                if (!float.IsFinite(level.hp)) level.hp = 0;
            }
        }
        // Runs after the levels are filtered, so a rule that lost all its levels goes too. The
        // sort is stable: of two rules with the same p the earlier one stays first, and the lookup
        // takes it.
        config.rules = [.. config.rules.Where(rule => rule is { p: > 0, l.Count: > 0 }).OrderBy(rule => rule.p)];
        return config.rules.Count > 0 || Fail("no valid prestige rules", out error);
    }

    public void LogPrestigeEnemyScalingAtRunStart() { }
}
