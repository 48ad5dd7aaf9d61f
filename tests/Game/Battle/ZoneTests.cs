/*
 * Checks what the trigger zones of a stage do to a hero who enters them and what they leave in
 * Logic. Area builds a trigger around x 10, and Enter opens it with a hero outside, moves him in
 * and returns his health for the assertions. Perks and rules must be set up before Enter. Several
 * tests then open a second zone to see whether the find or the wait is remembered.
 */
using System.Numerics;

namespace Dunmere.Tests.Battle;

/// <summary>What happens to a hero who touches the things in a stage.</summary>
public sealed class ZoneTests : BattleTest
{
    /// <summary>
    /// The trigger is two wide, so it reaches from 9 to 11. The collider is added before the
    /// components under test.
    /// </summary>
    private static SceneObject Area(params Component[] components)
    {
        var o = new SceneObject("area")
        {
            Position = new Vector2(10, 0),
            Components = { new Collider { IsTrigger = true, Size = new Vector2(2, 8) } },
        };
        foreach (var component in components) o.Add(component);
        return o;
    }

    /// <summary>A hero who stands in the area, with so much health and shield.</summary>
    private static FighterHealth Enter(SceneObject area, int health = 100, int shield = 0)
    {
        var hero = new SceneObject(HeroObject.Name)
        {
            Components =
            {
                new Collider { Offset = new Vector2(0, 1), Size = new Vector2(1, 2) },
                new Body { Gravity = 0 },
                new FighterHealth { Initial = health, Maximum = health, MaximumShield = shield },
            },
        };
        Open(area, hero);
        // He spends two frames outside at the origin, so the move to 10 is a real entry. His body
        // has no gravity because the scene has no ground.
        Frames(2);
        hero.Position = new Vector2(10, 0);
        Frames(3);
        return hero.Get<FighterHealth>()!;
    }

    /// <summary>
    /// Gives the player one perk at level 1 and a database in which that perk has the wanted effect
    /// and value.
    /// </summary>
    private static void Own(PrestigePerkEffectKey key, int value)
    {
        Logic.SetPrestigePerkLevel("perk", 1);
        Scenes.Keep(new SceneObject("Rules")
        {
            Components =
            {
                new DataManager { prestigePerkDatabase = new() { perks = [new() { ID = "perk", EffectKey = key, EffectValue = value }] } },
            },
        });
    }

    /// <summary>
    /// Fractions go up: 5 percent of 10 is 0.5 and mends 1, 5 percent of 30 is 1.5 and mends 2.
    /// </summary>
    [Theory]
    [InlineData(5, 10, 1)]
    [InlineData(5, 30, 2)]
    [InlineData(50, 30, 15)]
    public void An_anvil_mends_a_share_of_the_shield(int percent, int shield, int mended)
    {
        Own(PrestigePerkEffectKey.UnlockAnvilsRestoreDef, percent);
        Assert.Equal(mended, Enter(Area(new AnvilTrigger()), shield: shield).CurrentShield);
    }

    /// <summary>
    /// All three belong to stage 9: Door is shut from there on, DoorOnly just there, and DoorAni
    /// only before it.
    /// </summary>
    [Theory]
    [InlineData(StageZoneKind.Door, false, true, true)]
    [InlineData(StageZoneKind.DoorOnly, false, true, false)]
    [InlineData(StageZoneKind.DoorAni, true, false, false)]
    public void A_door_for_stage_nine_is_shut_by_the_stage_that_is_played(StageZoneKind kind, bool inEight, bool inNine, bool inTen)
    {
        Assert.Equal((inEight, inNine, inTen), (IsShut(8), IsShut(9), IsShut(10)));

        bool IsShut(int stage)
        {
            Logic.LevelItemActive = stage - 1;
            var door = StageZones.Create(new StageZone { kind = kind, stage = 9 }, new SceneObject("Markers"));
            Open(door);
            // Gives a moving grille time to arrive. A grille that is missing, inactive or shrunk
            // to half its height or less counts as open.
            Frames(150);
            return door.Find("grille") is { Active: true, Scale.Y: > 0.5f };
        }
    }

    [Fact]
    public void A_sound_ends_where_the_hero_passes_its_stopper()
    {
        var music = new SceneObject("music");
        // The music is not part of the scene; the zone holds it directly, and only its Active flag
        // matters.
        Enter(Area(new HideOneTime { music = music }));
        Assert.False(music.Active);
    }

    [Fact]
    public void The_totem_takes_health_once_and_starts_the_greed_run()
    {
        Own(PrestigePerkEffectKey.UnlockGreedTotem, 4);
        var area = Area(new GreedTotemTrigger());
        // He stays inside for three frames and still loses just 120 of 150, so the price is taken
        // once.
        Assert.Equal(30, Enter(area, health: 150).Current);
        Assert.True(DataManager.RuntimeGreedActive);
        Assert.False(area.Active);
        Assert.NotEqual(TimeSpan.Zero, Logic.GetTimer(GreedTotemTrigger.GreedTimerKey));
        // On the next stage it is gone while the wait runs.
        var next = Area(new GreedTotemTrigger());
        Open(next);
        Frames(1);
        Assert.False(next.Active);
    }

    [Fact]
    public void A_booster_on_the_way_waits_for_the_hub_and_is_not_found_twice()
    {
        Scenes.Keep(new SceneObject("Rules") { Components = { DataManager.Authored() } });
        Enter(Area(new BoosterFoundZone { boosterIndex = 2 }));
        // The find is only pending and FoundBooster_2 is still false, yet that is enough to keep
        // the next zone away.
        Assert.Equal((true, false),
            (DataManager.IsFeatureUnlockPresentationPending(FeatureUnlockPresentationId.BoosterSkill), Logic.FoundBooster_2));
        var next = Area(new BoosterFoundZone { boosterIndex = 2 });
        Open(next);
        Assert.False(next.Active);
    }

    [Fact]
    public void A_bow_is_found_for_good()
    {
        var area = Area(new BowFoundZone());
        Enter(area);
        Assert.True(Logic.FoundBow);
        var next = Area(new BowFoundZone());
        // No frame runs after this, so the zone must switch itself off while the scene opens.
        Open(next);
        Assert.False(next.Active);
    }
}
