/*
 * Reads the game's real settings through DataManager.Authored and checks rules that a well-formed
 * file can still break, such as complete indexes, prices above zero and titles that have a text.
 * Most tests look only at the loaded data, while Seconds also writes a skill state to the store
 * for the calculator to total. The last test points the asset root at a folder with an altered
 * file and loads everything again.
 */
using System.Text.RegularExpressions;
using vendrel.localization;

namespace Dunmere.Tests;

/// <summary>What the game needs of its own content, beyond files that can be read.</summary>
public sealed class AuthoredSettingsTests : EconomyTest
{
    private readonly DataManager _authored = DataManager.Authored();

    [Fact]
    public void Skills_take_over_from_the_old_list_and_cost_what_kills_pay()
    {
        var skills = _authored.skillCatalogV2!.skills;
        // Sorted, the old indexes must be exactly 0 up to skillCount - 1, so a gap fails as well
        // as a double.
        Assert.Equal(Enumerable.Range(0, DataManager.skillCount), skills.Select(s => s.legacyIndex).Order());
        Assert.Contains(skills.Single(s => s.id == "legacy_skill_4").levels[0].effects, e => e.type == SkillEffectType.FrozenCharges);
        Assert.All(skills, s => Assert.Equal((5, 1), (s.MaxLevel, s.activateCostSkillPoints)));
    }

    [Theory]
    [InlineData(SkillEffectType.FrozenCharges, SkillEffectType.FrozenDurationSeconds)]
    [InlineData(SkillEffectType.InvincibleCharges, SkillEffectType.InvincibleDurationSeconds)]
    public void What_lengthens_a_spell_does_so_whichever_skill_gives_the_spell(SkillEffectType uses, SkillEffectType seconds)
    {
        // Groups skills by the first effect of their first level; further effects of a skill don't
        // count here.
        var skills = _authored.skillCatalogV2!.skills.ToLookup(skill => skill.levels[0].effects[0].type, skill => skill.id);
        foreach (var spell in skills[uses])
            foreach (var longer in skills[seconds])
                Assert.True(Seconds(spell, longer) > Seconds(spell), $"{longer} shortens {spell}.");
        // Without a skill that lengthens, the loops above would pass without checking anything.
        Assert.NotEmpty(skills[seconds]);
    }

    /// <summary>
    /// Stores the given skills as active at level 1 and lets the calculator add them up. Taking the
    /// larger of the two durations lets one helper serve both the ice and the invincibility.
    /// </summary>
    private int Seconds(params string[] skills)
    {
        var state = new SkillV2State { skills = [.. skills.Select(id => new SkillV2Entry { id = id, level = 1, activeInRun = true })] };
        SlotPrefs.SetString("SkillV2State", Json.Write(state));
        var totals = SkillV2Calculator.GetActiveTotals(_authored.skillCatalogV2);
        return Math.Max(totals.frozenDurationSeconds, totals.invincibleDurationSeconds);
    }

    [Fact]
    public void Each_effect_of_a_rebirth_can_be_bought_and_none_makes_things_free()
    {
        var perks = _authored.prestigePerkDatabase!.perks;
        // Leaves out the two lowest values of the enum. The others must each have a perk, and a
        // perk with one of those two would fail too.
        Assert.Equal(Enum.GetValues<PrestigePerkEffectKey>().Skip(2), perks.Select(p => p.EffectKey).Distinct().Order());
        Assert.Distinct(perks.Select(p => p.ID));
        // The price of buying each perk up to its highest level, all added together.
        Assert.InRange(perks.Sum(p => Enumerable.Range(1, p.MaxLevel).Sum(p.GetCostForLevel)), 150, 250);
        // Adds up the discount with all levels bought: two perks of 5 levels at 5 each would just
        // reach the limit of 50.
        Assert.InRange(perks.Where(p => p.EffectKey == PrestigePerkEffectKey.ForgeCostsLessGold).Sum(p => p.MaxLevel * p.EffectValue),
            1, 50);
    }

    [Fact]
    public void Hurrying_always_costs_something_and_never_less_than_before()
    {
        var prices = _authored.boosterCoinPricesConfig!;
        Assert.All(_authored.boosterUIConfig!.entries, booster =>
        {
            Assert.True(prices.TryGetCrystalTable(booster!.timerName, out var table));
            // The first price is above zero and none is lower than the one before, so the whole
            // table is above zero; equal neighbours are allowed.
            Assert.True(table[0] > 0 && table.SequenceEqual(table.Order()));
        });
        Assert.True(prices.TryGetGenerateMagicCrystalsTable(out _) && prices.TryGetResurrectCrystalTable(out _));
    }

    [Fact]
    public void Every_title_has_a_text()
    {
        // Subset takes the larger set first, so a key that is missing from the English texts
        // fails, while a text that nobody uses does not.
        var texts = LocalizationFiles.Load("texts", "EN").Entries.Select(e => e!.Key).ToHashSet();
        Assert.Subset(texts, (HashSet<string?>)
        [
            .. _authored.skillCatalogV2!.skills.Select(s => s.titleKey),
            .. _authored.prestigePerkDatabase!.perks.SelectMany(p => new[] { p.TitleKey, p.DescriptionKey }),
            .. _authored.potionCatalog!.definitions.Select(p => p.titleLocalizationKey),
            .. _authored.boosterUIConfig!.entries.Select(e => e!.descriptionKey),
        ]);
    }

    /// <summary>
    /// $0 puts the matched text back behind the inserted empty list. Three weights of zero are a
    /// mistake, but with only sword and shield at zero the armor can still be drawn. A null mistake
    /// means that the file is accepted.
    /// </summary>
    [Theory]
    [InlineData("\"freeRollsBeforeCooldown\"", "\"crystalsCosts\": [], $0", "crystalsCosts is empty")]
    [InlineData("\"(sword|shield|armor)Weight\": \\d+", "\"$1Weight\": 0", "freeReward has no kind of gear with a weight")]
    [InlineData("\"(sword|shield)Weight\": \\d+", "\"$1Weight\": 0", null)]
    [InlineData("\"qualities\": \\[[^]]*\\]", "\"qualities\": []", null)]
    public void Rolls_that_are_free_or_give_nothing_are_mistakes(string pattern, string replacement, string? mistake)
    {
        var folder = Directory.CreateTempSubdirectory();
        Directory.CreateDirectory(Path.Combine(folder.FullName, "settings"));
        File.WriteAllText(Path.Combine(folder.FullName, "settings", "drops.json"),
            Regex.Replace(AssetFiles.ReadText("settings/drops.json"), pattern, replacement));
        // The real file has to be read before the root moves, because the new folder holds nothing
        // but drops.json.
        AssetFiles.Root = folder.FullName;
        var drops = DataManager.Authored().dropRewardSettings!;
        // Settings with a mistake come back without coin prices, so their presence tells that the
        // file was accepted.
        Assert.Equal(mistake is null, drops.coinsCosts.Length > 0);
        if (mistake is not null) Assert.StartsWith($"assets/settings/drops.json: {mistake}", AssetFiles.Mistakes[0]);
    }
}
