namespace Dunmere;

/// <summary>Tells the analytics of an offer to cut a wait short: once for each pair of ways that is shown, and of every click.</summary>
/// <param name="gift">The name of the wait's timer.</param>
internal sealed class SpeedupOffer(string abilityType, string gift, string location, Func<int> price)
{
    private (bool Ads, bool Crystals) _reported;

    public int RemainingSeconds => (int)Math.Min(Math.Ceiling(Logic.GetTimer(gift).TotalSeconds), int.MaxValue);

    public void Shown(bool ads, bool crystals)
    {
        if (_reported == (ads, crystals)) return;
        _reported = (ads, crystals);
        if (ads || crystals) Send("speedup_offer_shown", "offer", ads, crystals);
    }

    public void Forget() => _reported = default;

    public void Clicked(string source, bool ads, bool crystals) => Send("speedup_offer_click", source, ads, crystals);

    /// <summary>Takes the crystals, which the player must have.</summary>
    public void Pay(int crystals)
    {
        DunmereAnalyticsEvents.TrackCrystalsSpend("speedup", crystals, Logic.Crystals, gift, "upgradeMenu");
        Logic.RegisterCrystalsSpentSpeedup(crystals);
        Logic.Crystals -= crystals;
    }

    private void Send(string action, string source, bool ads, bool crystals)
    {
        var cost = crystals ? price() : 0;
        DunmereAnalyticsEvents.TrackAbilityUtilityOffer(
            abilityType, gift, action, source, location, ads, crystals, RemainingSeconds, cost, crystals && Logic.Crystals >= cost);
    }
}
