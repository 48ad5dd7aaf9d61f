/*
 * Holds the arena's tuning as plain fields, which DataManager normalizes in place and then reads.
 * Three sections give values common to all arenas, and arena_overrides replaces or scales some of
 * them for one arena number.
 */
namespace Dunmere;

/// <summary>The arena: what it pays, how often it opens, how strong its enemies are, and what single arenas do differently.</summary>
public sealed class ArenaRemoteConfig
{
    public ArenaRewardRemoteConfig reward = new();
    public ArenaCycleRemoteConfig cycle = new();
    public ArenaEnemiesRemoteConfig enemies = new();
    /// <summary>
    /// Null entries are allowed and skipped.
    /// </summary>
    public ArenaOverrideRemoteConfig?[] arena_overrides = [];
}

/// <summary>
/// These initial values apply when a document exists but leaves them alone. With no document
/// DataManager uses its own constants, and there coins count 1.5 and not 1.
/// </summary>
public sealed class ArenaRewardRemoteConfig
{
    public float coins_multiplier = 1;
    public float xp_multiplier = 0.3f;
}

public sealed class ArenaCycleRemoteConfig
{
    public int count;
    public int cooldown_hours;
    public float health_start_multiplier = 0.45f;
    public float damage_start_multiplier = 0.35f;
    public float health_growth_per_tier = 0.08f;
    public float damage_growth_per_tier = 0.02f;
}

public sealed class ArenaEnemiesRemoteConfig
{
    public float run_health_multiplier = 1;
    public float run_damage_multiplier = 1;
    public float ravo_health_multiplier = 1;
    public float ravo_damage_multiplier = 1;
}

/// <summary>The values of one arena; -1 leaves the common value alone.</summary>
public sealed class ArenaOverrideRemoteConfig
{
    /// <summary>
    /// Must be above 0; left at 0, it makes the whole document invalid.
    /// </summary>
    public int arena_number;
    /// <summary>
    /// Multiplies the run and ravo values instead of replacing them.
    /// </summary>
    public float all_health_multiplier = -1;
    public float all_damage_multiplier = -1;
    public float cycle_health_start_multiplier = -1;
    public float cycle_damage_start_multiplier = -1;
    public float cycle_health_growth_per_tier = -1;
    public float cycle_damage_growth_per_tier = -1;
    public float run_health_multiplier = -1;
    public float run_damage_multiplier = -1;
    public float ravo_health_multiplier = -1;
    public float ravo_damage_multiplier = -1;
}
