/*
 * Writes the player's progress, balances, earnings and spendings into one line of text for the
 * analytics event of a first victory. Build reads the values from Logic as they stand at the call
 * and changes none of them. Amounts go through Count, which lifts negatives to 0, and from there
 * to Write, which the progress values use directly. Crystals from loot are also capped, with a
 * separate mark for players above the limit.
 */
using System.Text;

namespace Dunmere;

/// <summary>What a first victory tells about the player's economy: key=value pairs, each ended by a semicolon.</summary>
public static class WinBossPayload
{
    /// <summary>
    /// Two rules that happen to share a number: the first decides the mark, the second limits what
    /// is reported.
    /// </summary>
    private const int AnalyticsCrystalGameplayLootSuspiciousThreshold = 1000, AnalyticsCrystalGameplayLootCap = 1000;

    /// <summary>
    /// WinMenu calls this after the stage's bonus has been put on the board and before it raises
    /// Logic.Step, so step_total does not yet count this victory.
    /// </summary>
    public static string Build()
    {
        var text = new StringBuilder();
        // Sent counted from 1: an active index of 0 becomes "stage_id=1;".
        Write("stage_id", Logic.LevelItemActive + 1);
        Write("hero_level", Logic.Level);
        Write("step_total", Logic.Step);
        Write("prestige_level", Logic.PrestigeLevel);

        Count("coins_balance", Logic.Coins);
        Count("coins_earned_total", Logic.CoinsEarnedTotal);
        // Each part is lifted to 0 before the sum, so that it agrees with the two entries below:
        // battle -5 and loot 30 give 30, not 25.
        Count("coins_earned_gameplay", Math.Max(Logic.CoinsEarnedGameplayBattle, 0) + Math.Max(Logic.CoinsEarnedGameplayLoot, 0));
        Count("coins_earned_gameplay_battle", Logic.CoinsEarnedGameplayBattle);
        Count("coins_earned_gameplay_loot", Logic.CoinsEarnedGameplayLoot);
        Count("coins_earned_ads", Logic.CoinsEarnedAds);
        Count("coins_earned_iap", Logic.CoinsEarnedIap);
        Count("coins_earned_quests", Logic.CoinsEarnedQuests);
        Count("coins_earned_daily", Logic.CoinsEarnedDaily);
        Count("coins_earned_arena", Logic.CoinsEarnedArena);
        Count("coins_earned_arena_base", Logic.CoinsEarnedArenaBase);
        Count("coins_earned_arena_ads_bonus", Logic.CoinsEarnedArenaAdsBonus);
        Count("coins_earned_ads_shop", Logic.CoinsEarnedAdsShop);
        Count("coins_earned_exchange", Logic.CoinsEarnedExchange);
        Count("coins_spent_total", Logic.CoinsSpentTotal);
        Count("coins_spent_levelup", Logic.CoinsSpentLevelUp);
        Count("coins_spent_gambler", Logic.CoinsSpentGambler);
        Count("coins_spent_glamour", Logic.CoinsSpentGlamour);
        Count("coins_spent_skill", Logic.CoinsSpentSkill);

        // Held between 0 and the cap, and used for the sum as well as its own entry: loot 1500 and
        // battle 20 report 1000 and 1020. The total is not capped, so the parts need not add up to
        // it.
        var loot = Math.Min(Math.Max(Logic.CrystalsEarnedGameplayLoot, 0), AnalyticsCrystalGameplayLootCap);
        Count("crystals_balance", Logic.Crystals);
        Count("crystals_earned_total", Logic.CrystalsEarnedTotal);
        Count("crystals_earned_gameplay", loot + Math.Max(Logic.CrystalsEarnedGameplayBattle, 0));
        Count("crystals_earned_gameplay_battle", Logic.CrystalsEarnedGameplayBattle);
        Count("crystals_earned_gameplay_loot", loot);
        // Goes by the uncapped value, since the capped one could never pass the threshold: 1000
        // gives 0, 1001 gives 1.
        Count("suspicious_player", Logic.CrystalsEarnedGameplayLoot > AnalyticsCrystalGameplayLootSuspiciousThreshold ? 1 : 0);
        Count("crystals_earned_ads", Logic.CrystalsEarnedAds);
        Count("crystals_earned_iap", Logic.CrystalsEarnedIap);
        Count("crystals_earned_quests", Logic.CrystalsEarnedQuests);
        Count("crystals_earned_daily", Logic.CrystalsEarnedDaily);
        Count("crystals_earned_ads_shop", Logic.CrystalsEarnedAdsShop);
        Count("crystals_spent_total", Logic.CrystalsSpentTotal);
        Count("crystals_spent_gambler", Logic.CrystalsSpentGambler);
        Count("crystals_spent_glamour", Logic.CrystalsSpentGlamour);
        Count("crystals_spent_skill", Logic.CrystalsSpentSkill);
        Count("crystals_spent_speedup", Logic.CrystalsSpentSpeedup);
        Count("crystals_spent_resurrect", Logic.CrystalsSpentResurrect);
        Count("crystals_spent_exchange", Logic.CrystalsSpentExchange);
        Count("crystals_spent_gear_offer", Logic.CrystalsSpentGearOffer);
        return text.ToString();

        // The invariant culture keeps the digits and the minus sign the same whatever language the
        // device has.
        void Write(string key, int value) => text.Append(CultureInfo.InvariantCulture, $"{key}={value};");
        void Count(string key, int value) => Write(key, Math.Max(value, 0));
    }
}
