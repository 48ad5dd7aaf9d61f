/*
 * Checks how potions are generated, encoded as numbers, shown and drunk. Hero stores the stats
 * that decide which kinds are on offer and how strong they are, and the tests then generate
 * potions from queued draws or build payloads by hand.
 */
namespace Dunmere.Tests;

public sealed class PotionTests : EconomyTest
{
    private static void Hero(int level, int atk = 23, int atkSteps = 10) =>
        Stored(("Level", level), ("ATK", atk), ("ATKarrN", atkSteps), ("HP", 30), ("DEF", 10), ("XParrN", 1), ("XParrOld", 5));

    [Theory]
    [InlineData(10, 0, "0..70", "0..45", "0..30")]
    [InlineData(11, 40, "0..70", "0..45", "0..30")]
    [InlineData(11, 39, "0..72", "0..47", "0..32")]
    [InlineData(12, 40, "0..72", "0..47", "0..32")]
    [InlineData(30, 0, "0..79", "0..54", "0..39")]
    public void The_kinds_on_offer_follow_the_level_and_the_caps(int level, int crit, params string[] draws)
    {
        Hero(level);
        Logic.Crit = crit;
        // The draws 25 and 15 each lie just past a share of that size, so the next range is
        // smaller by it: 70, 45, 30.
        Draws(25, 15, 5, 2);
        Economy.TryGenerateLegacyPotionValue(1, false, out _);
        // Level 11 adds a kind of weight 2 while crit is below 40. At level 12 the total is 72
        // even with crit at 40, so another kind has joined.
        Assert.Equal(draws, Drawn.Take(3));
    }

    [Theory]
    [InlineData(3, false, 1.3, 1.7)]
    [InlineData(9, false, 1.6, 2.0)]
    [InlineData(1, true, 2.9, 3.3)]
    public void A_potion_is_as_strong_as_the_next_level_up_allows(int count, bool cool, double low, double high)
    {
        Hero(5);
        var gain = GainOfAttack();
        // Stored again, so that the potion is made from the same stats the gain was measured on.
        Hero(5);
        // The small addition keeps a product that lands just under a whole number from being cut
        // to the one below. The number queued is the lowest power of the expected range.
        Draws(25, 0, (int)(low * gain + 0.001));
        Economy.GenerateMagic(count, cool);
        Assert.Equal($"{(int)(low * gain + 0.001)}..{(int)(high * gain + 0.001)}", Drawn[^1]);
        Assert.True(DataManager.TryDecodeLegacyMagicValue(Economy.GetMagic(0), out var potion));
        Assert.Equal(("atk", (int)(low * gain + 0.001)), (potion.id, potion.power));
        Assert.Equal(Economy.magic, Logic.GetMagic());
    }

    private static int GainOfAttack() => Logic.GetNextATK() - Logic.ATK;

    [Theory]
    [InlineData(44_000_000, null)]
    [InlineData(55_000_007, "crit")]
    [InlineData(77_000_002, "burn")]
    [InlineData(98_999_999, "leech")]
    [InlineData(99_000_001, null)]
    [InlineData(5, null)]
    public void A_code_names_its_potion(int code, string? id)
    {
        // The leading digits choose the kind and the rest is the power: 55_000_007 is crit 7.
        // Leech reaches up to 98_999_999; when no kind fits, potion is null.
        DataManager.TryDecodeLegacyMagicValue(code, out var potion);
        Assert.Equal(id, potion?.id);
    }

    [Fact]
    public void Drinking_raises_the_stat_for_good()
    {
        // The perk lifts 10 to 12.5, which counts as 12. Ids match in either case, while an
        // unknown id or a power of 0 is refused and changes nothing.
        Economy.prestigePerkDatabase = Perk(PrestigePerkEffectKey.CauldronPotionsMoreStats, 25);
        Assert.True(Economy.ApplyPotion(new() { id = "HP", power = 10 }, true));
        Assert.True(Economy.ApplyPotion(new() { id = "leech", power = 2 }, false));
        Assert.False(Economy.ApplyPotion(new() { id = "mana", power = 2 }, false));
        Assert.False(Economy.ApplyPotion(new() { id = "hp" }, false));
        Assert.Equal((12, 2), (Logic.HPMagic, Logic.Leech));
    }

    [Fact]
    public void The_catalogue_may_know_more_potions()
    {
        Economy.potionCatalog = new() { definitions = [new() { id = "Mana", effectType = PotionEffectType.Crit }] };
        // Mana gets its text from the catalogue's effect type. Ink is unknown there and shows its
        // bare power, and a potion without power shows nothing.
        Assert.Equal(["CRIT +5%", "ATK 12", "3", ""],
            new PotionPayload[]
            {
                new() { id = "mana", power = 5 },
                new() { id = "atk", power = 12 },
                new() { id = "ink", power = 3 },
                new() { id = "atk" },
            }
                .Select(Economy.GetPotionDisplayText));
        // Mana has no number of its own and is stored as the bare 99_000_000, whereas leech adds
        // 8.
        Assert.Equal((99_000_000, 99_000_008), (DataManager.GetPotionStorageValue("mana"), DataManager.GetPotionStorageValue("LEECH")));
    }
}
