/*
 * Applies new remote settings while a popup, a page or the shop is open, and checks that the
 * player pays what is shown. After a change the button must refuse taps until the new price has
 * been on screen for a while. Open leads to the popup of each case, and Price and Number read
 * amounts from its labels, so the tests compare what the player sees with what leaves the purse.
 */
namespace Dunmere.Tests;

/// <summary>Prices that change while the player looks at them.</summary>
public sealed class ChangedPriceTests : StoreTest
{
    /// <summary>
    /// Large enough for any price here, and given in both currencies alike, which the sum at the
    /// end of the first test relies on.
    /// </summary>
    private const int Money = 100_000;

    /// <summary>
    /// One payload raises the prices behind all five buttons, so each case can use it: 4 for the
    /// skill, 90 for the offer, 77 for the abilities.
    /// </summary>
    private static readonly RemoteConfigPayload Dearer = new()
    {
        skill_upgrade_price_config_json = """{"coins_by_upgrade":[4]}""",
        progression_offer_config_json = """{"rewarded":{"enabled":true,"crystal_price":90}}""",
        ability_config_json = string.Concat("{", string.Join(',', new[] { "doubleDamage", "generate_magic", "resurrect" }
            .Select(way => $$"""  "{{way}}":{"non_payer":"show_both","payer":"show_both","prices":[77]} """)), "}"),
    };

    [Theory]
    [InlineData("LevelUpSkill"), InlineData("ButtonCrystals"), InlineData("SpeedupCrystals"), InlineData("MagicCrystals")]
    [InlineData("ResurrectCoins")]
    public void The_price_on_an_open_popup_is_the_price_that_is_paid(string button)
    {
        (Logic.Step, Logic.FoundBooster_4, Logic.Rated) = (20, true, true);
        Logic.SkillPointsTotal = Logic.SkillPoints = 1;
        // The settings of the start have to be in first, so that the first price read is a settled
        // one.
        Start().Until(() => DunmereRemoteTuning.instance!.RemoteConfigReady);
        (Logic.Coins, Logic.Crystals) = (Money, Money);
        Open(button);
        Game.Wait(0.7).Picture("store/price-" + button);
        var first = Price(button);
        Assert.True(Interface.CanTap(Interface.Find(button)!));

        DunmereRemoteConfigComposition.Apply(Dearer);
        // One step is enough to redraw the price and lock the button.
        Game.Step();
        Assert.NotEqual(first, Price(button));
        Assert.False(Interface.CanTap(Interface.Find(button)!), "Nobody can have seen it yet.");
        var shown = Price(button);
        Game.Tap(button);
        // Counts what was spent in either currency, since some buttons take coins and others
        // crystals. With 77 crystals gone, 200,000 less 100,000 less 99,923 gives 77.
        Assert.Equal(shown, 2 * Money - Logic.Coins - Logic.Crystals);
    }

    [Fact]
    public void What_a_quest_pays_changes_on_its_open_page()
    {
        Start();
        Menus.questsMenu.Show();
        Game.Wait(0.6);
        Assert.Equal(2, DunmereRemoteTuning.instance!.CoinsQuestRewardMultiplier);
        var before = Amounts();
        DunmereRemoteConfigComposition.Apply(new() { CoinsQuestRewardMultiplier = 4 });
        // The multiplier goes from 2 to 4, so a coin reward doubles. One such amount is enough, as
        // other rewards on the page may stay the same.
        Assert.Contains(before.Zip(Amounts()), amount => amount.Second == 2 * amount.First);

        List<int> Amounts() => [.. ((Widget)Menus.questsMenu.Object).AllWidgets<Label>(includeInactive: false)
            .Where(label => label.Name == "Amount").Select(label => Number(label.Text))];
    }

    [Fact]
    public void A_card_that_takes_the_place_of_another_is_seen_before_it_is_bought()
    {
        Start().Tap("CoinsMore").Wait(0.5);
        ((Scroll)Interface.Find("ShopList")!).Center(Interface.Find("noadsBuy")!);
        Game.Wait(0.5);
        Assert.True(Interface.CanTap(Interface.Find("noadsBuy")!));
        DunmereRemoteConfigComposition.Apply(new() { iap_offer_config_json = """{"shop":{"noads_variant":"v2"}}""" });
        Game.Step();
        // Right after the swap neither card may be bought: the old one is going and the new one
        // has hardly been seen.
        Assert.False(Interface.CanTap(Interface.Find("noadsBuy")!) || Interface.CanTap(Interface.Find("noads2Buy")!));
        Game.Wait(0.4);
        Assert.True(Interface.CanTap(Interface.Find("noads2Buy")!));
    }

    private void Open(string button)
    {
        // Uses up the ad allowance of each ability, so that the way without an ad is the one on
        // offer. The loop ends because recording a use lowers what is left.
        foreach (var gift in new[] { "doubleDamage", "generateMagic", "resurrect" })
            while (RewardedSpeedupLimiter.IsRewardedAvailable(gift)) RewardedSpeedupLimiter.RecordRewardedUsed(gift);
        switch (button)
        {
            case "LevelUpSkill":
                Assert.True(SkillPopupMenu.TryToggleSkillActive(0));
                Game.Tap("hub_skills").Wait(0.5).Tap("Skill0");
                break;
            case "ButtonCrystals":
                Economy.AddChest(GearOffer(LootItemType.Armor, 260, "rewarded"));
                Hub.UpdateSlots();
                Game.Wait(0.6).Tap("Loot0");
                break;
            case "SpeedupCrystals":
                // The button to hurry exists for a running timer, so one of 30 minutes is set
                // first.
                Logic.SetTimer("doubleDamage", 30);
                Game.Tap("hub_boosters").Wait(1).Tap("doubleDamage hurry");
                break;
            case "MagicCrystals":
                Menus.generateMagicPopup!.Show();
                break;
            // Serves ResurrectCoins, whose popup appears after a defeat.
            default:
                LoseABattle();
                break;
        }
    }

    /// <summary>
    /// A button can hold several labels; the last visible one with a digit is taken as the price.
    /// </summary>
    private static int Price(string button) =>
        Number(Interface.Find(button)!.AllWidgets<Label>(includeInactive: false).Last(label => label.Text.Any(char.IsDigit)).Text);

    /// <summary>
    /// Tags go first and whole, so digits inside a colour tag don't join the amount, and then all
    /// but digits goes: "1,250" gives 1250. It suits whole amounts written out in full, and a text
    /// without digits throws.
    /// </summary>
    private static int Number(string text) => int.Parse(
        System.Text.RegularExpressions.Regex.Replace(text, "<[^>]*>|[^0-9]", ""), System.Globalization.CultureInfo.InvariantCulture);
}
