namespace Dunmere;

/// <summary>An order that was paid with real money, and what it gave that can be lost with a hero.</summary>
public sealed class PaidOrder
{
    /// <summary>The entry that tells a device that the order was granted. Empty for a piece that waits for its payment.</summary>
    public string receipt = "";

    /// <summary>The prefix of the hero's slot.</summary>
    public string slot = "";

    public int coins;
    public int crystals;
    public LootItemData? gear;

    /// <summary>The hero has yet to get it. He does as soon as he is played.</summary>
    public bool isDue;

    /// <summary>It was given again on top of a copy that names no orders, and that may have held it.</summary>
    public bool isGivenTwice;
}

/// <summary>The orders as they are stored and travel.</summary>
public sealed class PaidOrderList
{
    public List<PaidOrder> orders = [];
}

/// <summary>
/// The orders that are in the player's progress. Devices that share a cloud part and meet again, and where two of them have played
/// the same hero, the one who is ahead replaces the other. What only the replaced one has paid for then comes on top, whether he still
/// had it or not: what he has made of it is gone, too. So each order is once in every line of progress, however many devices take turns.
/// <para>Coins, crystals and gear are such orders, and the bonus that comes with freedom from ads. What is owned for good belongs
/// to the account: no copy touches it, and each device learns of it from the store. A refund takes nothing away, here as there.</para>
/// <para>Copies of older versions name no orders. They get what this device has paid for, but each order only once: the next
/// of them may come from a device that has taken it over.</para>
/// </summary>
public static class PaidOrders
{
    internal const string Entry = "dm.purchase.orders.v1";

    /// <summary>Notes what an order gives to the hero at play, or is due to another one. To be saved together with it.</summary>
    public static void Add(string receipt, int coins = 0, int crystals = 0, LootItemData? gear = null, string? buyer = null)
    {
        var orders = Read();
        var slot = buyer ?? Logic.progressSlot;
        var isDue = slot != Logic.progressSlot;
        orders.Add(new() { receipt = receipt, slot = slot, coins = coins, crystals = crystals, gear = gear, isDue = isDue });
        Write(orders);
    }

    /// <summary>Something is due to the hero at play.</summary>
    internal static bool AreDue => Read().Exists(static order => order.isDue && order.slot == Logic.progressSlot);

    /// <summary>Gives the hero at play what is due to him. True when there was any.</summary>
    public static bool PayOut(List<LootItemData> board)
    {
        var orders = Read();
        var due = orders.FindAll(static order => order.isDue && order.slot == Logic.progressSlot);
        if (due.Count == 0) return false;
        foreach (var order in due)
        {
            order.isDue = false;
            Logic.SavePurchasedCurrency("Coins", Math.Max(order.coins, 0));
            Logic.SavePurchasedCurrency("Crystals", Math.Max(order.crystals, 0));
            if (order.gear is { } gear && !(gear.gearOffer is { } offer && board.Exists(item => item?.gearOffer?.id == offer.id)))
                board.Insert(0, gear);
        }
        orders.RemoveAll(static order => order is { receipt: "", isDue: false });
        Write(orders);
        return true;
    }

    /// <summary>
    /// There is one in every copy: without it, nobody could tell whether the copy holds none or is an old one. What waits for its
    /// payment stays here, where it was ordered.
    /// </summary>
    internal static CloudSaveEntry ToCloudEntry() =>
        CloudSaveSerializer.CreateStringEntry(Entry, ToJson(Read().FindAll(static order => order.receipt.Length > 0)));

    /// <summary>What would be lost if a copy took the place of this device's progress.</summary>
    internal static List<PaidOrder> AtStake() => [.. Read(), .. Logic.KnownProgressSlots.Select(HeldPiece).OfType<PaidOrder>()];

    /// <summary>A copy has taken the place of these heroes, and of the orders that they held.</summary>
    internal static void CarryOver(List<PaidOrder> held, List<CloudSaveEntry> copy, HashSet<string> heroes)
    {
        var named = NamedIn(copy);
        var lost = held.FindAll(order => heroes.Contains(order.slot));
        var orders = named?.FindAll(order => heroes.Contains(order.slot)) ?? lost.FindAll(static order => order is { isGivenTwice: true });
        // Of a copy that is taken over in part, only the list tells whose bonus it was.
        if (heroes.Count == Logic.KnownProgressSlots.Count
            && copy.Exists(static entry => entry is { key: nameof(Logic.NoAds2BonusGranted), value: "1" }))
            Merge(orders, [new() { receipt = nameof(Logic.NoAds2BonusGranted) }], isDue: false);
        foreach (var order in lost) order.isGivenTwice |= named is null;
        Merge(orders, lost, isDue: true);
        foreach (var order in held)
            if (!heroes.Contains(order.slot) && (order.isDue || order.receipt.Length > 0)) Keep(orders, order);
        Merge(orders, named?.FindAll(order => !heroes.Contains(order.slot) && Prefs.GetInt(order.receipt) != 1) ?? [], isDue: true);
        Write(orders);
    }

    /// <summary>
    /// Adds an order of a hero who stays. Two devices may each have granted it before they met, to different heroes: then the newcomer
    /// gives back what he still has of it.
    /// </summary>
    private static void Keep(List<PaidOrder> orders, PaidOrder order)
    {
        var twice = order.receipt.Length == 0 ? null : orders.Find(other => other.receipt == order.receipt);
        if (twice is { isDue: false } && order.isDue) return;
        if (twice is { isDue: false })
            foreach (var (currency, amount) in (ReadOnlySpan<(string, int)>)[("Coins", twice.coins), ("Crystals", twice.crystals)])
                Prefs.SetInt(twice.slot + currency, Math.Max(Prefs.GetInt(twice.slot + currency) - Math.Max(amount, 0), 0));
        if (twice is not null) orders.Remove(twice);
        orders.Add(order);
    }

    /// <summary>This device's progress takes the place of a copy that was behind.</summary>
    internal static void TakeFrom(List<CloudSaveEntry> copy)
    {
        CloudSaveSerializer.ApplyExtraEntries(copy.Where(static entry => DunmerePurchaseLedger.IsAwaited(entry?.key ?? "")), false);
        var orders = Read();
        if (Merge(orders, NamedIn(copy)?.FindAll(static order => Prefs.GetInt(order.receipt) != 1) ?? [], isDue: true)) Write(orders);
    }

    private static bool Merge(List<PaidOrder> orders, List<PaidOrder> others, bool isDue)
    {
        var missing = others.FindAll(other => other.receipt.Length == 0 || !orders.Exists(order => order.receipt == other.receipt));
        foreach (var order in missing) order.isDue = isDue;
        orders.AddRange(missing);
        return missing.Count > 0;
    }

    /// <summary>Gear on the board that is ordered and not yet paid: without it, the order could never be delivered.</summary>
    private static PaidOrder? HeldPiece(string slot)
    {
        var id = Prefs.GetString(slot + DataManager.PendingPaidOffer);
        if (id.Length == 0) return null;
        var board = Json.TryRead<LootItemList>(Prefs.GetString(slot + "ChestJson"), "The board");
        return board?.items?.Find(item => item?.gearOffer?.id == id) is { } piece ? new() { slot = slot, gear = piece } : null;
    }

    /// <summary>None when the copy is of a version that knew no such list.</summary>
    private static List<PaidOrder>? NamedIn(List<CloudSaveEntry> copy) =>
        copy.Find(static entry => entry?.key == Entry) is { } list ? Parse(list.value) : null;

    private static List<PaidOrder> Read() => Parse(Prefs.GetString(Entry));

    private static List<PaidOrder> Parse(string text)
    {
        var orders = Json.TryRead<PaidOrderList>(text, "The list of paid orders")?.orders ?? [];
        // A made-up copy could name a purchase of another kind.
        orders.RemoveAll(static order => order is null || CloudSaveSerializer.IgnoredMonetizationExtraKeys.Contains(order.receipt));
        return orders;
    }

    private static string ToJson(List<PaidOrder> orders) => Json.Write(new PaidOrderList { orders = orders });

    private static void Write(List<PaidOrder> orders)
    {
        Prefs.SetString(Entry, ToJson(orders));
        // An order that the store still holds open must not be granted on top.
        foreach (var order in orders)
            if (order.receipt.Length > 0) Prefs.SetInt(order.receipt, 1);
    }
}
