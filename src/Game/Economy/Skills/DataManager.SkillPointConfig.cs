/*
 * Supplies the rules by which kills earn skill points. A usable remote document wins, even one
 * that turns the feature off; otherwise a configuration built from the local settings is used. On
 * parsing, the older way of switching off is applied first and the normalizer runs second, so a
 * document switched off that way may have an empty kill list.
 */
namespace Dunmere;

/// <summary>Whether and how kills earn skill points: the remote document, or else the game's own settings.</summary>
public sealed partial class DataManager
{
    public SkillPointKillSettings? skillPointKillSettings;

    private readonly RemoteDocument<SkillPointKillSettings.RemoteConfig> _skillPointKills =
        new("skill_point_kill_config_json", TryNormalizeSkillPointKillConfig, ApplyLegacySkillPointKillEnabledState);

    /// <summary>
    /// Built on first need and then kept, so later changes to the settings do not reach it.
    /// </summary>
    private SkillPointKillSettings.RemoteConfig? _localSkillPointKills;

    public SkillPointKillSettings.RemoteConfig? GetResolvedSkillPointKillConfig() =>
        _skillPointKills.Read(DunmereRemoteTuning.instance?.skill_point_kill_config_json)
        ?? (_localSkillPointKills ??= skillPointKillSettings?.BuildRemoteConfig());

    public static bool TryNormalizeSkillPointKillConfig(SkillPointKillSettings.RemoteConfig? config, out string error)
    {
        error = config is null ? "config is null"
            : config is { enabled: true, kills_per_point.Count: 0 } ? "kills_per_point is empty while enabled"
            : "";
        if (config is null || error.Length > 0) return false;
        config.kills_per_point = config.kills_per_point.ConvertAll(kills => Math.Max(kills, 1));
        // The predicate also rewrites each entry it keeps: " Crystals " becomes "crystals", a
        // blank type becomes "coins", and other types are removed.
        config.overflow_rewards.RemoveAll(reward => reward is null || !Normalize(reward));
        return true;

        static bool Normalize(SkillPointKillSettings.RemoteOverflowRewardEntry reward)
        {
            reward.type = string.IsNullOrWhiteSpace(reward.type) ? "coins" : reward.type.Trim().ToLowerInvariant();
            reward.amount = Math.Max(reward.amount, 0);
            return reward.type is "coins" or "crystals";
        }
    }

    /// <summary>Older documents turned kill rewards off by allowing no points.</summary>
    private static void ApplyLegacySkillPointKillEnabledState(SkillPointKillSettings.RemoteConfig config, string text)
    {
        // An explicit "enabled" field takes precedence; only without it does a max_skill_points of
        // 0 or less switch the rewards off.
        if (!JsonProbe.JsonObjectHasField(text, "enabled") && JsonProbe.TryReadJsonInt(text, "max_skill_points", out var most) && most <= 0)
            config.enabled = false;
    }
}
