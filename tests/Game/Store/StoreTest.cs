/*
 * Runs the whole game headless as a customer of a test store, as the base for tests of buying. The
 * constructor puts an empty Disk under the preferences; Start then brings the game to the hub,
 * waits for the store to be ready or failed, and sets Game, which the other steps need. A purchase
 * goes through Buy, which makes the request and lets Answer press a button on the store's sheet.
 * Kill ends the run and hands the next Start only what Disk has really saved, together with the
 * data folder.
 */
using vendrel.purchases;

namespace Dunmere.Tests;

/// <summary>A customer of the test store, in the whole game. His account outlives a restart, and what he has saved does.</summary>
public abstract class StoreTest : GameTest
{
    /// <summary>
    /// Null until Start has run, so ClosePopups, Press and Answer can't be used before it.
    /// </summary>
    protected HeadlessHost Game = null!;

    protected StoreTest() => Prefs.Store = new Disk([]);

    protected static DunmerePurchaseActions Purchases => DunmerePurchaseActions.Instance!;
    protected static TestStore Store => StoreStandIn.Store!;
    protected static CoinsShopMenu Shop => Menus.coinsShopMenu!;
    protected static PromoMenu Promo => (PromoMenu)Menus.promoMenu!;
    protected static Disk Saved => (Disk)Prefs.Store;
    protected static string AccountFile => TestStoreSettings.Read(Platform.DataFolder).account;
    protected static List<TestOrder> OpenOrders => Store.Orders!.FindAll(order => order.state != TestOrderState.Confirmed);
    protected static int BoughtGear => Economy.chest.Count(item => item is { kind: LootItemKind.Gear, prestigeCarryEligible: true });

    protected string[] Warnings => [.. Lines.Where(line => line.Level == LogLevel.Warning).Select(line => line.Message)];

    /// <summary>In the hub, past all introductions, with a store that has answered.</summary>
    protected HeadlessHost Start(int width = 1920, int height = 1080)
    {
        for (var lesson = 0; lesson < 30; lesson++) Logic.SetTutorial(lesson, 1);
        Game = StartGameInHub(width, height)
            .Until(() => Purchases.Service!.StoreState is PurchaseStoreState.Ready or PurchaseStoreState.Failed, what: "The store").Wait(1);
        return ClosePopups();
    }

    protected HeadlessHost ClosePopups()
    {
        // The shop itself is a PopupMenu too and stays open. The list is copied first, so that
        // hiding a popup can't disturb the search that found it.
        foreach (var popup in Scenes.FindAll<PopupMenu>().Where(popup => popup is not StoreMenu).ToList()) popup.Hide();
        Menus.glamourHallMenu?.Hide();
        return Game.Step(2);
    }

    protected HeadlessHost LoseABattle()
    {
        ClosePopups().Tap("Play").Until(() => Universe.instance?.player is not null && !Menus.shutter.Object.Active, what: "The battle");
        Game.Wait(0.5);
        // The defeat popup comes for a hero who may still rise, so this has to be set before the
        // deadly blow.
        Universe.instance!.canResurrect = true;
        HeroHealth.Damage(100_000, null, 0, 0, default);
        return Game.Until(() => Menus.loseMenu!.onScene, what: "The defeat popup").Wait(1.5);
    }

    /// <summary>Ends the game without a word. What starts next has these entries, and the files of the data folder.</summary>
    protected void Kill(Dictionary<string, Preference>? entries = null)
    {
        // Both are read before the resets, because they are put back afterwards. Without given
        // entries, a value that was written but not saved is lost here, as in a real crash.
        var (disk, folder) = (new Disk(entries ?? Saved.Lasting), Platform.DataFolder);
        GameLoop.Reset();
        Phone.Reset();
        (Prefs.Store, Platform.DataFolder) = (disk, folder);
        Logic.ResetRuntimeCaches();
        Log.Written += Lines.Add;
    }

    protected static void WriteDataFile(string name, string text)
    {
        Directory.CreateDirectory(Platform.DataFolder);
        File.WriteAllText(Path.Combine(Platform.DataFolder, name), text);
    }

    /// <summary>Scrolls to a card of the open shop and presses its button.</summary>
    protected HeadlessHost Press(string card, string button = "Buy")
    {
        // The button's name is the card's name with the button's added, so card "x" has "xBuy".
        // The card is centred first, as a tap needs the button in view.
        Game.Wait(0.3);
        ((Scroll)Interface.Find("ShopList")!).Center(Interface.Find(card + button)!);
        return Game.Step(2).Tap(card + button);
    }

    /// <summary>
    /// The sheet is recognised by its buy button, whichever choice is pressed afterwards.
    /// </summary>
    protected HeadlessHost Answer(string choice) =>
        Game.Until(() => Shows("test_store_buy"), limit: 1, "The sheet").Wait(0.3).Tap("test_store_" + choice);

    protected void Buy(string product, string choice = "buy")
    {
        Assert.True(Purchases.RequestPurchase(product), product);
        Answer(choice).Step(4);
    }

    /// <summary>Orders the cheapest gear in the shop, or the offer on the board.</summary>
    protected static void OrderGear(bool fromBoard)
    {
        Logic.Step = 20;
        if (!fromBoard)
        {
            // Single makes the test fail when this offer is missing or shown twice.
            var offer = DirectGearOfferShopService.GetVisibleOffers().Single(offer => offer.gearOffer!.purchaseName == "gear_offer");
            Assert.True(DirectGearOfferShopService.RequestPurchase(offer.gearOffer!.id));
            return;
        }
        Assert.True(Economy.TrySpawnScheduledGearOffer("paid", Economy.GetResolvedGearOfferConfig().paid!));
        Economy.RequestLockedGearOffer(Economy.chest.FindIndex(item => item.gearOffer is not null));
    }

    /// <summary>Keeps apart what was saved and what was only written.</summary>
    protected sealed class Disk : PreferenceStore
    {
        public Disk(Dictionary<string, Preference> entries) => Restore(Lasting = entries);

        public Dictionary<string, Preference> Lasting { get; private set; }
        public bool IsFull { get; set; }
        public Action? AfterSave { get; set; }

        /// <summary>
        /// Lasting becomes a copy, so later writes don't reach it until the next save. A full disk
        /// reports failure and keeps the previous save. AfterSave runs after the copy, so a test
        /// that kills the game there finds the new state saved.
        /// </summary>
        protected override bool Persist()
        {
            if (IsFull) return false;
            Lasting = new(Entries);
            AfterSave?.Invoke();
            return true;
        }
    }
}
