/*
 * Compares the staged glamour hall with the game's own catalogue, formatter and level values, and
 * plays its reveals. Tests of the reader call it directly, while several others call Begin, which
 * opens a canvas with the hall, popup and list held in the fields, and two rewards. They then let
 * _host run until the hall waits for a decision or is complete. Whatever a test changes on those
 * fields has to be set before Begin, and decisions arrive in Seen through the handler that Begin
 * attaches.
 */
using Dunmere;
using vendrel.localization;
using static AdDirector.DunmereAdGlamourConfigReader;

namespace AdDirector.Tests;

/// <summary>The staged hall, and all that it reaches of the real game by name: each of those would fail in silence.</summary>
public sealed class StagedGlamourTests : EngineTest
{
    private readonly HeadlessHost _host = new();
    private readonly DunmereAdGlamourPresenter _hall = new() { glamourConfig = AdWardrobe.ReadGlamourConfig() };
    private readonly DunmereAdGlamourPopupPresenter _popup = new();
    private readonly Grid _list = new("content");

    [Fact]
    public void The_games_catalogue_is_read_whole_and_named_and_every_look_has_its_icon()
    {
        AdWardrobe.Open();
        var (real, read) = (GlamourCatalog.Read()!.items, ReadDefinitions(_hall.glamourConfig));

        Assert.NotEmpty(real);
        // Each look becomes one line of text, so order and content are compared together. Slot and
        // rarity are compared by their written names, and the game's stat kind is turned into the
        // flag that the staged look carries.
        Assert.Equal(
            real.Select(item => $"{item.id} {item.spriteId} {item.slot} {item.rarity} {item.tier} {item.statId} "
                + $"{item.statKind == GlamourStatKind.Percent} "
                + $"{string.Concat(item.levels.Select(level => (level.copiesToNext, level.value)))}"),
            read.Select(look => $"{look.id} {look.spriteId} {look.slot} {look.rarity} {look.tier} {look.statId} "
                + $"{look.statIsPercent} {string.Concat(look.levels.Select(level => (level.copiesToNext, level.value)))}"));
        Assert.Equal("Straw Hat", read.Single(look => look.id == "helmet_straw_02").displayName);
        Assert.All(read, look => Assert.NotNull(DunmereAdGlamourVisualResolver.ResolveIcon(look)));

        (real[0].icon, real[0].iconColor) = (Icons.Get("coin"), Palette.Gold);
        Assert.Equal((real[0].icon, Palette.Gold), (ReadDefinition(real[0])!.icon, ReadDefinition(real[0])!.iconColor));
    }

    [Fact]
    public void Numbers_are_written_by_the_games_formatter()
    {
        AdWardrobe.Open();
        Localization.SetLanguage("DE");
        // German tells the formatter apart from an invariant one, which would write 12,000 and
        // 7.5%. Both texts are made before the service is unregistered, and it is unregistered
        // before the assertion, so a failed comparison doesn't leave it behind.
        var written = (FormatWholeNumber(12000), FormatPercent(7.5f));
        Localization.Unregister(Localization.Service!);
        Assert.Equal(("12.000", "7,5%"), written);
    }

    [Fact]
    public void Members_of_the_wrong_kind_fall_back_and_entries_without_an_id_are_dropped()
    {
        object?[] items =
        [
            null,
            new { id = " " },
            new
            {
                id = "a", spriteId = " ", slot = "cape", rarity = "legendary", tier = -3,
                levels = new[] { new { copiesToNext = 0, value = 2.0 } },
            },
        ];
        // The null entry and the one with a blank id are dropped, which leaves one. Its blank
        // spriteId gives way to the id, "cape" is matched regardless of case, the unknown rarity
        // becomes None, and tier -3 is raised to 1.
        var look = Assert.Single(ReadDefinitions(new { items }));
        Assert.Equal(("a", DunmereAdGlamourSlot.Cape, DunmereAdRewardRarity.None, 1), (look.VisualId, look.slot, look.rarity, look.tier));
        // Zero copies are raised to 1, and the value 2.0 is read as 0 because it is a double where
        // a float is wanted.
        Assert.Equal((1, 0f), (look.levels[0].copiesToNext, look.levels[0].value));
    }

    [Fact]
    public void The_games_live_components_are_stripped_and_their_sounds_kept()
    {
        var sounds = new UISoundPlay
        {
            hitAnvilSound = [Sounds.Anvil], freeCraftSound = Sounds.CraftFree, coinsCraftSound = Sounds.CraftCoins,
            crystalsCraftSound = Sounds.CraftCrystals,
        };
        var imported = new Widget("Glamour") { Components = { new Animator(), sounds, new AdsBannerFixer(), new CheckWebgl() } };
        Begin(imported);

        var bridge = imported.Get<DunmereAdGlamourRollSoundBridge>()!;
        // Of the four components only the Animator stays, and the bridge that took over the sounds
        // comes after it.
        Assert.Equal([typeof(Animator), bridge.GetType()], imported.Components.Select(component => component.GetType()));
        Assert.Equal([Sounds.Anvil, Sounds.CraftFree, Sounds.CraftCoins, Sounds.CraftCrystals],
            [.. bridge.hitAnvilSound, bridge.freeCraftSound, bridge.coinsCraftSound, bridge.crystalsCraftSound]);
        // The animator finds the operation by its name, so the bridge has to be registered under
        // the name of the method it replaces.
        Assert.Same(bridge, imported.Get<Animator>()!.Operations[nameof(sounds.PlayHitAnvilSound)].Target);
    }

    [Fact]
    public void Equip_and_OK_in_quick_succession_decide_only_one_reveal()
    {
        Begin();
        _host.Until(() => _hall.IsWaitingForDecision);
        // The first reward has an id that the catalogue lacks, so the look shown here is found by
        // the reward's slot, Cape.
        Assert.Equal("cape_sack_03", _popup.ProductionDefinition!.id);
        _popup.HandleEquip();
        Assert.False(_hall.IsWaitingForDecision);
        _popup.HandleOk();
        _host.Wait(3);

        // The second press came while no decision was awaited and must not count for the next
        // reveal. After the wait the hall stands at the second reward with its popup open, still
        // undecided.
        Assert.Equal(["decided 0"], Seen);
        Assert.True(_hall.IsWaitingForDecision && _popup.Object.Active);
    }

    [Fact]
    public void A_batch_reveals_by_itself_and_wears_nothing()
    {
        // The mode is set before the canvas opens. From there no handler is called, so the hall
        // has to reach its end within the limit by itself, without raising DecisionCompleted.
        _hall.revealMode = DunmereAdGlamourPresenter.RevealMode.AutoBatch;
        Begin();
        _host.Until(() => _hall.IsComplete, limit: 4);

        var collection = _hall.stageSetup!.GetWorkingSnapshot().glamour;
        Assert.Contains("helmet_jester_12", collection.unlockedIds);
        Assert.Empty(collection.equippedIds);
        Assert.Empty(Seen);
    }

    [Fact]
    public void The_shipped_popup_names_the_bonus_of_a_level_and_of_the_next_as_the_game_does()
    {
        AdWardrobe.Open();
        Open(new Canvas { Components = { new DunmereAdMenuStageSetup() }, Children = { AdGlamourBoard.Create() } });
        _host.Wait(0.1);
        var (hall, popup) = (Scenes.Find<DunmereAdGlamourPresenter>()!, Scenes.Find<DunmereAdGlamourPopupPresenter>(true)!);
        var (items, levels) = (GlamourCatalog.Read()!.items, new HashSet<int>());
        foreach (var look in ReadDefinitions(hall.glamourConfig))
        {
            hall.OpenCollectionItem(look);
            if (popup.levelLabel!.Text.Length == 0) continue;
            // The label counts levels from 1 and the catalogue from 0, so "Lv.3" gives index 2.
            var (item, level) = (items.Find(item => item.id == look.id)!, int.Parse(popup.levelLabel.Text["Lv.".Length..]) - 1);
            levels.Add(level);
            // The leading space keeps a bonus of 5 from matching a text that ends in 15.
            Assert.EndsWith(" " + Bonus(item, level), popup.statLabel!.Text);
            // The last level has no next one: with three levels, index 2 is not checked here.
            if (level + 1 < item.levels.Count) Assert.EndsWith(" " + Bonus(item, level + 1), popup.statNextLevelLabel!.Text);
        }
        // Looks without a level text are skipped above, so this makes sure that the first three
        // levels were really checked.
        Assert.Superset(new HashSet<int> { 0, 1, 2 }, levels);

        static string Bonus(GlamourItemDefinition item, int level) => GlamourSystem.GetLevelValue(item, level) is var value
            && item.statKind == GlamourStatKind.Percent ? FormatPercent(value) : FormatWholeNumber((int)MathF.Round(value));
    }

    [Fact]
    public void A_look_pays_on_the_stage_what_its_popup_names()
    {
        AdWardrobe.Open();
        var (hero, looks) = (AdBuilds.Read("forged"), ReadDefinitions(_hall.glamourConfig));
        // The same hero collects all the rewards, so the stats are taken anew before each one and
        // the difference belongs to that reward alone.
        foreach (var reward in AdBuilds.ReadRewards("glamour").rewards)
        {
            var before = DunmereAdBuildSnapshotUtility.CalculateEffectiveStats(hero);
            DunmereAdMenuRewardApplier.Apply(hero, reward);
            var after = DunmereAdBuildSnapshotUtility.CalculateEffectiveStats(hero);
            var look = looks.Single(look => look.id == reward!.itemId);
            var (had, has) = look.statId == "DEF" ? (before.defense, after.defense) : (before.arrows, after.arrows);
            // A percentage counts from the stat as it was before: 5% of 200 must add 10. The
            // tolerance of 0.5 leaves room for rounding.
            Assert.Equal(look.statIsPercent ? had * look.ValueAt(0) / 100 : look.ValueAt(0), has - had, 0.5f);
        }
    }

    [Fact]
    public void Every_take_begins_with_the_same_looks()
    {
        Begin();
        _host.Until(() => _hall.IsWaitingForDecision);
        var owned = _hall.stageSetup!.GetWorkingSnapshot().glamour.unlockedIds;
        // Where keeps the order of this list, so the expected names follow it and not the order in
        // which the looks are owned. The four names that are missing below must not be owned.
        string[] asked = ["Beard.Hive", "Beard.Milk", "Beard.Noodle", "Beard.Octopus", "Helmet.Dragon", "Helmet.Straw", "Helmet.Wizard"];
        Assert.Equal(["Beard.Milk", "Helmet.Dragon", "Helmet.Straw"], asked.Where(look => owned.Contains("vendrel.Bonus." + look)));
    }

    [Fact]
    public void A_list_that_has_a_card_gets_more_of_its_kind()
    {
        // The unusual width marks the card that is there before the hall opens. The count shows
        // that it serves as one of the looks, and the width that the others are made after it.
        _list.Children.Add(new Template("Card", static () => new AdPictureButton("Card")
        {
            Width = 77, Components = { new DunmereAdGlamourSlotView() },
        }).Create());
        Begin();
        _host.Until(() => _hall.IsWaitingForDecision);
        Assert.Equal(GlamourCatalog.Read()!.items.Count, _list.Children.Count);
        Assert.All(_list.Children.Cast<Widget>(), card => Assert.Equal(77, card.Width));
    }

    /// <summary>
    /// Call it once in a test, since each call attaches another handler and decisions would be
    /// noted twice. The handler is attached before the canvas opens, so that no early decision is
    /// missed.
    /// </summary>
    private void Begin(Widget? imported = null)
    {
        DunmereAdMenuRewardEntry[] rewards =
        [
            new() { kind = DunmereAdMenuRewardKind.Glamour, itemId = "unknown", glamourSlot = DunmereAdGlamourSlot.Cape },
            new() { kind = DunmereAdMenuRewardKind.Glamour, itemId = "helmet_jester_12" },
        ];
        var setup = new DunmereAdMenuStageSetup
        {
            sceneType = DunmereAdMenuStageSetup.MenuSceneType.Glamour,
            rewardSequence = new() { rewards = rewards },
        };
        _hall.DecisionCompleted += index => Seen.Add($"decided {index}");
        Open(new Canvas
        {
            Components = { setup, _hall },
            Children =
            {
                _list,
                new Widget { Components = { _popup } },
                imported,
            },
        });
    }
}
