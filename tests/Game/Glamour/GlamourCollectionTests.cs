/*
 * Checks the glamour collection: gaining and levelling items, wearing them, set rewards, the
 * conversion of old looks, and the catalogue file itself. Most tests call Load, change the
 * collection through GlamourSystem and often Load again, which shows what the store kept. The last
 * three read the real catalogue, so editing that file can make them fail.
 */
namespace Dunmere.Tests;

public sealed class GlamourCollectionTests : CollectionTest
{
    [Fact]
    public void Copies_raise_an_item_level_by_level_also_past_the_end_of_its_table()
    {
        Load();
        var drops = Enumerable.Range(0, 8).Select(_ => Drop("cloak")).ToList();
        // The first copy already counts towards the 2 needed for level 1. Level 2 takes 3 more,
        // and so does level 3, because the last row of the table repeats.
        Assert.Equal([(0, 1), (1, 0), (1, 1), (1, 2), (2, 0), (2, 1), (2, 2), (3, 0)], drops.Select(d => (d.levelAfter, d.copiesAfter)));
        Assert.Equal((true, -1, 0, 2.5f), (drops[0].isNew, drops[0].levelBefore, drops[0].valueBefore, drops[0].valueAfter));
        // Values add up along the levels: 2.5 + 1 + 1 = 4.5 at level 2, and the repeated last row
        // makes it 5.5 at level 3.
        Assert.Equal((true, 4.5f, 5.5f, 3), (drops[7].leveledUp, drops[7].valueBefore, drops[7].valueAfter, drops[7].copiesToNext));
        Assert.Equal(["cosmetic_unlock_any 1", "cosmetic_unlock_cloak 1", "cosmetic_collect_duplicate 1"], Quests.Distinct());
    }

    [Fact]
    public void Every_owned_item_counts_worn_or_not_and_is_there_after_a_new_load()
    {
        Load();
        Drop("pot");
        Drop("crown");
        GlamourSystem.Equip("pot", raiseEvent: true, notifyPresentation: true);
        GlamourSystem.Equip("pot", raiseEvent: true, notifyPresentation: true);
        GlamourSystem.Equip("cloak", raiseEvent: true, notifyPresentation: true);
        // Wearing the pot a second time is no new event, and the cloak is not owned, so it cannot
        // be worn.
        Assert.Single(Quests, "cosmetic_equip 1");

        Logic.ResetTotals();
        Load();
        // Each 2.5 is rounded by itself.
        Assert.Equal(4, Logic.GlamourATKFlat);
        Assert.Equal(["hair", "pot", "", "", ""], Enum.GetValues<GlamourSlotType>().Select(GlamourSystem.GetEquippedId));
        // Wearing an item clears its mark as new, and that is stored too.
        Assert.Equal((false, true), (GlamourSystem.GetState("pot")!.isNew, GlamourSystem.GetState("crown")!.isNew));
    }

    [Fact]
    public void An_item_that_leaves_the_catalogue_is_taken_off_and_kept_for_its_return()
    {
        Load();
        var crown = Drop("crown").item!;
        GlamourSystem.Equip("crown", raiseEvent: false, notifyPresentation: false);
        Config.items.Remove(crown);
        Load();
        // Both the slot and the bonus are gone, though the store still remembers the crown.
        Assert.Equal(("", 0), (GlamourSystem.GetEquippedId(GlamourSlotType.Helmet), Logic.GlamourATKFlat));
        Config.items.Add(crown);
        Load();
        Assert.True(GlamourSystem.IsOwned("crown"));
    }

    [Fact]
    public void A_damaged_collection_starts_anew_with_one_warning()
    {
        Stored(("GlamourJson", "{\"items\":[{\"id\":\"crown\",\"lev"));
        Load();
        Load();
        Assert.Equal(["hair"], GlamourSystem.GetAllItems().Where(GlamourSystem.IsOwned).Select(item => item.id));
        Assert.Single(Lines, line => line.Level == LogLevel.Warning && line.Message.Contains("glamour"));
    }

    [Fact]
    public void A_complete_set_pays_once()
    {
        Logic.FoundComode = true;
        // The hair is owned from the start, so only the pot is missing.
        Assert.False(Load().ClaimGlamourSetRewards("cook"));
        Drop("pot");
        Assert.True(Load().ClaimGlamourSetRewards("cook"));
        // Each claim runs on a fresh load, so this refusal rests on what was stored.
        Assert.False(Load().ClaimGlamourSetRewards("cook"));
        Assert.Equal(300, Logic.Coins);
    }

    [Theory]
    [InlineData(1, "old.Helmet.pot", "wig", "pot")]
    [InlineData(7, "old.Helmet.crown", "hair", "")]
    public void Old_looks_become_items_once_and_lose_their_own_bonuses(int haircut, string helmet, string hairAfter, string helmetAfter)
    {
        SpriteCollection.Active = new() { Hair = [new(Wardrobe.DefaultHair), new("old.Hair.wig")] };
        Load().helmets = [new() { icon = "old.Helmet.pot", hp = 5, crit = 2, arrow = 1 }, new() { icon = "old.Helmet.crown" }];
        var cell = new HelmetSlot("Slot 1");
        Assert.Equal("<sprite=1>+5%\n<sprite=7>2% \n<sprite=14>+1 ", cell.Text);
        cell.BT_Select();
        // Selecting the first helmet applies its old crit bonus, which the conversion below must
        // take away again.
        Assert.Equal((1, 2), (Logic.HelmetActive, Logic.CritHelmet));
        (Logic.Haircut, Logic.HPSkillHaircut, Logic.HelmetUnlocked, Logic.Helmet) = (haircut, 3, 1, helmet);

        GlamourSystem.TryMigrateLegacyItems(refreshPresentation: false);
        // Haircut 1 is the index of the wig, while 7 is outside the list and leaves the default
        // hair. One unlocked helmet means only the pot, so a stored crown cannot be worn.
        Assert.Equal([hairAfter, helmetAfter], Enum.GetValues<GlamourSlotType>()[..2].Select(GlamourSystem.GetEquippedId));
        // The pot is owned in both cases and gives 2.5, rounded to 2, worn or not.
        Assert.Equal((0, 0, 2), (Logic.HPSkillHaircut, Logic.CritHelmet, Logic.GlamourATKFlat));
        Logic.HelmetUnlocked = 2;
        GlamourSystem.TryMigrateLegacyItems(refreshPresentation: false);
        // Two unlocked helmets would include the crown, but the conversion does not run again.
        Assert.False(GlamourSystem.IsOwned("crown"));
    }

    /// <summary>The hair that everybody is born with gives a new hero nothing.</summary>
    [Fact]
    public void Each_level_of_a_look_adds_something_to_the_hero()
    {
        foreach (var look in GlamourCatalog.Read()!.items.Where(look => look.statKind == GlamourStatKind.Flat))
        {
            // Level -1 stands for not owning the look, so level 0 must already give something,
            // except for the table of the born hair.
            for (var level = look.levelTable == "born" ? 1 : 0; level < 9; level++)
            {
                var (before, after) = (GlamourSystem.GetLevelValue(look, level - 1), GlamourSystem.GetLevelValue(look, level));
                // Compares rounded values, because the hero gets whole numbers: a step from 2.6 to
                // 3.4 would be 3 both times and add nothing.
                Assert.True(MathF.Round(after) > MathF.Round(before), $"{look.id} has {before} and, at level {level}, {after}.");
            }
        }
    }

    [Fact]
    public void Of_two_looks_with_one_id_the_first_counts_and_the_second_is_told()
    {
        var config = GlamourCatalog.Read()!;
        // Renaming an item would leave any set that lists its old id with an unknown one, which is
        // a mistake of its own.
        config.collectionSets.Clear();
        config.items[2].id = config.items[1].id;
        GlamourCatalog.Complete(config);
        Assert.StartsWith("assets/settings/glamour.json: items[2].id", Assert.Single(AssetFiles.Mistakes));
        GlamourSystem.Initialize(config);
        Assert.Same(config.items[1], GlamourSystem.GetDefinition(config.items[1].id));
    }

    [Theory]
    [InlineData("\"GOLDFIND\", \"statKind\": \"Percent\"", "\"GOLDFIND\", \"statKind\": \"Flat\"", "].statKind")]
    [InlineData("\"arrows\":", "\"arrow\":", "].levelTable")]
    [InlineData("\"maxTier\": 5", "\"maxTier\": 4", "].tier")]
    [InlineData("[\"hair_tousled_01\"", "[\"hair_tousled\"", "collectionSets[0].itemIds")]
    public void A_mistake_in_the_catalogue_names_file_and_field(string right, string wrong, string field)
    {
        var copy = Path.GetTempFileName();
        // The text to replace must occur in the real catalogue. If an edit there removes it, the
        // copy stays correct, nothing is thrown and the case fails.
        File.WriteAllText(copy, AssetFiles.ReadText(GlamourCatalog.File).Replace(right, wrong));
        var config = AssetFiles.Read<GlamourHallConfig>(copy);
        File.Delete(copy);
        var mistake = Assert.Throws<InvalidDataException>(() => GlamourCatalog.Complete(config)).Message;
        // The message names the catalogue, not the temporary copy that was read.
        Assert.StartsWith("assets/settings/glamour.json: ", mistake);
        // The mistake is reported where the broken reference is used: a renamed level table at the
        // item that asks for it, a lowered maxTier at an item's tier.
        Assert.Contains(field, mistake);
    }
}
