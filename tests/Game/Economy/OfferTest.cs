/*
 * Gives offer tests an economy with a remote tuning object in its scene and ways to put items into
 * the chest. The constructor opens the scene and seeds chance before a test body runs, so a test
 * can write to Tuning at once.
 */
namespace Dunmere.Tests;

/// <summary>An economy whose remote documents a test may write.</summary>
public abstract class OfferTest : EconomyTest
{
    protected readonly DunmereRemoteTuning Tuning = new();

    protected OfferTest()
    {
        Open(new SceneObject("Tuning") { Components = { Tuning } });
        Chance.Source = new SeededChance(7);
    }

    /// <summary>
    /// Adds to the list directly, not through AddChest, and returns the same object for later
    /// checks.
    /// </summary>
    protected LootItemData Lay(LootItemData item)
    {
        Economy.chest.Add(item);
        return item;
    }

    /// <summary>
    /// Turns a sword into a locked offer; by default it has no price, purchase name or expiry.
    /// </summary>
    protected LootItemData LayOffer(string source, int power = 50, string id = "offer", int price = 0,
        string purchase = "", long expires = 0)
    {
        var item = Gear(LootItemType.Sword, power);
        item.kind = LootItemKind.LockedGearOffer;
        item.gearOffer = new GearOfferPayload
        {
            id = id, source = source, crystalPrice = price, purchaseName = purchase, expiresAtUnix = expires,
        };
        return Lay(item);
    }
}
