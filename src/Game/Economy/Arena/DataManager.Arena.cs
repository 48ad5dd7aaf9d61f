/*
 * Answers what the arena allows, pays and demands. Each getter asks GetRemoteArenaConfig anew and
 * falls back to a constant, or to 1 for enemies, when that gives null. Cycle and enemy values also
 * look for an override of the current arena, through CycleValue and EnemyValue.
 * TryNormalizeArenaConfig is handed to the RemoteDocument and defines which documents are valid.
 */
namespace Dunmere;

/// <summary>The arena's limits, rewards and enemies, from its remote document or the constants here.</summary>
public sealed partial class DataManager
{
    /// <summary>
    /// The constants serve only when there is no document at all. A document that leaves a field
    /// out gets the initial value of the config class, which can differ: its cycle.count starts at
    /// 0, not 5.
    /// </summary>
    public const float DefaultArenaCoinsRewardMultiplier = 1.5f;
    public const float DefaultArenaXpMultiplier = 0.3f;
    public const int DefaultArenaPlayCountLimit = 5;
    public const int DefaultArenaCooldownHours = 6;
    public const float DefaultArenaCycleHealthStartMultiplier = 0.45f;
    public const float DefaultArenaCycleDamageStartMultiplier = 0.35f;
    public const float DefaultArenaCycleHealthGrowthPerTier = 0.08f;
    public const float DefaultArenaCycleDamageGrowthPerTier = 0.02f;

    private readonly RemoteDocument<ArenaRemoteConfig> _arenaConfig = new("arena_config_json", TryNormalizeArenaConfig);

    public ArenaRemoteConfig? GetRemoteArenaConfig() => _arenaConfig.Read(DunmereRemoteTuning.instance?.arena_config_json);

    /// <summary>
    /// A count of 0 in the document is a real limit of 0 and does not bring back the default.
    /// </summary>
    public int GetArenaPlayCountLimit() =>
        GetRemoteArenaConfig() is { } config ? Math.Max(config.cycle.count, 0) : DefaultArenaPlayCountLimit;

    /// <summary>
    /// The document counts in hours and the result in minutes: the default of 6 gives 360.
    /// </summary>
    public int GetArenaCooldownMinutes() =>
        (GetRemoteArenaConfig() is { } config ? Math.Max(config.cycle.cooldown_hours, 0) : DefaultArenaCooldownHours) * 60;

    public float GetArenaCoinsRewardMultiplier() =>
        Math.Max(GetRemoteArenaConfig()?.reward.coins_multiplier ?? DefaultArenaCoinsRewardMultiplier, 0);

    public float GetArenaXpMultiplier() => Math.Max(GetRemoteArenaConfig()?.reward.xp_multiplier ?? DefaultArenaXpMultiplier, 0);

    /// <summary>
    /// This and the next three getters differ only in the pair of fields they hand to CycleValue.
    /// Both selectors must name the same quantity, which the compiler can't check.
    /// </summary>
    public float GetArenaCycleHealthStartMultiplier() =>
        CycleValue(static o => o.cycle_health_start_multiplier, static c => c.health_start_multiplier,
            DefaultArenaCycleHealthStartMultiplier);

    public float GetArenaCycleDamageStartMultiplier() =>
        CycleValue(static o => o.cycle_damage_start_multiplier, static c => c.damage_start_multiplier,
            DefaultArenaCycleDamageStartMultiplier);

    public float GetArenaCycleHealthGrowthPerTier() =>
        CycleValue(static o => o.cycle_health_growth_per_tier, static c => c.health_growth_per_tier, DefaultArenaCycleHealthGrowthPerTier);

    public float GetArenaCycleDamageGrowthPerTier() =>
        CycleValue(static o => o.cycle_damage_growth_per_tier, static c => c.damage_growth_per_tier, DefaultArenaCycleDamageGrowthPerTier);

    /// <summary>
    /// The health getters share all_health_multiplier and the damage getters all_damage_multiplier,
    /// so one override field moves run and ravo enemies together.
    /// </summary>
    public float GetArenaRunEnemyHealthMultiplier() =>
        EnemyValue(static o => o.all_health_multiplier, static o => o.run_health_multiplier, static e => e.run_health_multiplier);

    public float GetArenaRunEnemyDamageMultiplier() =>
        EnemyValue(static o => o.all_damage_multiplier, static o => o.run_damage_multiplier, static e => e.run_damage_multiplier);

    public float GetArenaRavoEnemyHealthMultiplier() =>
        EnemyValue(static o => o.all_health_multiplier, static o => o.ravo_health_multiplier, static e => e.ravo_health_multiplier);

    public float GetArenaRavoEnemyDamageMultiplier() =>
        EnemyValue(static o => o.all_damage_multiplier, static o => o.ravo_damage_multiplier, static e => e.ravo_damage_multiplier);

    /// <summary>
    /// Arena numbers below 1 count as arena 1. If several overrides carry the same number, the
    /// first one wins.
    /// </summary>
    public static ArenaOverrideRemoteConfig? GetArenaOverrideForCurrentArena(ArenaRemoteConfig? config)
    {
        var number = Math.Max(Logic.ArenaNumber, 1);
        return config is null ? null : Array.Find(config.arena_overrides, arena => arena?.arena_number == number);
    }

    /// <summary>Raises negative values to 0. Numbers without an end and senseless overrides make the whole document invalid.</summary>
    public static bool TryNormalizeArenaConfig(ArenaRemoteConfig? config, out string error)
    {
        error = "";
        if (config is null) return Fail("config is null", out error);
        // Fills in missing sections in the config itself, so that the getters can read them
        // without null checks.
        var (reward, cycle, enemies) = (config.reward ??= new(), config.cycle ??= new(), config.enemies ??= new());
        config.arena_overrides ??= [];
        // Has to precede the raising to 0 below: Math.Max passes NaN and positive infinity on, and
        // would turn negative infinity into a harmless-looking 0.
        if (!float.IsFinite(reward.coins_multiplier)) return Fail("reward.coins_multiplier is invalid", out error);
        if (!float.IsFinite(reward.xp_multiplier)) return Fail("reward.xp_multiplier is invalid", out error);
        if (!AllFinite(cycle.health_start_multiplier, cycle.damage_start_multiplier, cycle.health_growth_per_tier,
            cycle.damage_growth_per_tier))
            return Fail("cycle multipliers are invalid", out error);
        if (!AllFinite(enemies.run_health_multiplier, enemies.run_damage_multiplier, enemies.ravo_health_multiplier,
            enemies.ravo_damage_multiplier))
            return Fail("enemy multipliers are invalid", out error);

        // Works on the fields by reference, so the caller's config is changed. A coins_multiplier
        // of -2 becomes 0 and the document stays valid.
        AtLeastZero(ref reward.coins_multiplier);
        AtLeastZero(ref reward.xp_multiplier);
        cycle.count = Math.Max(cycle.count, 0);
        cycle.cooldown_hours = Math.Max(cycle.cooldown_hours, 0);
        AtLeastZero(ref cycle.health_start_multiplier);
        AtLeastZero(ref cycle.damage_start_multiplier);
        AtLeastZero(ref cycle.health_growth_per_tier);
        AtLeastZero(ref cycle.damage_growth_per_tier);
        AtLeastZero(ref enemies.run_health_multiplier);
        AtLeastZero(ref enemies.run_damage_multiplier);
        AtLeastZero(ref enemies.ravo_health_multiplier);
        AtLeastZero(ref enemies.ravo_damage_multiplier);

        // Overrides are rejected and not raised to 0, because -1 has a meaning here: raising it
        // would turn "use the common value" into "multiply by nothing".
        for (var i = 0; i < config.arena_overrides.Length; i++)
        {
            if (config.arena_overrides[i] is not { } arena) continue;
            if (arena.arena_number <= 0) return Fail($"arena_overrides[{i}].arena_number must be > 0", out error);
            ReadOnlySpan<float> multipliers =
            [
                arena.cycle_health_start_multiplier, arena.cycle_damage_start_multiplier, arena.cycle_health_growth_per_tier,
                arena.cycle_damage_growth_per_tier, arena.all_health_multiplier, arena.all_damage_multiplier,
                arena.run_health_multiplier, arena.run_damage_multiplier, arena.ravo_health_multiplier, arena.ravo_damage_multiplier,
            ];
            // Lets exactly -1 and anything from 0 up pass; -0.5 fails, and with it the whole
            // document.
            foreach (var multiplier in multipliers)
                if (multiplier is < 0 and not -1) return Fail($"arena_overrides[{i}] has invalid negative multiplier", out error);
        }
        return true;

        static void AtLeastZero(ref float value) => value = Math.Max(value, 0);
        static bool AllFinite(params ReadOnlySpan<float> values)
        {
            foreach (var value in values)
                if (!float.IsFinite(value)) return false;
            return true;
        }
    }

    /// <summary>
    /// Sets the reason and returns false, so that a check can leave the method in a single
    /// statement.
    /// </summary>
    private static bool Fail(string reason, out string error)
    {
        error = reason;
        return false;
    }

    /// <summary>
    /// The arena's own value replaces the common one if it is 0 or more. With 0.45 in the section,
    /// an override of -1 gives 0.45, one of 0.6 gives 0.6 and one of 0 gives 0.
    /// </summary>
    private float CycleValue(Func<ArenaOverrideRemoteConfig, float> ofArena, Func<ArenaCycleRemoteConfig, float> ofSection, float fallback)
    {
        if (GetRemoteArenaConfig() is not { } config) return fallback;
        return GetArenaOverrideForCurrentArena(config) is { } arena && ofArena(arena) is >= 0 and var own
            ? own
            : Math.Max(ofSection(config.cycle), 0);
    }

    /// <summary>
    /// Multiplies two factors: the override's value for all enemies, or 1 if it is negative or
    /// absent, and the value for this kind, from the override or else from the section. With all at
    /// 2, kind at -1 and section at 1.5 the result is 3; with kind at 0.5 it is 1, as the section
    /// no longer counts.
    /// </summary>
    private float EnemyValue(Func<ArenaOverrideRemoteConfig, float> ofAll, Func<ArenaOverrideRemoteConfig, float> ofArena,
        Func<ArenaEnemiesRemoteConfig, float> ofSection)
    {
        if (GetRemoteArenaConfig() is not { } config) return 1;
        var arena = GetArenaOverrideForCurrentArena(config);
        var all = arena is not null && ofAll(arena) >= 0 ? ofAll(arena) : 1;
        return all * (arena is not null && ofArena(arena) >= 0 ? ofArena(arena) : Math.Max(ofSection(config.enemies), 0));
    }
}
