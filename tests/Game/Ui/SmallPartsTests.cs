/*
 * Checks small, unrelated parts of the interface: a draggable panel, a hint icon, the counter of a
 * stage's skill points and two buttons that wait for something. Each test builds just the widgets
 * it needs and prepares the static state they read, such as Logic and SlotPrefs. Where behaviour
 * takes time, a bare HeadlessHost runs the frames.
 */
using System.Numerics;

namespace Dunmere.Tests;

public sealed class SmallPartsTests : GameTest
{
    [Fact]
    public void A_dragged_panel_stops_at_the_edge_and_is_found_there_again()
    {
        using var game = new HeadlessHost(1920, 1080);
        var panel = Place();
        game.Step(2);
        // The panel is centred in a window of 1920 by 1080, so (960, 540) hits its middle.
        Input.PointerDown(new Vector2(960, 540));
        game.Step();
        Input.PointerMove(new Vector2(5, 5));
        game.Step();
        Input.PointerUp(new Vector2(5, 5));
        game.Step(2);
        // Following the pointer to (5, 5) would push the panel out of the window. Its middle stops
        // at half its size, 200 by 100, which is (100, 50).
        Assert.Equal(new Vector2(100, 50), panel.Middle);
        // A new panel with the same saveKey must start at the saved place instead of its centre
        // anchor.
        panel = Place();
        game.Step(2);
        Assert.Equal(new Vector2(100, 50), panel.Middle);

        static Panel Place()
        {
            var panel = new Panel
            {
                Anchor = Anchor.Center, Width = 200, Height = 100,
                Components = { new DraggableUI { saveKey = "panel" } },
            };
            Open(new Canvas { Children = { panel } });
            return panel;
        }
    }

    [Fact]
    public void A_hint_is_shown_five_times()
    {
        var icon = new SceneObject();
        // Every round wraps the same icon in a new SceIconButton, so the tally has to outlive the
        // button. From the sixth call on, ShowIcon must also switch the icon off, since the round
        // before left it on.
        var shown = Enumerable.Range(0, 7).Count(_ =>
        {
            new SceIconButton(icon).ShowIcon();
            return icon.Active;
        });
        Assert.Equal(5, shown);
    }

    [Fact]
    public void The_stage_counter_counts_the_skill_points_of_this_stage_alone()
    {
        using var game = new HeadlessHost();
        var label = new Label();
        Logic.LevelItemActive = 1;
        // The key is made of the enemy's id and the marker's name. Stage 1 holds "first" and
        // "second" with one reward taken, hence "1/2"; the reward taken in stage 2 must change
        // neither number.
        SlotPrefs.SetInt("SkillPointReward_boar_first", 1);
        SlotPrefs.SetInt("SkillPointReward_boar_elsewhere", 1);
        label.Components.Add(new SkillPointLevelProgressUI(label));
        Open(Marker("first", 1), Marker("second", 1), Marker("elsewhere", 2), new Canvas { Children = { label } });
        game.Step(2);
        Assert.Equal("1/2", label.Text);

        static SceneObject Marker(string name, int stage) =>
            new(name) { Components = { new EnemySpawnMarker { enemyId = "boar", stage = stage, useStageFilter = true } } };
    }

    [Fact]
    public void Buttons_come_with_the_commode_and_with_the_end_of_their_timer()
    {
        using var game = new HeadlessHost();
        // The timer is set in minutes: 0.6 seconds later it reads 00:00:59, and the wait of 61
        // seconds below carries it past its end.
        Logic.SetTimer("arena", 1);
        var (hall, arena) = (new Button { Components = { new ButtonGlamurHall() } }, new Button("ok"));
        arena.Components.Add(new TimerButtonArena(arena, arena.Label));
        Open(new Canvas { Children = { hall, arena } });
        game.Wait(0.6);
        Assert.Equal((false, false, "00:00:59"), (hall.Active, arena.Interactable, arena.Text));
        Logic.FoundComode = true;
        ButtonGlamurHall.RefreshAllAvailability();
        game.Wait(61);
        Assert.True(hall.Active && arena.Interactable);
    }
}
