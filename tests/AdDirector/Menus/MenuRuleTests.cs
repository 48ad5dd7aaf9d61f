/*
 * Checks how rewards change a build and how the menu presenters lead through them. Begin hands the
 * rewards to the shared _setup, hangs the widgets under the shared canvas and opens the stage;
 * after that the tests call the presenters or tap buttons and wait for the motion to finish. The
 * result is read from the output snapshot, from texts on the widgets and from the floating numbers
 * on the canvas. Widget names are part of what is tested, so renaming one here breaks the lookup.
 */
using static AdDirector.DunmereAdMenuRewardKind;
using static AdDirector.DunmereAdMenuStageSetup;
using static AdDirector.DunmereAdRewardStatKey;

namespace AdDirector.Tests;

/// <summary>Setup, deck and anvil on bare widgets, which they find by name.</summary>
public sealed class MenuRuleTests : EngineTest
{
    private readonly HeadlessHost _host = new();
    private readonly DunmereAdMenuStageSetup _setup = new() { inputSnapshot = new(), outputSnapshot = new() };
    private readonly Canvas _canvas = new();

    private DunmereAdBuildSnapshot Output => _setup.outputSnapshot!;

    [Fact]
    public void Stacks_never_count_below_nothing_and_a_looks_halves_go_to_the_even_number()
    {
        // The stack of -5 counts as 0 before 50 is added, and an amount of 0 counts as one piece,
        // which makes 51.
        var build = new DunmereAdBuildSnapshot { stats = { hp = 105 }, inventory = [new() { itemId = "dm.currency.coins", amount = -5 }] };
        DunmereAdMenuRewardApplier.Apply(build, new() { kind = Coins, amount = 50 });
        DunmereAdMenuRewardApplier.Apply(build, new() { kind = Coins, amount = 0 });
        DunmereAdMenuRewardApplier.Apply(build, new()
        {
            kind = Glamour, glamourSlot = DunmereAdGlamourSlot.Cape,
            mainStat = new() { key = HP, value = 10, isPercent = true }, extraStat = new() { key = ATK, value = -2.5f },
        });

        Assert.Equal(51, Assert.Single(build.inventory).amount);
        // Ten percent of 105 is 10.5, which rounds to 10 and gives 115. The loss of 2.5 rounds to
        // 2 and leaves an attack of 8.
        Assert.Equal((115, 8), (build.stats.hp, build.stats.attack));
        // The entry has no item id, so the cape gets a general one.
        Assert.Equal(["", "", "", "dm.glamour", ""], build.glamour.equippedIds);
    }

    [Fact]
    public void The_panels_button_walks_through_the_rewards_of_its_kind_of_stage()
    {
        var (button, state, comparison) = (new Button { Name = "Go" }, new Label { Name = "State" }, new Label { Name = "Comparison" });
        var crit = new Label { Name = "Crit" };
        var sword = Sword("new", 12);
        sword.extraStat = new() { key = CRIT, value = 2.5f, isPercent = true };
        _canvas.Add<DunmereAdMenuFormatView>();
        // The glamour entry does not belong to this kind of stage and is left out, so the panel
        // counts to 2 and not to 3.
        Begin(MenuSceneType.LootDropEquip, [new() { kind = Glamour }, sword, new() { kind = Coins }],
            new Widget("AdMenuPanel") { Children = { state, comparison, button } }, crit);
        Assert.False(button.Active);

        _host.Wait(0.3);
        Assert.Equal("Weapon  ATK +12  CRIT +2.5%", comparison.Text);
        // Notes button and state before each tap. The limit of 9 ends the loop if the button
        // should fail to switch itself off.
        for (; button.Interactable && Seen.Count < 9; _host.Tap("Go")) Seen.Add($"{button.Text}: {state.Text}");
        Seen.Add($"{button.Text}: {state.Text}");

        Assert.Equal(
            [
                "EQUIP: Ready to apply 1/2", "NEXT: Applied 1/2. Ready for next.", "CLAIM: Ready to apply 2/2",
                "DONE: Applied 2/2. Ready to save build.",
            ],
            Seen);
        Assert.Equal("<sprite=7>\n2.5%", crit.Text);
        Assert.Equal(["<color=green>ATK +12</color>", "<color=green>CRIT +2.5%</color>"], Numbers());
        // Rewards go into a working copy; the input build must stay as it was.
        Assert.Null(_setup.inputSnapshot!.equipped.WeaponItemId);
        _host.Wait(2.5);
        Assert.Empty(Numbers());
    }

    /// <summary>
    /// The first case shows that the host is portrait and that the misspelt name does not match it.
    /// In the second case "Landscape" does not match, so the first view is shown.
    /// </summary>
    [Theory]
    [InlineData("Menu_Lanscape", "Portrait", false)]
    [InlineData("SQUARE portrait", "Landscape", true)]
    public void The_view_of_the_format_is_shown_or_else_the_first(string first, string second, bool showsFirst)
    {
        Widget[] views = [new(first), new(second)];
        foreach (var view in views) view.Add<DunmereAdMenuFormatView>().InferFormatFromName();
        Begin(MenuSceneType.LootDropEquip, [], views);
        Assert.Equal([showsFirst, !showsFirst], views.Select(view => view.Active));
    }

    [Fact]
    public void A_box_opens_in_its_place_worn_gear_comes_back_and_a_spoil_on_the_deck_gives_nothing()
    {
        _setup.inputSnapshot!.equipped.weapon = new() { itemId = "old", mainStat = new() { key = ATK, value = 8 } };
        var deck = new DunmereAdLootDeckPresenter();
        var cards = Enumerable.Range(0, 3).Select(i => AdMenuPieces.LootCard($"{i}", $"spoil {i}")).ToList();
        Begin(MenuSceneType.LootDropEquip,
            [Sword("a", 8), new() { kind = LootBox, rewards = [Sword("x", 4), Sword("y", 9)] }, Sword("hidden", 1)],
            new Row("desk") { Components = { deck }, Children = { cards } });

        deck.HandleSlotClicked(1);
        // Comes while the box is still opening and must be ignored; otherwise the first sword
        // would be put on.
        deck.HandleSlotClicked(0);
        _host.Wait(0.3);
        // The opened box makes four rewards for three cards, so slot 3 has no card and the click
        // does nothing.
        deck.HandleSlotClicked(3);
        Assert.Empty(_setup.GetWorkingSnapshot().inventory);
        // The worn sword has 8: an equal value gets no sign, a lower one sprite 13 and a higher
        // one sprite 12.
        Assert.Equal(["ATK 8", "ATK 4 <sprite=13>", "ATK 9 <sprite=12>"], cards.Select(card => card.Text("maintext")!.Text));

        deck.HandleSlotClicked(1);
        _host.Wait(0.3);
        deck.HandleSlotSpoilClicked(0);
        _host.Wait(0.3);
        // The old sword took the place of "x" in slot 1. Spoiling "a" in slot 0 then moved the
        // rest up by one.
        Assert.Equal(["old", "y", "hidden"],
            Enumerable.Range(0, deck.ProductionRewardCount).Select(i => deck.GetProductionReward(i)!.itemId));
        Assert.Equal(("x", 0), (Output.equipped.WeaponItemId, Output.magic.value));
        // From 8 to 4 is a loss of 4, shown in red.
        Assert.Equal(["<color=red>ATK -4</color>"], Numbers());
    }

    [Fact]
    public void An_anvil_whose_motion_never_starts_goes_on_after_its_time_out_and_decides_each_piece_once()
    {
        var anvil = new DunmereAdAnvilPresenter();
        var popup = new Widget("popupMenu") { Children = { new Widget("slots") } };
        Begin(MenuSceneType.Anvil, [new() { kind = Coins }, Sword("a", 1), Sword("b", 2)],
            new Widget("forge")
            {
                Components = { anvil },
                Children =
                {
                    new Widget("Anvil") { Components = { new Animator() } },
                    popup,
                },
            });

        // The animator has no motion to play, so the popup appears when the presenter stops
        // waiting, between 3 and 3.4 seconds. The coins are passed over, and the first piece
        // offered is "a".
        _host.Wait(3);
        Assert.False(popup.Active);
        _host.Wait(0.4);
        Assert.Equal("ATK 1 <sprite=12>", popup.Text("text")!.Text);
        anvil.SpoilCurrent();
        // The second call must not spoil "b" as well; the magic of 1 at the end stands for a
        // single piece.
        anvil.SpoilCurrent();
        _host.Until(() => !anvil.IsBusy).Tap("active");
        // Nothing is left to decide, so this call must neither add magic nor take away the sword
        // just put on.
        anvil.SpoilCurrent();

        Assert.True(anvil.IsComplete && anvil.IsActiveAndEnabled);
        Assert.Equal(("b", 1), (Output.equipped.WeaponItemId, Output.magic.value));
    }

    /// <summary>
    /// Leaves the kind at its default, which the menus treat as a weapon.
    /// </summary>
    private static DunmereAdMenuRewardEntry Sword(string id, int attack) =>
        new() { itemId = id, mainStat = new() { key = ATK, value = attack } };

    /// <summary>
    /// Finds the floating numbers by the name of their labels; once they have faded, the result is
    /// empty.
    /// </summary>
    private string[] Numbers() => [.. _canvas.AllWidgets<Label>().Where(label => label.Name == "AdStatFxText").Select(label => label.Text)];

    private void Begin(MenuSceneType type, DunmereAdMenuRewardEntry[] rewards, params Widget[] parts)
    {
        (_setup.sceneType, _setup.rewardSequence) = (type, new() { rewards = rewards });
        // Widgets must hang under the canvas before Open, because the presenters look them up when
        // the stage starts.
        _canvas.Children.Add(parts);
        Open(new SceneObject("Stage") { Components = { _setup }, Children = { _canvas } });
    }
}
