/*
 * Turns zone data into scene objects with a trigger, a behaviour and, where ZoneArt has one, a
 * picture. Grass and three kinds of door leave early for their own builders; the rest get an Area
 * child whose component comes from Behaviour. A second Create builds the watch on an enemy that
 * calls others in. Ambushes and calls look up their spawn markers by name while the stage is being
 * built, so the markers must be there first. ZoneMotions holds the movements of the pictures.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>The areas of a stage in which something happens, each with the picture of what is to be found there.</summary>
public static class StageZones
{
    public static SceneObject Create(StageZone zone, SceneObject markers)
    {
        var place = new SceneObject(zone.kind.ToString()) { Position = zone.at };
        if (zone.kind == StageZoneKind.Grass) return Tuft(place);
        if (zone.kind is StageZoneKind.Door or StageZoneKind.DoorOnly or StageZoneKind.DoorAni) return Portcullis.ByStage(place, zone);
        // A kind without art gets no Picture child, and its behaviour is then handed a null
        // animator.
        var art = ZoneArt.Of(zone.kind);
        var picture = art is null ? null : new Animator { Motions = ZoneMotions.All };
        if (picture is not null)
            place.Children.Add(new SceneObject("Picture")
            {
                Components = { new SpriteRenderer { Sprite = new Sprite(place.Name, art!), Order = -10 }, picture },
            });
        // Raising the box by half its height makes the area stand on zone.at: with a height of 3
        // at y = 1 it reaches from 1 to 4.
        place.Children.Add(new SceneObject("Area")
        {
            Components =
            {
                new Collider { IsTrigger = true, Offset = new Vector2(0, zone.size.Y / 2), Size = zone.size },
                zone.kind == StageZoneKind.OneWayDoor
                    ? new DoorOneWay { door = Portcullis.AddTo(place) }
                    : Behaviour(zone, markers, picture),
                // The way back to life opens at about the middle of a stage.
                zone.kind == StageZoneKind.Revive ? new ByteBrewEvent { eventName = "Midway", step = 1 } : null,
            },
        });
        return place;
    }

    /// <summary>Lets help come when an enemy who is still alive has lost enough, or in the place of one who has died.</summary>
    public static SceneObject Create(StageEnemy caller, StageCall call, SceneObject markers)
    {
        // Looked up now and not when the call comes, so a wrong name shows itself as the stage is
        // built.
        var help = Named(call.enemies, markers);
        return new SceneObject("Call") { Components = { new EnemyWatch { Marker = caller.name, Share = call.below, Reached = Answer } } };

        void Answer(Enemy? enemy)
        {
            // With below at 0.5, a caller who is already dead brings nobody; with below at 0 his
            // death doesn't matter, and help comes without a roar. A missing enemy or character
            // ends it too.
            if (enemy?.Get<Character>() is not { } character || (!character.IsAlive && call.below > 0)) return;
            if (call.below > 0) Roar.Of(character);
            foreach (var marker in help) Entrance.Show(EnemiesBalancer.instance?.SpawnFromMarker(marker));
        }
    }

    /// <summary>High grass stands before the fighters, and is picture and area in one.</summary>
    private static SceneObject Tuft(SceneObject place)
    {
        place.Children.Add(new SceneObject("Tuft")
        {
            Position = new Vector2(0, -0.4f),
            Components =
            {
                new SpriteRenderer { Sprite = new Sprite("grass", ZoneArt.Of(StageZoneKind.Grass)!), Order = 950 },
                new Collider { IsTrigger = true, Offset = new Vector2(0, 1), Size = new Vector2(0.4f, 1) },
                new Animator { Motions = HighGrass.Motions },
                new Grass(),
            },
        });
        return place;
    }

    /// <summary>
    /// The list is filled at once. A name that isn't found throws here, and the result keeps the
    /// order of the names.
    /// </summary>
    private static List<EnemySpawnMarker> Named(string[] names, SceneObject markers) =>
        [.. names.Select(name => markers.Find(name)!.Get<EnemySpawnMarker>()!)];

    /// <summary>
    /// Revive has no case of its own and falls to the last one, as does any kind not listed, so a
    /// new kind needs its own line. OneWayDoor is dealt with before this is called.
    /// </summary>
    private static Component Behaviour(StageZone zone, SceneObject markers, Animator? ani) => zone.kind switch
    {
        StageZoneKind.Bow => new BowFoundZone { ani = ani },
        StageZoneKind.Quests => new QuestFoundZone { ani = ani },
        StageZoneKind.Wardrobe => new ComodeFoundZone { ani = ani },
        StageZoneKind.Dungeon => new DungeonFoundZone { ani = ani },
        StageZoneKind.Booster => new BoosterFoundZone { ani = ani, boosterIndex = zone.booster },
        StageZoneKind.Ambush => new AddEnemy { spawnMarkers = Named(zone.enemies, markers) },
        StageZoneKind.Water => new WaterOverride(),
        StageZoneKind.Lava => new LavaPool(),
        StageZoneKind.Music => new MusicStarter { track = zone.track, passage = zone.passage },
        StageZoneKind.Anvil => new AnvilTrigger { ani = ani },
        StageZoneKind.GreedTotem => new GreedTotemTrigger { ani = ani },
        _ => new ResurrectZone(),
    };
}

/// <summary>How found things move.</summary>
internal static class ZoneMotions
{
    public static IReadOnlyList<Motion> All { get; } =
    [
        new Motion("Idle", 1.8f) { Loops = true, Apply = static (o, t) => o.Position = new Vector2(0, 0.12f * MathF.Sin(t * MathF.Tau)) },
        // Jumps up and is drawn into the hero's pocket.
        new Motion("Collected", 0.5f)
        {
            Stays = true,
            Apply = static (o, t) =>
            {
                o.Position = new Vector2(0, 2.6f * Ease.Out(t));
                // Grows from 1 to 1.35 at t = 0.35, then shrinks towards 0 at t = 1. The 1.35 is 1
                // + 0.35, so the two halves meet without a leap; change them together.
                o.Scale = new Vector2(t < 0.35f ? 1 + t : 1.35f * (1 - Ease.In((t - 0.35f) / 0.65f)));
            },
        },
    ];
}
