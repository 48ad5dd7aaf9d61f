namespace Dunmere;

/// <summary>The terms on which a designer's tool composes sets, and what it made of them. The game does not read it.</summary>
public sealed class QuestSetGenerationSettings
{
    public QuestType questType;
    public int setCount = 28, questsPerSet = 5, baseDifficultyBudget = 12, difficultyBudgetStep, seed = 12345;
    public int maxSubgroup0 = 99, maxSubgroup1 = 99, maxSubgroup2 = 99;
    public List<QuestCompletionRewardPreset> defaultCompletionRewardPool = [];
    public List<QuestSetGenerationEntry> sets = [];
}
