/*
 * Checks how a build's equipment lines add up to effective stats, and that copying a build gives
 * an equal one with no shared parts.
 */
using static AdDirector.DunmereAdRewardStatKey;

namespace AdDirector.Tests;

public sealed class BuildSnapshotTests
{
    /// <summary>
    /// The weapon counts before the armor. With 10 percent and then a flat 10, 100 becomes 110 and
    /// then 120; the other way round it would be 121. In the first row 110 grows by 5 percent to
    /// 115.5, which counts as 116.
    /// </summary>
    [Theory]
    [InlineData(10, true, 5, true, 116)]
    [InlineData(10, false, 10, true, 121)]
    [InlineData(10, true, 10, false, 120)]
    [InlineData(2.5, false, -0.5, false, 102)]
    public void Lines_count_in_the_order_of_the_slots_and_halves_round_away_from_zero(
        float weapon, bool isWeaponPercent, float armor, bool isArmorPercent, int hp)
    {
        var build = new DunmereAdBuildSnapshot();
        build.equipped.armor.mainStat = new() { key = HP, value = armor, isPercent = isArmorPercent };
        build.equipped.weapon.extraStat = new() { key = HP, value = weapon, isPercent = isWeaponPercent };
        // The second number guards the build itself: its base of 100 must outlast the calculation.
        Assert.Equal((hp, 100), (DunmereAdBuildSnapshotUtility.CalculateEffectiveStats(build).hp, build.stats.hp));
    }

    [Fact]
    public void A_copy_is_equal_and_shares_nothing()
    {
        var source = new DunmereAdBuildSnapshot { snapshotId = "s", inventory = [new() { itemId = "coins" }], activeEffects = [new()] };
        source.glamour.equippedIds = ["hair", ""];
        var (copy, before) = (new DunmereAdBuildSnapshot(), Json.Write(source));
        DunmereAdBuildSnapshotUtility.Copy(source, copy);
        Assert.Equal(before, Json.Write(copy));

        // Writes into nested objects and list entries of the copy. Were one of them shared, the
        // source's JSON would change too.
        copy.equipped.bow.extraStat.value = copy.inventory[0].amount = copy.stats.hp = copy.magic.value = 7;
        copy.glamour.equippedIds[1] = copy.heroVisual.capeId = copy.activeEffects[0].label = "changed";
        Assert.Equal(before, Json.Write(source));
    }
}
