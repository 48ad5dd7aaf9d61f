namespace Dunmere;

public enum SkillPointKillRewardType { SkillPoint, Coins, Crystals }

/// <summary>How many kills a skill point takes, and what is paid once every skill is active.</summary>
public sealed class SkillPointKillSettings
{
    public bool enabled = true;

    /// <summary>Kills for the first, the second and each further reward; the last number holds for all that follow.</summary>
    public List<int> killsPerPoint = [];

    public List<OverflowRewardEntry> overflowRewards = [];

    public enum OverflowRewardType { Coins, Crystals }

    public sealed class OverflowRewardEntry
    {
        public OverflowRewardType type;
        public int amount = 100;
    }

    /// <summary>The same as the remote document "skill_point_kill_config_json".</summary>
    public sealed class RemoteConfig
    {
        public bool enabled = true;
        public List<int> kills_per_point = [];
        public List<RemoteOverflowRewardEntry> overflow_rewards = [];

        /// <summary>The kills that the reward with this number takes.</summary>
        public int GetRequiredKills(int index) =>
            !enabled ? 0 : kills_per_point.Count == 0 ? 1 : Math.Max(kills_per_point[Math.Clamp(index, 0, kills_per_point.Count - 1)], 1);

        /// <summary>The rewards take turns.</summary>
        public RemoteOverflowRewardEntry? GetOverflowReward(int index) =>
            overflow_rewards.Count == 0 ? null : overflow_rewards[Math.Max(index, 0) % overflow_rewards.Count];
    }

    public sealed class RemoteOverflowRewardEntry
    {
        /// <summary>"coins" or "crystals".</summary>
        public string type = "coins";

        public int amount = 100;
    }

    public RemoteConfig BuildRemoteConfig() => new()
    {
        enabled = enabled,
        kills_per_point = [.. killsPerPoint],
        overflow_rewards = [.. overflowRewards.Where(entry => entry is not null).Select(entry => new RemoteOverflowRewardEntry
        {
            type = entry.type == OverflowRewardType.Crystals ? "crystals" : "coins",
            amount = Math.Max(0, entry.amount),
        })],
    };

    public string BuildRemoteJson(bool prettyPrint) => Json.Write(BuildRemoteConfig(), prettyPrint);

    public void CopyRemoteJsonToClipboard() =>
        Log.Info("[SkillPointKillSettings] Remote JSON copied to clipboard:\n" + (Clipboard.Text = BuildRemoteJson(prettyPrint: true)));
}
