/*
 * Defines a fight scene: a hero at x 0, foes along a straight road and, where the fight has one, a
 * chest at the end. Define places the fighters and has Enlist tie each foe to the camera and to
 * the actors object, then passes both to Set, which builds the surroundings around them. Only then
 * does Define add what depends on this fight: the combat setup, the progress points, the story and
 * the chest. Fighters and setup meet through their ids, so an id must be the same in both places.
 */
using Dunmere;

namespace AdDirector;

/// <summary>Builds the scene of a fight: one of the game's worlds with a straight road, the camera and the fighters.</summary>
internal static class AdFightStage
{
    /// <summary>
    /// Objects are placed in units, but strips are laid out in pixels, so Row multiplies by Unit.
    /// The road's middle lies at (-20 + 80) / 2 = 30.
    /// </summary>
    private const float Unit = Sprite.PixelsPerUnit, RoadFrom = -20, RoadTo = 80;

    /// <summary>A fight that the fighters' brains decide, and the buttons of its display.</summary>
    public static void Define(string scene, AdFight fight, DunmereAdCatalog catalog)
    {
        // Read once, outside the callback, so that the combat setup and the story share one
        // snapshot.
        var build = AdBuilds.Read(fight.build);
        Scenes.Define(scene, into =>
        {
            var actors = new SceneObject("Actors") { Children = { Place(catalog, "hero", DunmereAdCombatActor.HeroId, 0) } };
            var follow = new DunmereAdCameraFollow { centerCombatPair = true };
            foreach (var foe in fight.foes) Enlist(foe, Place(catalog, foe.figure, foe.id, foe.at), actors, follow);
            var stage = Set(fight, catalog, new AdSegmentPlayer(), actors, follow);
            // The actor ids repeat those given to Place. The route end distance of 3.2 equals the
            // gap between the "End" point and the chest below, so change both together.
            stage.Add(new DunmereAdCombatSetup
            {
                playOnStart = true, showHud = true, moveSpeed = 8, afterEnemyDeathDelay = 0.1f, routeEndStopDistance = 3.2f,
                fight = new() { heroHitSoundId = "dm.hurt" },
                hero = new() { actorId = DunmereAdCombatActor.HeroId, buildSnapshot = build },
                enemies =
                [
                    .. fight.foes.Select(foe => new DunmereAdCombatSetup.ActorSetup
                    {
                        actorId = foe.id, stats = { hp = foe.hp, attack = foe.attack },
                    }),
                ],
            });
            stage.Children.Add([Point("Start", 0, DunmereAdProgressMarkerType.Normal), new AdFightStory(fight, build)]);
            // Each foe's point lies 3 units before him: a foe at 12 has his at 9.
            stage.Children.Add(fight.foes.Select(foe => Point(foe.id, foe.at - 3, foe.marker)));
            // A chest position of 0 or less means no chest, and then the story can only end in
            // defeat. A chest at 40 puts "End" at 36.8.
            if (fight.chest > 0)
                stage.Children.Add([Chest(fight.chest), Point("End", fight.chest - 3.2f, DunmereAdProgressMarkerType.Chest)]);
            into.Add(stage);
        });
    }

    /// <summary>Everything of a fight's scene but who fights, and why.</summary>
    public static SceneObject Set(AdFight fight, DunmereAdCatalog catalog, AdSegmentPlayer player, SceneObject actors, Component cameraWork)
    {
        var world = World.Named(fight.world);
        var road = new StageGround { left = RoadFrom, right = RoadTo };
        // The caller's player and actors are changed here, not copied, so give each call its own.
        player.contextUsage = AdContextUsage.Combat;
        actors.Add(new Dress(world.Name));
        return new SceneObject("Stage")
        {
            Components =
            {
                new AdStageRoot(),
                player,
                AdFightEffects.Presentation(),
                new DunmereAdAdapter { catalog = catalog, actorRoot = actors, vfxWarmupCount = 1 },
            },
            Children =
            {
                new SceneObject("Camera")
                {
                    Components = { new Camera { ClearColour = world.Horizon }, cameraWork, new DunmereAdParallaxCamera() },
                },
                world.Backdrop(),
                new SceneObject("Road")
                {
                    Position = new((RoadFrom + RoadTo) / 2, 0),
                    Components = { new GroundRenderer(world.Terrain, road) },
                },
                Row("Roadside", world, world.Large, apart: 7.3f, below: -24, scale: 0.8f, Layers.Background),
                Row("Verge", world, world.Small, apart: 2.3f, below: 42, scale: 0.95f, Layers.Background),
                actors,
                Enumerable.Range(0, 8).Select(i => Tuft(world, 2.5f + i * 6.1f)),
                Foreground(world),
                new SceneObject("Flares") { Components = { new Flares() } },
            },
        };
    }

    private static DunmereAdCombatActor Actor(SceneObject figure) => figure.Get<DunmereAdCombatActor>()!;

    /// <summary>
    /// The figure must be known to the catalog and carry a combat actor, as neither result is
    /// checked. What comes back has no parent yet; the caller adds it to the actors.
    /// </summary>
    private static SceneObject Place(DunmereAdCatalog catalog, string figure, string id, float x)
    {
        var placed = catalog.FindActor(figure)!.Create();
        (placed.Position, Actor(placed).actorId) = (new(x, 0), id);
        return placed;
    }

    /// <summary>A tap on him freezes him, and the camera keeps both fighters in the picture, however large he is.</summary>
    private static void Enlist(AdFight.Foe foe, SceneObject figure, SceneObject actors, DunmereAdCameraFollow follow)
    {
        // As a child of the figure the heart moves along with him, at the point where blows land
        // on him.
        var heart = new SceneObject("Heart") { Position = Actor(figure).impactLocalOffset };
        figure.Children.Add(heart);
        figure.Add(new AdRecordableAction
        {
            actionId = "foe." + foe.id, visualAnchor = heart, sendReplayMessage = true,
            recordMouseDown = true, hasTakenTap = () => Actor(figure).HasTakenTap,
        });
        // The margin grows with the body: a foe 5 units wide gets 1.5 + 5 * 0.2 = 2.5.
        follow.pairFraming.Add(new(Actor(figure), 1.5f + Actor(figure).combatBoundsCollider!.Size.X * 0.2f));
        actors.Children.Add(figure);
    }

    private static SceneObject Point(string name, float x, DunmereAdProgressMarkerType type) =>
        new(name) { Position = new(x, 0), Components = { new DunmereAdLevelProgressPoint { markerType = type } } };

    /// <summary>
    /// Both pictures are children of the chest and are also handed to the route end target as its
    /// two states. The scale is the same on both axes, which C_Victory relies on when it punches
    /// the chest back to Scale.X.
    /// </summary>
    private static SceneObject Chest(float x)
    {
        var (closed, open) = (AdFightEffects.Picture(ChestArt.Closed, order: -10), AdFightEffects.Picture(ChestArt.Open, order: -10));
        return new SceneObject("Chest")
        {
            Position = new(x, 0), Scale = new(1.25f),
            Components = { new DunmereAdRouteEndTarget { closedObject = closed, openObject = open } },
            Children = { closed, open },
        };
    }

    private static SceneObject Row(string name, World world, string[] props, float apart, float below, float scale, int layer)
    {
        // The remainder shifts each piece by less than 0.6 of a step, so the row looks uneven
        // while pieces keep their order and the last stays within the strip's length. Piece 1
        // lands at 1.018 steps, piece 10 at 10.18.
        var pieces = props.Select((prop, i) => new StripPiece(world.Prop(prop)!, (i + i * 0.618f % 0.6f) * apart * Unit, below, scale));
        return new SceneObject(name)
        {
            Components = { new Strip(props.Length * apart * Unit, [.. pieces]) { Layer = layer, Order = 700 } },
        };
    }

    /// <summary>What grows closest to the eye passes faster than the road.</summary>
    private static SceneObject Foreground(World world)
    {
        var row = Row("Foreground", world, world.Small, apart: 5.2f, below: 78, scale: 1.35f, Layers.Default);
        row.Add(new DunmereAdParallaxElement { horizontalSpeed = 0.18f });
        return row;
    }

    /// <summary>
    /// Needs a world with at least one small prop. Set plants eight of these, from x 2.5 to 45.2.
    /// </summary>
    private static SceneObject Tuft(World world, float x)
    {
        var tuft = AdFightEffects.Picture(StageProps.Scaled(world.Prop(world.Small[0])!, 1.4f), order: 600);
        (tuft.Name, tuft.Position) = ("Tuft", new(x, -0.5f));
        tuft.Add(new Animator { Motions = HighGrass.Motions });
        tuft.Add(new DunmereAdGrassTrigger());
        return tuft;
    }
}
