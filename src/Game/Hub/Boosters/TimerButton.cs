/*
 * Connects a booster's rules to its card. The constructor finds the booster by timer name and
 * wires the card's buttons, OnCreated takes the looks from the config and starts the schedule, and
 * TimeUpdate then copies the current state to the card, the offers and an open popup. A click goes
 * through DoAction to the booster's Use, followed by a redraw. State is read from the booster each
 * time and not stored here.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>Runs the card of one booster: its use, and what it shows twice a second.</summary>
public sealed partial class TimerButton : Component
{
    public readonly string timerName;

    /// <summary>The card has one button that leads to the popup, in place of one for the ad and one for the crystals.</summary>
    public readonly bool useSpeedupPopup;

    public Sprite? boosterIcon;
    public Material? boosterActiveIconMaterial;
    public string boosterDescriptionKey = "", boosterDescription = "";
    public SoundClip soundCoins = Sounds.Crystal;

    private readonly Booster? _booster;
    private readonly BoosterCard _card;
    private readonly SpeedupOffer _offer;

    public TimerButton(string timerName, BoosterCard card, bool useSpeedupPopup)
    {
        (this.timerName, _card, this.useSpeedupPopup) = (timerName, card, useSpeedupPopup);
        // May be null for an unknown name, so the other members have to allow for that.
        _booster = Booster.Named(timerName);
        // CrystalsCount is passed as a method, so each report asks for the price of that moment.
        _offer = new SpeedupOffer("booster", timerName, useSpeedupPopup ? "upgradeMenu_speedup_entry" : "upgradeMenu", CrystalsCount);
        card.button.Click = BT_Click;
        card.buttonAds.Click = ShowRewardedGift;
        card.buttonCoins.Click = BT_SpeedUpCoins;
        card.buttonSpeedup.Click = BT_OpenSpeedupPopup;
    }

    public BoosterState State => _booster?.State ?? BoosterState.Ready;

    public void BT_Click()
    {
        DataManager.instance?.Click();
        DoAction();
    }

    public void DoAction()
    {
        // The pattern also fails for a missing booster, which matters because State reports Ready
        // for it.
        if (_booster is not { State: BoosterState.Ready } booster) return;
        if (UpgraderMenu.instance.Alive() is not { } hub || DataManager.instance is not { } rules) return;
        booster.Use(hub, rules);
        hub.BoosterSkillUpdate();
        TimeUpdate();
    }

    public void TimeUpdate()
    {
        if (!IsActiveAndEnabled) return;
        var state = State;
        var rune = _booster as LastingBooster;
        _card.boosterName.Text = _booster?.DisplayName ?? "";
        _card.about.Text = state == BoosterState.Useless ? Localization.Get("booster_1_waits") : ResolveBoosterText();
        _card.timer.Text = state switch
        {
            BoosterState.Ready => Localization.Get("booster_use_short"),
            BoosterState.Cooling => GetSpeedupTimerText(),
            BoosterState.Useless => "",
            BoosterState.Running => DunmereTextFormat.FormatDuration(Logic.GetTimer(rune!.ActiveTimer)),
            _ => Localization.Get("booster_active"),
        };
        // A count is passed only for a rune held for some battles: with 4 left it is 4, while a
        // bought one gives 0 and gets the star. The "rune!" relies on Held and Running coming only
        // from a LastingBooster.
        _card.Show(state, _booster?.Rested ?? 1, state == BoosterState.Held && !rune!.IsBought() ? rune.UsesLeft() : 0);
        ShowOffers(state == BoosterState.Cooling && AbilityConfigService.IsUtilityConfigReady());
        // The wait can end while the popup is open, and then there is nothing left to shorten.
        if (state != BoosterState.Cooling) Popup?.CloseIfSource(this);
    }

    public void HandleLanguageChanged() => TimeUpdate();

    /// <summary>What the booster does, in a sentence.</summary>
    public string ResolveBoosterText()
    {
        // A promo text that is empty or equal to its own key counts as missing, and the ordinary
        // description is used.
        if (_booster is LastingBooster { PromoKey: var key } && Localization.Get(key) is { Length: > 0 } promo && promo != key)
            return promo;
        return boosterDescriptionKey.Length > 0 ? Localization.Get(boosterDescriptionKey) : boosterDescription;
    }

    protected override void OnCreated()
    {
        if (DataManager.instance?.boosterUIConfig is { } looks && looks.TryGet(timerName, out var look))
        {
            // Values from the config replace the present ones only where they are filled in, so a
            // partial entry keeps the rest.
            boosterIcon = look.icon ?? boosterIcon;
            boosterActiveIconMaterial = look.CreateActiveMaterial() ?? boosterActiveIconMaterial;
            if (look.descriptionKey.Length > 0) boosterDescriptionKey = look.descriptionKey;
        }
        (_card.Medal.Icon, _card.Medal.ActiveMaterial) = (boosterIcon, boosterActiveIconMaterial);
        // The first run comes without delay, then one every 0.5 seconds, which keeps the countdown
        // moving.
        Schedule(nameof(TimeUpdate), TimeUpdate, 0, 0.5f);
    }

    protected override void OnEnabled()
    {
        // Must be paired with the removal in OnDisabled, or each time the card is enabled would
        // add one more handler.
        DunmereLanguagePresentation.LanguageChanged += HandleLanguageChanged;
        TimeUpdate();
    }

    protected override void OnDisabled()
    {
        DunmereLanguagePresentation.LanguageChanged -= HandleLanguageChanged;
        // Clears the last reported pair, so an offer still open when the card is enabled again is
        // reported anew.
        _offer.Forget();
    }
}
