/*
 * Checks the words and numbers by which gear is described, without opening a menu. Extra names a
 * single bonus, Describe sets a worn piece against an offered one line by line, and
 * ResolveAmountIcon picks the picture of a pile. The expected strings include the colour tags, so
 * a change of colour or order fails here too.
 */
namespace Dunmere.Tests;

/// <summary>What cards and popups say about gear.</summary>
public class GearTextTests : StateTest
{
    /// <summary>
    /// The ending of the key decides the form: _coef gives a percent, anything else a plain number,
    /// in either case of letters. At most two decimals are kept, so 12.254 becomes 12.25. Without a
    /// key, 0 gives no text and another value is called EXTRA.
    /// </summary>
    [Theory]
    [InlineData("crit_coef", 1.5f, "CRIT 1.5%")]
    [InlineData("atk_val", 3.00004f, "ATK 3")]
    [InlineData("LEECH_COEF", 12.254f, "LEECH 12.25%")]
    [InlineData("speed", 1250, "SPEED 1,250")]
    [InlineData("", 0, "")]
    [InlineData("", 2, "EXTRA 2")]
    public void Extra_stats(string key, float value, string text) =>
        Assert.Equal(text, GearText.Extra(new LootItemExtra { key = key, value = value }));

    [Fact]
    public void An_offer_beside_what_is_worn()
    {
        Assert.Equal("ATK 100 -> <color=#7CFF6B>120 (+20)</color>\nCRIT 1.5% -> <color=#7CFF6B>2% (+0.5%)</color>",
            GearComparison.Describe(Gear(LootItemType.Sword, 100, 1.5f), Gear(LootItemType.Sword, 120, 2)));
        // A bow's power is split into strength and arrows: 5000 reads as 3,000 with two arrows,
        // 8000 as 4,000 with three.
        Assert.Equal("POW 3,000 -> <color=#7CFF6B>4,000 (+1,000)</color>\nARW x2 -> <color=#7CFF6B>x3 (+x1)</color>",
            GearComparison.Describe(Gear(LootItemType.Bow, 5000), Gear(LootItemType.Bow, 8000)));
        // Equal values are white and have no difference in brackets.
        Assert.Equal("DEF 12 -> <color=#FFFFFF>12</color>",
            GearComparison.Describe(Gear(LootItemType.Shield, 12), Gear(LootItemType.Shield, 12)));
        // With nothing worn, the comparison starts from 0.
        Assert.Equal("HP 0 -> <color=#7CFF6B>7 (+7)</color>", GearComparison.Describe(null, Gear(LootItemType.Armor, 7)));
    }

    [Theory]
    [InlineData("def_coef", "\nDEF 0% -> <color=#7CFF6B>2.1% (+2.1%)</color>")]
    [InlineData(null, "")]
    public void An_offer_tells_which_extra_stat_the_worn_piece_takes_with_it(string? extra, string gained)
    {
        // Items is named because the Gear below hides its builder, and that one can give no other
        // extra than crit.
        var offered = Items.Gear(LootItemType.Sword, 120, extra: extra, value: 2.1f);
        // The worn 350 DEF is lost with the piece and comes last, in red. A bonus won stands
        // before it, counted from 0%.
        Assert.Equal($"ATK 100 -> <color=#7CFF6B>120 (+20)</color>{gained}\nDEF 350 -> <color=#FF6B6B>0 (-350)</color>",
            GearComparison.Describe(Items.Gear(LootItemType.Sword, 100, extra: "def_val", value: 350), offered));
    }

    [Theory]
    [InlineData(99, 0)]
    [InlineData(100, 1)]
    [InlineData(50_000, 2)]
    public void A_pile_looks_as_large_as_it_is(int amount, int picture)
    {
        Sprite[] icons = [Icons.Get("coin"), Icons.Get("coins"), Icons.Get("crystal")];
        // The steps are lower bounds: 99 is below 100 and keeps the first icon, 100 reaches the
        // second. 50,000 is past the fourth step, but there are three icons, so the last one is
        // used.
        Assert.Same(icons[picture], Chest.ResolveAmountIcon(amount, null, [0, 100, 1000, 10_000], icons));
    }

    private static LootItemData Gear(LootItemType type, int power, float crit = 0) => new()
    {
        kind = LootItemKind.Gear, gearType = type, amount = power,
        extra = crit == 0 ? null : new LootItemExtra { key = "crit_coef", value = crit },
    };
}
