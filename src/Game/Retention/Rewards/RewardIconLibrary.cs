/*
 * Finds the picture for a reward id, with a default for ids that have none. Authored reads the
 * library from its settings file and passes its ids to PictureNames.Check, together with those
 * that the quests and daily rewards use.
 */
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
        NamesIn(QuestCatalog.File, QuestCatalog.Authored()?.Rewards)
            .Concat(NamesIn(DailyRewardTrack.File, DailyRewardTrack.Authored()?.Rewards))));

    /// <summary>
    /// Entries without a picture are passed over, so a later one with the same id can still match.
    /// The result is null if the default is needed and not set.
    /// </summary>
    public Sprite? GetRewardIcon(RewardEntry? reward) => string.IsNullOrEmpty(reward?.rewardId)
        ? defaultRewardIcon
        : rewardIcons.Find(entry => entry?.icon is not null && entry.rewardId == reward.rewardId)?.icon ?? defaultRewardIcon;

    private static IEnumerable<(string, string)> NamesIn(string file, IEnumerable<RewardEntry?>? rewards) =>
        (rewards ?? []).Select(reward => ($"assets/{file}: A rewardId", reward!.rewardId));
}
