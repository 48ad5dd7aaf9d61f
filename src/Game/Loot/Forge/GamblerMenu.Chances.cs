/*
 * Turns a roll's drop weights into the coloured list of rarity percentages that ManualUpdate puts
 * on each offer.
 */
using vendrel.localization;

namespace Dunmere;

public sealed partial class GamblerMenu
{
    private static readonly string[] RarityChanceColors = ["#D7D2E3", "#7EDB84", "#4DA3FF", "#B56CFF", "#FF9A3D"];

    /// <summary>A line for each rarity that a kind of roll can give. The kind of extra decides it, and magic lifts it by one.</summary>
    public static string BuildChanceText(DropRewardSettings.RewardSettings? profile)
    {
        if (profile?.extra is not { } extra) return "";
        // Without a gear type that can drop there are no chances to show; the bow counts only once
        // one has been found.
        if (profile is { swordWeight: <= 0, shieldWeight: <= 0, armorWeight: <= 0 } && (profile.bowWeight <= 0 || !Logic.FoundBow))
            return "";
        int[] kinds = [extra.noneWeight, extra.baseCoefWeight, extra.baseValueWeight, extra.secondaryCoefWeight];
        float sum = kinds.Sum(weight => Math.Max(weight, 0));
        if (sum <= 0) return "";
        var magic = Data?.GetEffectiveForgeMagicChance(profile) ?? Math.Clamp(profile.magicChance, 0, 1);
        var weights = new float[RarityChanceColors.Length];
        // Four kinds spread over five rarities, each into its own and the one above. Weights 50,
        // 30, 15 and 5 with magic 0.2 give 40, 34, 18, 7 and 1 percent.
        for (var kind = 0; kind < kinds.Length; kind++)
        {
            weights[kind] += (1 - magic) * Math.Max(kinds[kind], 0);
            weights[kind + 1] += magic * Math.Max(kinds[kind], 0);
        }
        // Each share is rounded alone, so the lines need not add up to 100, and a share that
        // rounds to 0 is left out.
        return string.Join("\n ",
            from rarity in Enumerable.Range(0, weights.Length)
            let percent = (int)Math.Round(weights[rarity] / sum * 100)
            where percent > 0
            select $"<color={RarityChanceColors[rarity]}>{percent}% {Localization.Get($"r{rarity + 1}")}</color>");
    }
}
