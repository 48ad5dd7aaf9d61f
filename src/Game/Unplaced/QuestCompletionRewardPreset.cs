/*
 * Holds a list of rewards whose entries may be null, so readers must check each.
 */
namespace Dunmere;

public sealed class QuestCompletionRewardPreset
{
    public List<RewardEntry?> rewards = [];
}
