using System.Text.Json.Nodes;

namespace Dunmere.Tests;

/// <summary>What the heroes have at one moment, on a device or in the cloud.</summary>
internal sealed class Purses
{
    private readonly List<PaidOrder> _orders;
    private readonly List<(string Hero, int Step, int Coins, int Crystals)> _earned = [];

    /// <summary>By hero, the number of the reward for kills that he is yet to be paid.</summary>
    private readonly Dictionary<string, int> _dueRewards = [];

    private Purses(IEnumerable<SaveState.SlotState?> heroes, string? orders)
    {
        _orders = Json.Read<PaidOrderList>(orders)?.orders ?? [];
        foreach (var (name, hero) in Logic.KnownProgressSlots.Zip(heroes))
        {
            var paid = _orders.FindAll(order => order.slot == name && !order.isDue);
            _earned.Add((name, hero!.GetInt("Step"),
                hero.GetInt("Coins") - paid.Sum(order => order.coins), hero.GetInt("Crystals") - paid.Sum(order => order.crystals)));
            if (hero.GetInt("SkillPointKillPending") == 1) _dueRewards[name] = hero.GetInt("SkillPointKillIndex");
        }
    }

    public static Purses Here =>
        new(Logic.KnownProgressSlots.Select(HeroHere), Prefs.GetString(PaidOrders.Entry));

    /// <param name="home">The folder in which the cloud's lies.</param>
    public static Purses InCloud(string home)
    {
        var folder = Directory.CreateDirectory(Path.Combine(home, "cloud"));
        var copy = folder.GetFiles("mysavedata.*.save").Select(file => JsonNode.Parse(File.ReadAllText(file.FullName))!)
            .MaxBy(copy => ((double)copy["playedSeconds"]!, (long)copy["savedTicks"]!));
        return CloudSaveSerializer.TryParse(Convert.FromBase64String((string?)copy?["data"] ?? ""), false, out var payload)
            ? new(SaveState.FromJson(payload.structuredData)!.slots, payload.extras.Find(entry => entry.key == PaidOrders.Entry)?.value)
            : new([new(), new(), new()], null);
    }

    /// <summary>
    /// None when each hero has the battles of the furthest of these copies, and what he had earned there, and all that was paid for is
    /// there once.
    /// </summary>
    public string? FindWrong(List<Purses> copies)
    {
        foreach (var hero in _earned)
        {
            var furthest = copies.Select(copy => copy.Of(hero.Hero)).GroupBy(other => other.Step)
                .MaxBy(same => same.Key)!;
            if (!furthest.Contains(hero) && !copies.Exists(copy => furthest.Contains(copy.Of(hero.Hero)) && IsPaidSince(hero, copy)))
                return $"{hero} should be {string.Join(" or ", furthest.Distinct())}.";
        }
        var receipts = _orders.Select(order => order.receipt).Where(receipt => receipt.Length > 0).ToList();
        return receipts.Count > receipts.Distinct().Count() ? "Something that was paid for is there twice."
            : copies.SelectMany(copy => copy._orders).Any(order => order.receipt.Length > 0 && !receipts.Contains(order.receipt))
                ? "Something that was paid for is gone."
            : null;
    }

    /// <summary>A battle that was over when the game ended counts from the next start on.</summary>
    private static SaveState.SlotState HeroHere(string slot)
    {
        var hero = SaveState.SlotState.FromPreferences(slot);
        if (Json.Read<BattleEarnings>(Prefs.GetString(slot + BattleEarnings.Entry)) is { } waiting)
            hero.ints.Insert(0, new() { key = "Step", value = Math.Max(hero.GetInt("Step"), waiting.step) });
        return hero;
    }

    private (string Hero, int Step, int Coins, int Crystals) Of(string hero) => _earned.Find(other => other.Hero == hero);

    /// <summary>He is as in that copy, but for the reward for his kills, which a start pays at once.</summary>
    private bool IsPaidSince((string Hero, int Step, int Coins, int Crystals) hero, Purses copy)
    {
        if (_dueRewards.ContainsKey(hero.Hero) || !copy._dueRewards.TryGetValue(hero.Hero, out var number)) return false;
        var reward = Economy.GetResolvedSkillPointKillConfig()!.GetOverflowReward(number)!;
        var (coins, crystals) = reward.type == "coins" ? (reward.amount, 0) : (0, reward.amount);
        var before = copy.Of(hero.Hero);
        return hero == before with { Coins = before.Coins + coins, Crystals = before.Crystals + crystals };
    }
}
