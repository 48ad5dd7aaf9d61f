/*
 * Registers a scene in which a hero walks through a village and fights two monsters that return
 * after each fall. Fighter builds all three from the same parts, and their brains switch between
 * moving or waiting and fighting. Blows and deaths answer through events, which show flares, shake
 * the camera and add to _coins. The controls read that count and act on the hero, the clock and
 * the monsters.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>A living picture to look at and to try the engine with: a hero on his way through the village, and who stands in it.</summary>
public static class VillageScene
{
    public const string Name = "Village";

    /// <summary>Height of the ground in the world, with the feet where the picture has them.</summary>
    public const float Ground = (540 - Backdrop.Feet) / Sprite.PixelsPerUnit;

    /// <summary>
    /// Pictures of damage numbers by amount and by whether the hero took the blow, so each is drawn
    /// only once.
    /// </summary>
    private static readonly Dictionary<(int, bool), Art> Numbers = [];
    private static int _coins;

    public static void Define() => Scenes.Define(Name, scene =>
    {
        // The count is static and would otherwise carry over when the scene is built again.
        _coins = 0;
        var backdrop = VillageBackdrop.Street();
        backdrop.Position = new Vector2(0, Ground);
        scene.Add(backdrop);
        // The collider is 2 high and centred 1 below Ground, so its upper edge lies exactly at
        // Ground, where the fighters are placed.
        scene.Add(new SceneObject("Ground") { Components = { new Collider { Offset = new(0, Ground - 1), Size = new(40000, 2) } } });
        scene.Add(new SceneObject("Flares") { Components = { new Flares() } });
        // The hero starts to fight at 1.6 but runs on only when no target is within 2.2. The gap
        // keeps him from flipping between the states: with a target at 2.0 he stays in the one he
        // is in.
        var hero = Fighter("Player", "hero", 0, 900, 34, new Brain
        {
            States =
            {
                new("Run") { Actions = { new Patrol() }, Changes = { { new TargetLine { Distance = 1.6f }, "Fight" } } },
                new("Fight") { Actions = { new UseWeapon() }, Changes = { { new TargetLine { Distance = 2.2f }, null, "Run" } } },
            },
        });
        scene.Add(hero);
        scene.Add(Monster("Grunt", "grunt", 9, 70));
        scene.Add(Monster("Elite", "elite", 16, 140));
        scene.Add(new SceneObject("Camera") { Components = { new Camera(), new CameraController() } });
        scene.Add(Controls(hero));
    });

    /// <summary>
    /// Like the hero, a monster has a wider distance for leaving a fight (2.4) than for starting
    /// one (1.9). It has no state that walks, so the hero has to come to it.
    /// </summary>
    private static SceneObject Monster(string name, string rig, float x, int health)
    {
        var monster = Fighter(name, rig, x, health, 12, new Brain
        {
            States =
            {
                new("Wait") { Changes = { { new TargetLine { Distance = 1.9f }, "Fight" } } },
                new("Fight") { Actions = { new UseWeapon() }, Changes = { { new TargetLine { Distance = 2.4f }, null, "Wait" } } },
            },
        });
        // Whoever has fallen waits for the hero again, further down the road.
        monster.Get<Health>()!.Died += () =>
        {
            // Five coins, to match the five flares of the loop below. Change both together.
            _coins += 5;
            for (var i = 0; i < 5; i++) Flares.Current?.Show(FlareArt.Coin, FlareKind.Coin, monster.WorldPosition + new Vector2(0, 1));
            monster.Get<Character>()!.Schedule("Return", () =>
            {
                // The place is worked out when the delay has passed, not at the moment of death. A
                // grunt lying at x = 9 comes back at 23, facing the hero who comes from the left.
                monster.Get<Character>()!.Respawn(new(monster.WorldPosition.X + 14, Ground), Facing.Left);
                monster.Active = true;
            }, 1.5f);
        };
        return monster;
    }

    /// <summary>
    /// The blade's collider is centred 1.7 away and 2.8 wide, so it spans 0.3 to 3.1 from the
    /// fighter. That covers the distances at which the brains fight; change the two together.
    /// </summary>
    private static SceneObject Fighter(string name, string rig, float x, int strength, int damage, Brain brain)
    {
        // The rig's name alone decides the side, the facing, the pace of the blows, the dust and
        // the colours.
        var isHero = rig == "hero";
        var look = new CharacterRig(rig);
        var health = new Health { Initial = strength, Maximum = strength };
        health.DamageTaken += taken =>
        {
            look.ShowBlow();
            look.Hold(0.05f);
            // Taken from the health component when the blow lands, because the fighter's object
            // doesn't exist yet when this handler is attached.
            var at = health.Object.WorldPosition;
            Flares.Current?.Show(FlareArt.Star, FlareKind.Star, at + new Vector2(0, 1.4f));
            Flares.Current?.Show(Number(taken.Hit.Damage, isHero), FlareKind.Number, at + new Vector2(0, 4.7f));
            Camera.Main?.Shake(4, 0.12f);
            // Keeps the picture running without a defeat. From 900, with 12 lost at each blow, 58
            // blows leave 204, and the 59th leaves 192 and fills him up again.
            if (isHero && health.Current < 200) health.ResetHealthToMaxHealth();
        };
        return new SceneObject(name)
        {
            Position = new(x, Ground),
            Components =
            {
                new Collider { Offset = new(0, 1.2f), Size = new(1.2f, 2.4f) },
                new Character { Type = isHero ? CharacterType.Player : CharacterType.AI, DrawnFacing = isHero ? Facing.Right : Facing.Left, InitialFacing = isHero ? Facing.Right : Facing.Left },
                new HorizontalMovement { Speed = 6.5f }, new Body(), new WeaponHandler(), health, brain,
            },
            Children =
            {
                new SceneObject("Shadow") { Components = { new SpriteRenderer(new Sprite("shadow", BackdropProps.Shadow(90))) { Order = -1 } } },
                new SceneObject("Model") { Components = { look } },
                new SceneObject("Dust") { Position = new(-0.5f, 0.15f), Components = { new Particles { Pictures = [FlareArt.Dust], Rate = isHero ? 9 : 0, Duration = 0, Life = (0.3f, 0.5f), Speed = (0.3f, 1), Direction = (90, 180), Size = (0.25f, 0.5f), Growth = 1.6f, Order = 1 } } },
                new SceneObject("Bar") { Position = new(0, isHero ? 4.4f : 3.9f), Components = { new HealthBar { Fill = isHero ? Palette.HeroHealth : Palette.EnemyHealth } } },
                new SceneObject("Weapon")
                {
                    Components = { new MeleeWeapon { TimeBetweenUses = isHero ? 0.55f : 1.6f, DelayBeforeUse = isHero ? 0.12f : 0.5f } },
                    Children = { new SceneObject("Blade") { Components = { new Collider { IsTrigger = true, Offset = new(1.7f, 1.2f), Size = new(2.8f, 1.6f) }, new DamageOnTouch { Damage = damage } } } },
                },
            },
        };
    }

    private static Art Number(int damage, bool isTaken)
    {
        if (Numbers.TryGetValue((damage, isTaken), out var known)) return known;
        var text = new TextBlock(isTaken ? $"-{damage}" : $"{damage}", new TextLook { Size = TextSize.Damage, Colour = isTaken ? Palette.DamageTaken : Palette.DamageDealt });
        // The bounds are centred on the origin, so a number of any length sits in the middle of
        // its flare.
        return Numbers[(damage, isTaken)] = Art.Draw(new SKRect(-text.Width / 2, -text.Height / 2, text.Width / 2, text.Height / 2), 12, c => text.Draw(c, -text.Width / 2, -text.Height / 2));
    }

    /// <summary>
    /// The coin pill gets a function, not a number, so it can follow _coins. The speed button sets
    /// 1 from anything above 1, and 2 otherwise.
    /// </summary>
    private static Canvas Controls(SceneObject hero) => new()
    {
        Children =
        {
            new Pill(ArtLibrary.Sprite("icons/coin"), () => _coins) { Anchor = Anchor.TopLeft, Offset = new(70, 36) },
            new Row
            {
                Anchor = Anchor.TopRight, Offset = new(-40, 36), Gap = 24, Children =
                {
                    new Button { Name = "Speed", Text = "x2", Width = 110, Click = () => Clock.TimeScale = Clock.TimeScale > 1 ? 1 : 2 },
                    new Button { Name = "Quit", Icon = ArtLibrary.Sprite("icons/close"), Style = ButtonStyle.Danger, Width = 84, Height = 84, Click = AppState.RequestQuit },
                },
            },
            new Button { Name = "Jump", Icon = ArtLibrary.Sprite("icons/boots"), Style = ButtonStyle.Pay, Anchor = Anchor.BottomLeft, Offset = new(40, -40), Width = 196, Height = 148, Click = () => hero.Get<Body>()!.Jump(3) },
            new Button { Name = "Freeze", Icon = ArtLibrary.Sprite("icons/freeze"), Style = ButtonStyle.Frost, Anchor = Anchor.BottomRight, Offset = new(-40, -40), Width = 120, Height = 120, Click = Freeze },
        },
    };

    private static void Freeze()
    {
        foreach (var monster in Character.All)
        {
            // The hero is in the same list and must stay able to move.
            if (monster.Type == CharacterType.Player) continue;
            monster.Freeze();
            // Each monster schedules its own thaw, so one doesn't depend on another.
            monster.Schedule("Thaw", monster.Unfreeze, 2);
        }
    }
}
