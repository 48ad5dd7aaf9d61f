/*
 * Shows the popup that shortens one booster's cooldown, on behalf of the TimerButton that opened
 * it. ShowForBooster stores that button as the source, and its regular updates then come in
 * through RefreshIfSource and CloseIfSource, which ignore calls from other cards. The two click
 * handlers pass the choice back to the source, which does the checking, paying and granting. Hide
 * drops the source.
 */
namespace Dunmere;

/// <summary>Offers to end the cooldown of the booster whose card has opened it.</summary>
public sealed class SpeedupMenu() : PopupMenu("speedup_title")
{
    private readonly Showcase _picture = new();
    private readonly Label _description = new();
    private readonly Label _timer = new() { Name = "SpeedupTimer", Size = new TextSize(44, IsOutlined: true), Colour = Palette.Gold };
    private readonly Button _ads = new("speedup_ad") { Style = ButtonStyle.Watch, Icon = Icons.Get("ad"), Width = 360 };
    private readonly Button _crystals = new()
    {
        Name = "SpeedupCrystals", Style = ButtonStyle.Pay, Width = 300,
        Label = { Icons = Icons.Main },
    };

    public TimerButton? sourceButton;

    public void ShowForBooster(TimerButton source, Sprite? icon, Material? iconMaterial,
        string? description, string? timerText, bool showAds,
        bool showCoins, string? priceText)
    {
        // The popup must be on the scene and the source stored before the refresh below, which
        // otherwise returns without filling anything in.
        Show();
        (sourceButton, _picture.Thing, _picture.ThingMaterial) = (source, icon, iconMaterial);
        RefreshIfSource(source, description, timerText, showAds, showCoins, priceText);
    }

    public void RefreshIfSource(TimerButton source, string? description, string? timerText, bool showAds, bool showCoins, string? priceText)
    {
        // Every card may call this on its own update, so a card that didn't open the popup must
        // not overwrite its texts.
        if (!onScene || source != sourceButton) return;
        (_description.Text, _timer.Text) = (description ?? "", timerText ?? "");
        PriceText.Show(_crystals, priceText ?? "");
        (_ads.Active, _crystals.Active) = (showAds, showCoins);
    }

    public void CloseIfSource(TimerButton source)
    {
        if (onScene && source == sourceButton) Hide();
    }

    /// <summary>For whoever has changed the crystals, or made the player a payer.</summary>
    public void RefreshPriceOnly()
    {
        if (sourceButton is not { } source) return;
        source.GetVisibleSpeedupOptions(out var ads, out var crystals);
        // The description on show is passed back in unchanged; the time, the options and the price
        // are asked for anew.
        RefreshIfSource(source, _description.Text, source.GetSpeedupTimerText(), ads, crystals, source.BuildCoinPriceText());
    }

    public override void Hide()
    {
        (sourceButton, _picture.ThingMaterial) = (null, null);
        base.Hide();
    }

    public void BT_SpeedupAds()
    {
        // The source is kept in a local because hiding the popup clears the field, and it is still
        // needed after the close.
        if (sourceButton is not { } source) return;
        BT_Close();
        source.BT_SpeedUp();
    }

    public void BT_SpeedupCoins()
    {
        if (sourceButton is not { } source) return;
        DataManager.instance?.Click();
        // The options are read again on the click, since the cap or the lock may have changed
        // since the last refresh.
        source.GetVisibleSpeedupOptions(out _, out var crystals);
        if (!crystals) return;
        if (source.CanAffordSpeedupCoins())
        {
            // The source may close this popup itself while it grants, as its update calls
            // CloseIfSource once the cooldown is over.
            source.BT_SpeedUpCoins();
            Hide();
            return;
        }
        source.TrackSpeedupOfferClick("crystals");
        MenuManager.instance.Alive()?.OpenCurrencyShop(CurrencyShopTarget.Crystals, CurrencyOfferContext.BoosterSpeedup);
        RefreshPriceOnly();
    }

    protected override Widget Content()
    {
        (_ads.Click, _crystals.Click) = (BT_SpeedupAds, BT_SpeedupCoins);
        var page = new PopupPage(_picture.WithHero(), _description, _ads, _crystals);
        var wait = new Row
        {
            Gap = 16,
            Children =
            {
                new Label("ready_in") { Size = 32, Colour = Palette.QuietText },
                _timer,
            },
        };
        page.Children.Add(wait);
        // The wait was just added at the end, so [^2] is the child that was last before. Moving
        // that one behind it turns "x, wait" into "wait, x".
        page.Children[^2].SetAsLastSibling();
        return page;
    }
}
