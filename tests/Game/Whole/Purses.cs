using System.Text.Json.Nodes;

namespace Dunmere.Tests;

/// <summary>What the heroes have at one moment, on a device or in the cloud.</summary>
internal sealed class Purses
{
    private readonly List<PaidOrder> _orders;
    private readonly List<(string Hero, int Step, int Coins, int Crystals)> _earned = [];

    private Purses(IEnumerable<SaveState.SlotState?> heroes, string? orders)
    {
        _orders = Json.Read<PaidOrderList>(orders)?.orders ?? [];
        foreach (var (name, hero) in Logic.KnownProgressSlots.Zip(heroes))
        {
            var paid = _orders.FindAll(order => order.slot == name && !order.isDue);
            _earned.Add((name, hero!.GetInt("Step"),
                hero.GetInt("Coins") - paid.Sum(order => order.coins), hero.GetInt("Crystals") - paid.Sum(order => order.crystals)));
        }
    }

    public static Purses Here =>
        new(Logic.KnownProgressSlots.Select(SaveState.SlotState.FromPreferences), Prefs.GetString(PaidOrders.Entry));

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
            var furthest = copies.Select(copy => copy._earned.Find(other => other.Hero == hero.Hero)).GroupBy(other => other.Step)
                .MaxBy(same => same.Key)!;
            if (!furthest.Contains(hero)) return $"{hero} should be {string.Join(" or ", furthest.Distinct())}.";
        }
        var receipts = _orders.Select(order => order.receipt).Where(receipt => receipt.Length > 0).ToList();
        return receipts.Count > receipts.Distinct().Count() ? "Something that was paid for is there twice."
            : copies.SelectMany(copy => copy._orders).Any(order => order.receipt.Length > 0 && !receipts.Contains(order.receipt))
                ? "Something that was paid for is gone."
            : null;
    }
}
