using System.Collections;

namespace Dunmere;

/// <summary>Sells one thing on a <see cref="ShopCard"/>. It keeps nothing of its own: all that it shows is worked out anew.</summary>
public abstract class StoreCard : Component
{
    private static readonly List<StoreCard> Instances = [];

    public abstract void ManualUpdate();

    public void BT_Click()
    {
        DataManager.instance?.Click();
        Buy();
    }

    /// <summary>Renews every card that is shown.</summary>
    public static void RefreshCards() => RefreshCards<StoreCard>();

    protected static void RefreshCards<T>() where T : StoreCard
    {
        foreach (var card in Instances.OfType<T>()) card.ManualUpdate();
    }

    protected ShopCard Card => (ShopCard)Object;

    protected abstract void Buy();

    protected override void OnCreated() => Card.Button.Click = BT_Click;

    protected override void OnEnabled()
    {
        Instances.Add(this);
        StartRoutine(C_Refresh());
    }

    protected override void OnDisabled() => Instances.Remove(this);

    protected static void RequestPurchase(string key) => DunmerePurchaseActions.Instance?.RequestPurchase(key);

    protected void ShowStorePrice(string key)
    {
        var store = DunmerePurchaseActions.Instance;
        Card.Button.Interactable = store?.CanRequest(key) is true;
        PriceText.Show(Card.Button, DunmerePurchaseCatalog.DisplayPrice(store?.Service, key));
    }

    /// <summary>In real time, since the shop may stand over a battle that waits.</summary>
    private IEnumerator C_Refresh()
    {
        while (true)
        {
            ManualUpdate();
            yield return Wait.RealSeconds(1);
        }
    }
}
