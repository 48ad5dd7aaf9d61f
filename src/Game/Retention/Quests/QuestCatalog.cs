/*
 * Turns the authored quest file into the set pools that the quest manager draws from, and refuses
 * mistakes in it. Authored reads the file and has Check go through it; PoolOf then replaces the
 * ids in each set by the quests themselves, through Find. PoolOf relies on Check for this, since
 * an id without a quest would leave a null in the set.
 */
namespace Dunmere;

/// <summary>All quests and the sets that they form, as they are written in assets/settings.</summary>
public sealed class QuestCatalog
{
    public const string File = "settings/quests.json";

    public List<Quest> quests = [];
    public List<QuestSetGenerationEntry> dailySets = [], weeklySets = [];

    public static QuestCatalog? Authored() => AssetFiles.ReadOrNone<QuestCatalog>(File, static catalog => catalog.Check());

    public IEnumerable<RewardEntry?> Rewards =>
        quests.SelectMany(quest => quest.rewards).Concat(dailySets.Concat(weeklySets).SelectMany(set => set.completionRewards));

    public QuestSetPool PoolOf(QuestType type) => new()
    {
        sets =
        [
            .. SetsOf(type).Select(set => new QuestSet
            {
                setId = set.setId,
                questType = type,
                quests = set.questIds.ConvertAll(Find),
                completionRewards = set.completionRewards,
            }),
        ],
    };

    /// <summary>
    /// Throws for what would leave a player with a quest or a set that he can never finish. A quest that never comes is merely told.
    /// </summary>
    public void Check()
    {
        foreach (var (i, quest) in quests.Index())
        {
            var field = $"quests[{i}]";
            // Find returns the first quest with an id, so a repeated one isn't itself: if
            // quests[0] and quests[3] share an id, the check fails at index 3. A null entry fails
            // too.
            if (string.IsNullOrEmpty(quest?.questId) || Find(quest.questId) != quest) throw Mistake(field, "needs a questId of its own");
            if (quest.goals.Count == 0 || quest.goals.Exists(static goal => string.IsNullOrEmpty(goal?.eventKey)))
                throw Mistake(field, "needs a goal, and an eventKey in each");
            foreach (var (k, goal) in quest.goals.Index())
                if (!QuestEventBus.Keys.Contains(goal!.eventKey))
                    throw Mistake($"{field}.goals[{k}].eventKey", $"is '{goal.eventKey}', which is no event of the game");
        }
        CheckSets(QuestType.Daily, nameof(dailySets));
        CheckSets(QuestType.Weekly, nameof(weeklySets));
        // CheckSets has refused null sets by now, so their ids can be read here.
        var drawn = dailySets.Concat(weeklySets).SelectMany(static set => set.questIds).ToHashSet();
        foreach (var (i, quest) in quests.Index())
            if (!drawn.Contains(quest.questId)) AssetFiles.Report(Mistake($"quests[{i}]", "is in no set, so it never comes").Message);
    }

    private void CheckSets(QuestType type, string list)
    {
        var ids = new HashSet<string>();
        foreach (var (i, set) in SetsOf(type).Index())
        {
            var field = $"{list}[{i}]";
            // Ids are compared within one list, so a daily and a weekly set may share one.
            if (string.IsNullOrEmpty(set?.setId) || !ids.Add(set.setId)) throw Mistake(field, "needs a setId of its own");
            // An unknown id gives null, which differs from any type, so it fails just like a quest
            // of the wrong type.
            foreach (var id in set.questIds)
                if (Find(id)?.questType != type) throw Mistake(field, $"names '{id}', which is no quest of the type {type}");
        }
    }

    private List<QuestSetGenerationEntry> SetsOf(QuestType type) => type == QuestType.Daily ? dailySets : weeklySets;

    private Quest? Find(string id) => quests.Find(quest => quest?.questId == id);

    private static InvalidDataException Mistake(string field, string mistake) => new($"assets/{File}: {field} {mistake}.");
}
