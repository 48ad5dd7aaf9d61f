/*
 * Checks which errand the hub's guide picks, as Guide.Current, and which widget it lights up for
 * it, as Guide.Target. A test sets the player's progress in Logic, opens the hub with a chest and
 * worn gear, reads the two, and often taps the target to see what is called next. PassLessons must
 * run before Open, and before a test's own progress values, because it overwrites Logic.Step. The
 * last tests turn to the padlocks on doors that are still closed and to the introduction that
 * opens one.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere.Tests;

/// <summary>What the hub lights up for a player who doesn't go the straight way.</summary>
public sealed class GuideTests : LootTest
{
    /// <summary>
    /// Asks for the current hub at every use, since each Open starts another one.
    /// </summary>
    private static HubGuide Guide => UpgraderMenu.instance!.Guide;

    [Fact]
    public void Work_on_another_page_lights_up_its_tab_and_work_on_the_open_page_comes_first()
    {
        // Two errands wait at once, a skill point and a sword to wear, so the open page decides
        // between them.
        Logic.SkillPointsTotal = Logic.SkillPoints = 1;
        Open([Gear(LootItemType.Sword, 20)]);
        Assert.Same(Board.chest[0], Guide.Target);

        // Neither errand is on this page, so a tab is lit up, and the sword's page wins over the
        // skill's.
        Tap("hub_stages");
        Assert.Equal("hub_hero", Guide.Target!.Name);
        Tap("hub_skills");
        Assert.Equal("Skill0", Guide.Target.Name);
    }

    [Fact]
    public void A_player_past_his_lessons_is_only_shown_what_makes_him_stronger()
    {
        PassLessons();
        var game = Open([Coins(5), Gear(LootItemType.Sword, 10), Gear(LootItemType.Sword, 30)], [Gear(LootItemType.Sword, 20)]);
        // With a sword of 20 worn, the one of 30 is called for, the coins and the sword of 10 are
        // passed over.
        Assert.Same(Board.chest[2], Guide.Target);
        Assert.Empty(Guide.AllWidgets<TutorialHand>(includeInactive: false));

        Interface.Tap(Guide.Target!);
        game.Wait(1);
        // The coins and the weaker swords are still there, yet the way into battle is next.
        Assert.Equal(ErrandKind.Play, Guide.Current!.Kind);
    }

    [Fact]
    public void Of_several_better_pieces_the_hand_points_at_the_best_and_the_rest_is_left_alone()
    {
        PassLessons();
        var game = Open([Gear(LootItemType.Sword, 21), Gear(LootItemType.Shield, 99), Gear(LootItemType.Sword, 71)],
            [Gear(LootItemType.Shield, 100)]);
        // No sword is worn, so both swords would help, and 71 beats 21. The shield of 99 is higher
        // but weaker than the worn 100.
        Assert.Same(Board.chest[2], Guide.Target);

        Interface.Tap(Guide.Target!);
        game.Wait(1);
        // Once 71 is worn, neither 21 nor 99 improves anything, so nothing but the battle calls.
        Assert.Equal((71, ErrandKind.Play), (Economy.GetClothes(0)!.amount, Guide.Current!.Kind));
    }

    /// <summary>
    /// In the first case the sword gains 45 (90 over 45), the shield 18 (100 over 82) and the bow 2
    /// (82 over 80), so the sword wins although the shield has the highest number. With a worn
    /// shield of 0 the shield gains 100. In the last case the bow gains 920 against 145 for the
    /// sword.
    /// </summary>
    [Theory]
    [InlineData(LootItemType.Sword, 82, 90, 100, 82)]
    [InlineData(LootItemType.Shield, 82, 90, 100, 0)]
    [InlineData(LootItemType.Bow, 1000, 190, 100, 82)]
    public void The_hand_points_at_the_kind_that_gains_most_and_first_at_an_empty_slot(
        LootItemType wanted, int bow, int sword, int shield, int wornShield)
    {
        PassLessons();
        Open(
            [
                Gear(LootItemType.Bow, bow), Gear(LootItemType.Sword, 50), Gear(LootItemType.Shield, shield - 1),
                Gear(LootItemType.Sword, sword), Gear(LootItemType.Shield, shield),
            ],
            [Gear(LootItemType.Bow, 80), Gear(LootItemType.Sword, 45), Gear(LootItemType.Shield, wornShield)]);
        var target = ((Chest)Guide.Target!).currentItem!;
        // Power is compared as well as kind, because the chest also holds a weaker sword and a
        // weaker shield that would be gains too.
        Assert.Equal((wanted, wanted switch { LootItemType.Bow => bow, LootItemType.Sword => sword, _ => shield }),
            (target.gearType, target.amount));
    }

    [Fact]
    public void What_is_taken_off_by_a_click_comes_into_sight_and_the_hand_points_at_it_until_it_is_worn_again()
    {
        PassLessons();
        // The shields have powers 5 to 58, all below the worn 90, so none of them competes with
        // the sword.
        var game = Open([.. Enumerable.Range(0, 54).Select(i => Gear(LootItemType.Shield, 5 + i))],
            [Gear(LootItemType.Sword, 900, 4), Gear(LootItemType.Shield, 90)]);
        game.Tap("WornSword").Wait(1).Picture("taken-off");
        // The sword goes to the end of the chest, behind 54 shields, where it would be out of
        // sight.
        Assert.Equal((900, 900), (Economy.chest[^1].amount, ((Chest)Guide.Target!).CurrentPower));
        // Being tappable proves that the board has scrolled to it.
        Assert.True(Interface.CanTap(Guide.Target));
        Assert.Single(Guide.AllWidgets<TutorialHand>(includeInactive: false));

        game.Tap("hub_skills").Step(2);
        Assert.Equal("hub_hero", Guide.Target!.Name);
        game.Tap("hub_hero").Wait(1);
        Interface.Tap(Guide.Target!);
        game.Wait(1);
        Assert.Equal((900, ErrandKind.Play), (Economy.GetClothes(0)!.amount, Guide.Current!.Kind));
    }

    [Fact]
    public void The_hand_at_the_way_into_battle_doesnt_lie_on_a_page_that_is_read()
    {
        // With an empty chest the errand is the battle, and its hand shows on the hero's page.
        var game = Open([]);
        Assert.NotEmpty(Guide.AllWidgets<TutorialHand>(includeInactive: false));
        // The hand has to go while another page is open and to come back with the hero's page.
        game.Tap("hub_boosters").Wait(0.5).Picture("guide/runes");
        Assert.Empty(Guide.AllWidgets<TutorialHand>(includeInactive: false));
        game.Tap("hub_hero").Wait(0.5);
        Assert.NotEmpty(Guide.AllWidgets<TutorialHand>(includeInactive: false));
    }

    [Fact]
    public void A_full_cauldron_is_brewed_and_drunk_before_more_gear_melts()
    {
        // Has to come first: it sets Step to 30, which the next line takes back to 6.
        PassLessons();
        (Logic.Step, Logic.MagicPot) = (6, 1);
        Logic.SetTutorialReward(6, 1);
        var game = Open([Gear(LootItemType.Sword, 10), Gear(LootItemType.Sword, 11)], [Gear(LootItemType.Sword, 20)]);
        var done = new List<ErrandKind>();
        // Does whatever is lit up three times in a row. The wait gives each errand time to finish
        // before the next one is read.
        while (done.Count < 3)
        {
            done.Add(Guide.Current!.Kind);
            Interface.Tap(Guide.Target!);
            game.Wait(2).Picture($"guide/after {done[^1]}");
        }
        // Both swords are weaker than the worn one. Melting them is called for here, but after the
        // potion.
        Assert.Equal([ErrandKind.Brew, ErrandKind.Drink, ErrandKind.Spoil], done);
    }

    [Theory]
    [InlineData("Pick a green one.")]
    [InlineData("Off to battle!")]
    [InlineData("Something waits for you here!")]
    public void The_words_appear_at_their_place_and_stay_there(string words)
    {
        PassLessons();
        // This hint follows the collecting of coins. The other two need a skill point to spend.
        var collects = words == "Off to battle!";
        Logic.Step = 6;
        Logic.SetTutorialReward(6, 1);
        (Logic.SkillPointsTotal, Logic.SkillPoints) = collects ? (0, 0) : (1, 1);
        if (collects) Logic.SetTutorialHandAfter(TutorialHand.PlayAfterLevelUp, 1);
        else Logic.SetTutorialHandAfter(TutorialHand.SkillHand, 1);
        var game = Open(collects ? [Coins(5)] : []);
        // Each hint has its own way there: collect the coins, open the skills page, or stay on the
        // first page.
        if (collects) game.Tap("Loot0");
        else if (words.StartsWith("Pick", StringComparison.Ordinal)) game.Tap("hub_skills");

        // Gathers every offset the hint has over 150 frames. Single fails if it moved, and also if
        // it never appeared, which leaves the set empty.
        var places = new HashSet<Vector2>();
        for (var frame = 0; frame < 150; frame++)
        {
            game.Step();
            // A hint with other words may come before the expected one and is not measured.
            if (Interface.Find("Hint") is { } hint && hint.AllWidgets<Label>().Single().Text == words) places.Add(hint.Offset);
        }
        game.Picture($"guide/{words}");
        Assert.Single(places);
    }

    [Fact]
    public void The_ring_of_a_card_that_is_half_scrolled_out_leaves_the_boards_title_alone()
    {
        PassLessons();
        var game = OpenFullBoard();
        // Position 1 is the start of the list and 0 its end. This scrolls 100 units down: with a
        // range of 400 it would give 0.75.
        Board.Scroll.VerticalPosition = 1 - 100 / Board.Scroll.Range.Height;
        game.Step(2).Picture("guide/half scrolled out");
        Assert.Same(Board.chest[0], Guide.Target);

        // The same pixels are read with the guide and without it. Any difference would be the ring
        // painted over the title.
        var withRing = Title();
        Guide.Active = false;
        Assert.Equal(Title(), withRing);

        SKColor[] Title()
        {
            // The step draws a new frame, without which a change to Guide.Active would not show.
            using var look = game.Step().Look();
            using var pixels = SKBitmap.FromImage(look);
            var (board, card) = (Board.Scroll.ConvertTo(Guide, Vector2.Zero), Board.chest[0].ConvertTo(Guide, Vector2.Zero));
            // A strip 60 pixels wide, from card.X - 20 to card.X + 39, in the row 20 pixels above
            // board.Y. It spans the left edge of the card, where the ring would stick out.
            return [.. Enumerable.Range(-20, 60).Select(x => pixels.GetPixel((int)card.X + x, (int)board.Y - 20))];
        }
    }

    [Fact]
    public void From_another_page_the_hand_leads_to_what_will_be_seen_on_the_return_however_far_down_the_player_was()
    {
        PassLessons();
        var game = OpenFullBoard();
        // Leaves the page scrolled to its end, while the better shield is the first card.
        Board.Scroll.VerticalPosition = 0;
        game.Tap("hub_skills").Step(2);
        Assert.Equal("hub_hero", Guide.Target!.Name);
        game.Tap("hub_hero").Step(2);
        // The target is the card at the start again, not something near the place the player left.
        Assert.Same(Board.chest[0], Guide.Target);
    }

    [Fact]
    public void Of_several_potions_the_hand_points_at_the_best_of_its_kind()
    {
        PassLessons();
        Logic.Step = 6;
        Logic.SetTutorialReward(6, 1);
        Logic.SaveMagic([22_000_012, 11_000_040, 22_000_016, 22_000_009]);
        var game = Open([]);
        // Potions are counted from zero, so Potion2 is the third entry, 22_000_016.
        Assert.Equal(("Potion2", ErrandKind.Drink), (Guide.Target!.Name, Guide.Current!.Kind));
        game.Picture("guide/best potion");
    }

    [Fact]
    public void What_the_forge_melts_before_the_cauldron_is_shown_calls_nobody_to_it()
    {
        PassLessons();
        (Logic.Step, Logic.MagicPot) = (4, 1);
        Logic.SetTutorialReward(4, 1);
        var game = Open([]);
        Assert.Equal(ErrandKind.Brew, Guide.Current!.Kind);

        // Changed while the hub is open: the guide has to drop the errand without a restart.
        Logic.SetTutorial(1, 0);
        game.Wait(0.5).Picture("guide/no cauldron");
        Assert.Equal(ErrandKind.Play, Guide.Current!.Kind);
    }

    [Fact]
    public void A_skill_point_that_comes_early_waits_until_the_first_gear_is_worn()
    {
        var game = Open([Gear(LootItemType.Sword, 20)]);
        while (!DataManager.IsSkillPointKillPending()) Economy.RecordSkillPointKill();
        // The kills are complete, but the sword still lies in the chest, so the point has to be
        // held back however long one waits.
        game.Wait(5);
        Assert.Equal(0, Logic.SkillPoints);

        // The tap puts the sword on, which releases the waiting point.
        Interface.Tap(Board.chest[0]);
        game.Wait(2);
        Assert.Equal(1, Logic.SkillPoints);
    }

    [Fact]
    public void Nothing_calls_in_the_moment_between_the_first_level_and_the_skill_point_after_it()
    {
        (Logic.Step, Logic.XP) = (1, 8);
        var game = Open([Coins(5)]);
        while (!DataManager.IsSkillPointKillPending()) Economy.RecordSkillPointKill();
        game.Tap("LevelUp").Wait(0.5).Tap("ChooseATK").Step();
        var called = new HashSet<ErrandKind>();
        // Every errand seen until the reward opens is kept, because one that flashes up for a
        // moment would escape a check at the end.
        game.Until(() =>
        {
            if (Guide.Current is { } errand) called.Add(errand.Kind);
            return Menus.rewardMenu!.onScene;
        }, 5, "The skill point");
        Assert.Empty(called);
    }

    [Theory]
    [InlineData("hub_glamour", "Opens at rebirth 1")]
    [InlineData("hub_forge", "Battles to go: 2")]
    [InlineData("ArenaLocked", "Opens at stage 8")]
    [InlineData("BoosterHp locked", "Battles to go: 15")]
    [InlineData("BoosterSkill locked", "Opens at stage 9")]
    public void The_door_to_what_is_not_found_yet_rattles_its_padlock_and_says_what_is_missing(string door, string missing)
    {
        var game = Open([]);
        // Set after Open, so that the doors count from no battle at all.
        Logic.Step = 0;
        game.Tap("hub_boosters").Wait(0.4);
        // Fetched before the tap, to catch the short swelling that follows it.
        var padlock = Interface.Find(door)!.AllWidgets<Padlock>().Single();
        // A scale above 1.1 within a second shows the rattle. The words are read a second later.
        game.Tap(door).Until(() => padlock.Scale.X > 1.1f, 1).Wait(1);
        Assert.Equal(missing, padlock.AllWidgets<Label>(includeInactive: false).Single().Text);
        game.Picture($"padlock {door}");
        // The pattern takes both menu types before onScene is asked, so neither of them may be
        // open.
        Assert.DoesNotContain(Scenes.FindAll<vendrel.Menu>(), menu => menu is GlamourHallMenu or GamblerMenu && menu.onScene);
    }

    [Fact]
    public void Of_two_padlocks_side_by_side_only_the_last_one_asked_speaks()
    {
        var game = Open([]);
        Logic.Step = 0;
        game.Tap("hub_forge").Wait(0.4).Tap("hub_glamour").Wait(0.4);
        var bubbles = ((Widget)UpgraderMenu.instance!.Object).AllWidgets<Padlock>().SelectMany(padlock => padlock.AllWidgets<Bubble>());
        // Single fails when both padlocks speak and when neither does. The forge was asked first,
        // so its bubble must have gone.
        Assert.Equal("Opens at rebirth 1", bubbles.Single(bubble => bubble.ActiveInHierarchy).AllWidgets<Label>().Single().Text);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_door_whose_introduction_had_to_wait_is_introduced_to_who_asks_for_it(bool byQuest)
    {
        var game = Open([]);
        Logic.FoundBooster_3 = false;
        game.Step();
        Assert.Single(Padlocks());
        // Queuing alone takes the padlock away. The introduction itself waits until somebody asks
        // for the door.
        DataManager.TryQueueFeatureUnlockPresentation(FeatureUnlockPresentationId.Forge);
        game.Step().Picture("guide/forge is due");
        Assert.Empty(Padlocks());

        // A quest that leads to the forge must give the same introduction as a tap on its door.
        if (byQuest) ((QuestMenu)Menus.questsMenu).NavigateToQuestTarget(new() { goAction = QuestGoAction.OpenCraftTab });
        else game.Tap("hub_forge");
        game.Until(() => Menus.busters3TutorialMenu!.onScene, 1, "The introduction").Wait(0.5).Tap("ok").Wait(1);
        // Confirming the introduction both marks the forge as found and opens it, without a second
        // tap.
        Assert.True(Logic.FoundBooster_3 && Menus.anvilGamblerMenu!.onScene);

        static IEnumerable<Padlock> Padlocks() => Interface.Find("hub_forge")!.AllWidgets<Padlock>(includeInactive: false);
    }

    /// <summary>More than fits into sight, with the only better piece at the start.</summary>
    private static HeadlessHost OpenFullBoard() =>
        Open([.. Enumerable.Range(0, 54).Select(static i => Gear(LootItemType.Shield, i == 0 ? 99 : 5))], [Gear(LootItemType.Shield, 90)]);

    /// <summary>
    /// Puts the player far enough that the first lessons no longer steer the guide. Tests that need
    /// an earlier step set it afterwards.
    /// </summary>
    private static void PassLessons()
    {
        Logic.Step = 30;
        Logic.FoundBooster_1 = Logic.FoundBooster_3 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        Logic.SetTutorial(2, 1);
        Logic.SetTutorialHand(TutorialHand.WearHand, 1);
    }
}
