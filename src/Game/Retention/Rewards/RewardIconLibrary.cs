namespace Dunmere;

public sealed class RewardIconEntry
{
    public string rewardId = "";
    public Sprite? icon;
}

/// <summary>The pictures of rewards, by their ids.</summary>
public sealed class RewardIconLibrary
{
    private const string File = "settings/reward_icons.json";

    public Sprite? defaultRewardIcon;
    public List<RewardIconEntry> rewardIcons = [];

    public static RewardIconLibrary Authored() => AssetFiles.ReadOrDefault<RewardIconLibrary>(File, static library => PictureNames.Check(
        $"{File}: {nameof(rewardIcons)}", library.rewardIcons.Select(icon => icon.rewardId),
        (QuestCatalog.Authored()?.Rewards ?? []).Concat(DailyRewardTrack.Authored()?.Rewards ?? []).Select(reward => reward!.rewardId)));

    public Sprite? GetRewardIcon(RewardEntry? reward) => string.IsNullOrEmpty(reward?.rewardId)
        ? defaultRewardIcon
        : rewardIcons.Find(entry => entry?.icon is not null && entry.rewardId == reward.rewardId)?.icon ?? defaultRewardIcon;
}
