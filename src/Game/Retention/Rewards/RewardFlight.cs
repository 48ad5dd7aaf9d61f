namespace Dunmere;

/// <summary>Lets claimed rewards fly from their place on a screen to the hub's counters.</summary>
internal static class RewardFlight
{
    private static readonly LootFx.Kind Experience = new("xp", 6, "ExperienceBar");

    public static void Start(IEnumerable<RewardEntry?> rewards, Widget from)
    {
        foreach (var reward in rewards.OfType<RewardEntry>())
            LootFx.Burst(reward.rewardType switch
            {
                RewardType.SoftCurrency => LootFx.Coins,
                RewardType.HardCurrency => LootFx.Crystals,
                RewardType.Exp => Experience,
                _ => LootFx.Loot,
            }, from);
    }
}
