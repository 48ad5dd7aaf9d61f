namespace Dunmere;

/// <summary>Something that the player did, and how much of it.</summary>
public readonly record struct QuestEvent(string eventKey, int amount);

/// <summary>The way by which the game tells the quests what happened. What is raised while nobody listens is lost.</summary>
public static class QuestEventBus
{
    /// <summary>
    /// All events that the game raises. A quest that waits for another one would never end. Those that name coins or crystals count
    /// these, all others how often it happened.
    /// </summary>
    public static readonly IReadOnlySet<string> Keys = new HashSet<string>(StringComparer.Ordinal)
    {
        "fight_battle", "fight_kill_enemy", "fight_kill_elite_enemy", "fight_kill_boss", "fight_use_crit", "fight_use_arrows",
        "fight_use_freeze", "fight_use_invincible", "fight_use_active_skill_in_battle", "fight_use_revive",
        "collect_item", "collect_coins", "collect_crystals", "collect_open_lootbox", "spend_coins", "spend_crystals",
        "booster_use_any", "booster_use_atk", "booster_use_hp", "booster_use_xp", "level_up_hp", "level_up_atk", "level_up_def",
        "magic_create_potion", "magic_generate_4_potions", "magic_spoil_item", "skill_spend_points", "skill_unlock_new",
        "forge_roll", "forge_roll_spend_coins", "forge_roll_spend_crystals", "forge_roll_free", "forge_equip",
        "cosmetic_unlock_any", "cosmetic_unlock_hair", "cosmetic_unlock_helmet", "cosmetic_unlock_glasses", "cosmetic_unlock_cloak",
        "cosmetic_unlock_beard", "cosmetic_collect_duplicate", "cosmetic_equip", "cosmetic_spend_coins", "cosmetic_spend_crystal",
        "ads_watch_rewarded", "ads_watch_rewarded_speedup", "prestige_buy_perk", "prestige_rebirth",
        "go_transition", "go_transition_play_battle", "go_transition_open_glamour", "go_transition_open_skills_tab",
        "go_transition_open_loot_tab", "go_transition_open_magic_tab", "go_transition_open_gambler_menu",
        "go_transition_open_daily_reward", "go_transition_open_crystal_shop", "go_transition_open_coins_shop",
        "go_transition_open_quests_menu", "go_transition_open_prestige_menu",
    };

    public static event Action<QuestEvent>? OnEvent;

    public static void Raise(string? eventKey, int amount)
    {
        if (!string.IsNullOrEmpty(eventKey)) OnEvent?.Invoke(new QuestEvent(eventKey, amount));
    }

    public static string BuildDebugSummary() => "";

    public static void ResetStatics() => OnEvent = null;
}
