/*
 * Checks the sequence of free coin claims that a tuning document sets up: how many there are, what
 * each pays and how long the wait is after the last. The tests set the document, take claims
 * through Claim and read what is left from Claims.
 */
namespace Dunmere.Tests;

public sealed class FreeClaimsTests : OfferTest
{
    private const string ThreeClaims = """{"available_count": 3, "reward_amounts": [100, 200], "cooldown_minutes": 30}""";

    private static FreeClaims Claims => CoinShopAdsHelper.Claims;

    /// <summary>
    /// Three claims with two amounts pay the last one again: 100, 200, 200. A negative amount pays
    /// 0, a missing or negative cooldown becomes 60 while 0 stays 0, and without usable amounts the
    /// shop's 40 is paid.
    /// </summary>
    [Theory]
    [InlineData(ThreeClaims, new[] { 100, 200, 200 }, 30)]
    [InlineData("""{"reward_amounts": [5, -1, 7]}""", new[] { 5, 0, 7 }, 60)]
    [InlineData("""{"available_count": 2, "cooldown_minutes": -9}""", new[] { 40, 40 }, 60)]
    [InlineData("""{"reward_amounts": [5], "cooldown_minutes": 0}""", new[] { 5 }, 0)]
    [InlineData("{ damaged", new[] { 40 }, 60)]
    public void A_sequence_pays_its_amounts_and_then_waits(string document, int[] amounts, int minutes)
    {
        (Tuning.shop_free_coins_config_json, Economy.shop.coinsIap) = (document, [40]);
        Assert.Equal(amounts.Length, Claims.GetClaimsRemaining());
        Assert.Equal(amounts, amounts.Select(_ => Claim()));
        Assert.Equal((minutes, minutes == 0), (Claims.Cooldown.TotalMinutes, Claims.IsAvailable()));
        Assert.True(CrystalShopAdsHelper.IsAvailable());

        // A claim taken during the wait must neither lengthen it nor cost one of the next
        // sequence.
        Claims.ConsumeClaim();
        ((ManualClock)Clock.Wall).Advance(TimeSpan.FromMinutes(minutes));
        Assert.Equal((amounts.Length, amounts[0]), (Claims.GetClaimsRemaining(), Claims.GetCurrentRewardAmount()));
    }

    [Fact]
    public void A_sequence_outlives_its_document_and_belongs_to_its_slot()
    {
        Tuning.shop_free_coins_config_json = ThreeClaims;
        Claim();
        Logic.progressSlot = "new";
        Assert.Equal(3, Claims.GetClaimsRemaining());
        Logic.progressSlot = "";
        Tuning.shop_free_coins_config_json = "";
        // The running sequence keeps its amounts, but its cooldown falls back from 30 to 60
        // without the document.
        Assert.Equal((200, 200, 60), (Claim(), Claim(), Claims.Cooldown.TotalMinutes));
    }

    [Fact]
    public void A_document_that_allows_fewer_claims_ends_the_sequence_at_once()
    {
        Tuning.shop_free_coins_config_json = ThreeClaims;
        Claim();
        Claim();
        Tuning.shop_free_coins_config_json = """{"available_count": 1, "cooldown_minutes": 5}""";
        // Two claims taken where one is allowed leave 0, not -1.
        Assert.Equal((0, 5), (Claims.GetClaimsRemaining(), Claims.Cooldown.TotalMinutes));
    }

    private static int Claim()
    {
        var amount = Claims.GetCurrentRewardAmount();
        Claims.ConsumeClaim();
        return amount;
    }
}
