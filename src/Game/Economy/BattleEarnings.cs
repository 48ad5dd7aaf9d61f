namespace Dunmere;

/// <summary>What a battle that is over has earned. It is stored until the hub has laid it out: the game may end on the way there.</summary>
public sealed class BattleEarnings
{
    internal const string Entry = "BattleEarnings";

    public int loot;
    public int greedCoins;

    /// <summary>Fought with the experience rune, perhaps with its last charge: the coins are more.</summary>
    public bool isXpBoosted;

    /// <summary>He has fought at least so many battles. A defeat that can still be undone isn't counted elsewhere yet.</summary>
    public int step;

    internal static bool AreWaiting => SlotPrefs.Has(Entry);

    internal static void Keep(int step) => SlotPrefs.SetString(Entry, Json.Write(new BattleEarnings
    {
        loot = DataManager.RuntimeLootBuffer,
        greedCoins = DataManager.RuntimeGreedCoins,
        isXpBoosted = DataManager.RuntimeXpBoostActive,
        step = step,
    }));

    /// <summary>Who burns may die when the battle is over already.</summary>
    internal static void AddLateKill()
    {
        if (Read() is { } earned) Keep(earned.step);
    }

    /// <summary>The hub was never back after the last battle: it opens now as it would have then.</summary>
    internal static void Recall()
    {
        if (Read() is not { } earned) return;
        (DataManager.RuntimeLootBuffer, DataManager.RuntimeGreedCoins) = (earned.loot, earned.greedCoins);
        DataManager.RuntimeXpBoostActive = earned.isXpBoosted;
        Logic.Step = Math.Max(Logic.Step, earned.step);
    }

    /// <summary>They are laid out, or the hero fights on.</summary>
    internal static void Forget() => SlotPrefs.Delete(Entry);

    /// <summary>Another one has taken the place of the hero of that slot.</summary>
    internal static void ForgetHero(string slot) => Prefs.Delete(slot + Entry);

    private static BattleEarnings? Read() =>
        Json.TryRead<BattleEarnings>(SlotPrefs.GetString(Entry), "What the last battle has earned");
}
