namespace Dunmere;

public sealed class RewardIconEntry
{
    public string rewardId = "";
    public Sprite? icon;
}

/// <summary>The pictures of rewards, by their ids.</summary>
public sealed class RewardIconLibrary
{
    public Sprite? defaultRewardIcon;
    public List<RewardIconEntry> rewardIcons = [];

    public static RewardIconLibrary Authored() => AssetFiles.ReadOrDefault<RewardIconLibrary>("settings/reward_icons.json");

    public Sprite? GetRewardIcon(RewardEntry? reward) => string.IsNullOrEmpty(reward?.rewardId)
        ? defaultRewardIcon
        : rewardIcons.Find(entry => entry?.icon is not null && entry.rewardId == reward.rewardId)?.icon ?? defaultRewardIcon;
}
