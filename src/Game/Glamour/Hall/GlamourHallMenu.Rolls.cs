/*
 * Runs a chest roll from the button to the last result. Roll checks whether it may start and picks
 * RollRoutine or MultiRollRoutine, which WhileBusy wraps so that _busy holds for the whole show
 * and the hall is updated after it. Both rattle the chest and hand their drops to Present, which
 * opens the detail window. While _busy is set, further rolls are ignored, the purse is disabled
 * and new items aren't timed.
 */
using System.Collections;

namespace Dunmere;

/// <summary>Rolls in the hall. What is paid for is owned before any of it is shown, so a show that is cut short costs nothing.</summary>
public sealed partial class GlamourHallMenu
{
    /// <summary>Seconds for which the chest rattles before it opens.</summary>
    public float rollDelay = 0.4f;

    /// <summary>
    /// In a run, each drop that is shown stays for both times together, 1 + 0.15 = 1.15 seconds by
    /// default. A single drop uses neither.
    /// </summary>
    public float multiRollPopupDuration = 1;
    public float multiRollResultInterval = 0.15f;
    public SoundClip[] popupOpenSounds = [Sounds.ChestOpen, Sounds.Unlock];

    private bool _busy;

    public void BT_RollCoins() => Roll(GlamourRollOffer.Coins, isTenfold: false);
    public void BT_RollCrystals() => Roll(GlamourRollOffer.Crystals, isTenfold: false);
    public void BT_RollCoins10() => Roll(GlamourRollOffer.Coins, isTenfold: true);
    public void BT_RollCrystals10() => Roll(GlamourRollOffer.Crystals, isTenfold: true);

    private void Roll(GlamourRollOffer offer, bool isTenfold)
    {
        DataManager.instance?.Click();
        if (_busy || ResetGuard.IsResetting || (isTenfold && !GlamourRollOffer.IsRoll10Offered)) return;
        if (isTenfold ? offer.CanRoll10 : offer.CanRoll)
        {
            StopRoutine(_popupRoutine);
            StartRoutine(WhileBusy(isTenfold ? MultiRollRoutine(offer) : RollRoutine(offer)));
            return;
        }
        // Reached when the roll can't be made. The shop opens only if the offer still has a drop;
        // otherwise the sound is the whole answer.
        SoundManager.Play(Sounds.Refusal);
        var shelf = offer.UsesCoins ? CurrencyShopTarget.Coins : CurrencyShopTarget.Crystals;
        if (offer.HasDrop) MenuManager.instance.Alive()?.OpenCurrencyShop(shelf, CurrencyOfferContext.Glamour);
    }

    private IEnumerator WhileBusy(IEnumerator flow)
    {
        // The finally block frees the hall also when the flow fails or is disposed of early.
        // ManualUpdate comes after it, so it already sees _busy cleared, and runs only if the flow
        // came to its end.
        _busy = true;
        try
        {
            yield return flow;
        }
        finally
        {
            _busy = _opening.Active = false;
        }
        ManualUpdate();
    }

    private IEnumerator RollRoutine(GlamourRollOffer offer)
    {
        yield return PlayRollAnimation(offer);
        // Another hero may have come meanwhile. He didn't ask for it.
        if (ResetGuard.IsResetting) yield break;
        // The single roll is made after the rattle, so a reset or a refusal up to here ends it
        // with nothing rolled.
        if (offer.RollOnce() is not { } result) yield break;
        yield return Present(result, offer, index: 1, count: 1);
        PlayGlamourResultHaptic(result);
        // The totals would give away what is still face down.
        while (DetailWindow is { IsShowingDrop: true }) yield return null;
    }

    private IEnumerator MultiRollRoutine(GlamourRollOffer offer)
    {
        // Unlike the single roll, all of these are made before the rattle, so the show below only
        // presents results that already stand.
        var (drops, refund) = offer.RollTenfold();
        var window = DetailWindow;
        try
        {
            window?.SetButtonsVisible(false);
            yield return PlayRollAnimation(offer);
            foreach (var (i, drop) in drops.Index()) yield return Present(drop, offer, i + 1, drops.Count);
        }
        finally
        {
            // The window may have gone during the waits, so it is checked again before each use.
            // Its buttons come back even if the run breaks off.
            window.Alive()?.Hide();
            window.Alive()?.SetButtonsVisible(true);
        }
        if (refund > 0) RewardedPlate.instance.Alive()?.ShowCrystalReward(refund);
        // True ranks above false, so one new drop among them is enough for the stronger pulse.
        // Without drops MaxBy gives null, and there is no pulse.
        PlayGlamourResultHaptic(drops.MaxBy(drop => drop.isNew));
    }

    private IEnumerator PlayRollAnimation(GlamourRollOffer offer)
    {
        _opening.Rattle(LootBoxes.PictureOf(offer.ChestType), rollDelay);
        yield return Wait.RealSeconds(rollDelay);
    }

    /// <summary>A drop whose picture can't be loaded goes unseen, and nothing else.</summary>
    private IEnumerator Present(GlamourDropResult result, GlamourRollOffer offer, int index, int count)
    {
        if (DetailWindow is not { } window) yield break;
        var isRun = count > 1;
        // The art is held until the window has been filled and is let go before the pause. If
        // loading fails or another popup has taken over, the drop's pause is skipped too.
        using (var art = EquipmentArtRuntime.BeginGlamourPopup(result.item!.id))
        {
            yield return art;
            if (art is not { Succeeded: true, IsCurrent: true }) yield break;
            // Only the first drop shown finds the chest still there, so dusk falls once in a run.
            if (_opening.Active) Dusk.Fall();
            _opening.Active = false;
            window.ShowDropResult(result, GlamourSystem.IsEquipped(result.item), isRun ? GetMultiRollProgressAnimDuration() : null,
                index, count, offer.UsesCoins ? DropVisualType.Coins : DropVisualType.Crystals);
            PlayRandomPopupOpenSound();
        }
        // Also after the last one, whose new level would else be gone as soon as it is there.
        if (isRun) yield return Wait.RealSeconds(multiRollPopupDuration + multiRollResultInterval);
    }

    /// <summary>
    /// Three quarters of the popup's time, so the bar comes to rest before the next drop; a
    /// negative setting counts as 0.
    /// </summary>
    private float GetMultiRollProgressAnimDuration() => Math.Max(0, 0.75f * multiRollPopupDuration);

    private static void PlayGlamourResultHaptic(GlamourDropResult? result)
    {
        if (result is not null) Haptics.Play(result.isNew ? HapticPulse.Success : HapticPulse.Medium);
    }

    private void PlayRandomPopupOpenSound()
    {
        if (popupOpenSounds.Length > 0) DataManager.instance?.PlaySoundUI(popupOpenSounds[Chance.Range(0, popupOpenSounds.Length)], 1);
    }

    private void UpdateRollButtons()
    {
        // Prices, balance and the flags for hopping and note dots all change here, so this has to
        // follow whatever changes the currencies.
        foreach (var counter in _counters) counter.Write();
    }
}
