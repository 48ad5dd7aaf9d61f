using Dunmere;
using SkiaSharp;

namespace AdDirector;

/// <summary>What is seen and heard when a foe's blow comes down.</summary>
public enum AdBlow { Swing, Slam, Fire }

/// <summary>A foe as staging/figures.json describes him: one of the game's rigs, and how he fights for the camera.</summary>
public sealed class AdFigure
{
    private const string File = "staging/figures.json";

    public string rig = "";

    /// <summary>Of his body, and from there to the hero's when he strikes. In units.</summary>
    public float width = 2, reach = 0.9f;

    public float speed = 3;

    /// <summary>Seconds from one blow to the next, and of the wind-up within them.</summary>
    public float interval = 1, windUp = 0.3f;

    public AdBlow blow;

    /// <summary>Roars when the hero comes, and takes his time to fall.</summary>
    public bool isMaster;

    public static Dictionary<string, AdFigure> ReadAll()
    {
        var figures = AssetFiles.Read<Dictionary<string, AdFigure>>(File);
        foreach (var (id, figure) in figures)
        {
            AdFiles.Check(AssetFiles.Exists($"rigs/{figure.rig}.json"), File, $"{id}.rig", $"There is no rig '{figure.rig}'.");
            AdFiles.Check(figure.width > 0, File, $"{id}.width", "It must be above 0.");
            AdFiles.Check(figure.interval > figure.windUp, File, $"{id}.interval", "It must be longer than the wind-up.");
        }
        return figures;
    }

    public static SceneObject CreateHero()
    {
        var rig = new CharacterRig("hero");
        var actor = new DunmereAdCombatActor
        {
            attackInterval = 0.42f, attackImpactDelay = 0.15f, meleeSurfaceGap = 1.1f, referenceMoveSpeed = 7,
            animator = AdAnimator.ForHero(rig), impactLocalOffset = new(0, 1.9f),
            extraArrowProjectilePrefab = new Template("Arrow", () => AdFightEffects.Picture(FighterArt.Arrow)),
            extraArrowLocalOffset = new(0.9f, 1.9f), extraArrowProjectileSpeed = 22, extraArrowRange = 16, extraArrowDamage = 0,
        };
        return Assemble(actor, rig, new AdHeroActing(), new Vector2(1.4f, 4.9f), Palette.HeroHealth);
    }

    public SceneObject Create()
    {
        var figure = new CharacterRig(rig);
        var actor = new DunmereAdCombatActor
        {
            attackInterval = interval, attackImpactDelay = windUp + 0.1f, meleeSurfaceGap = reach, referenceMoveSpeed = speed,
            animator = AdAnimator.ForMonster(figure), invertFacing = true,
            impactLocalOffset = new(-width * 0.2f, Math.Min(figure.Size.Y * 0.5f, 2.4f)),
        };
        var foe = Assemble(actor, figure, new AdFoeActing(this), figure.Size with { X = width }, Palette.EnemyHealth);
        foe.Add(new DunmereAdEnemyBrain { chaseHero = true, chaseStopDistance = reach, moveSpeed = speed, detectionRange = 4.5f });
        figure.Object.Add(new Dressed());
        actor.SetFacing(faceRight: false);
        return foe;
    }

    private static SceneObject Assemble(DunmereAdCombatActor actor, CharacterRig rig, AdActing acting,
        Vector2 size, SKColor health)
    {
        var body = new Collider { IsTrigger = true, Size = size, Offset = new(0, size.Y / 2) };
        var shadow = AdFightEffects.Picture(FighterArt.Shadow, order: -20);
        (shadow.Name, shadow.Scale) = ("Shadow", new Vector2(size.X / 2));
        (actor.combatBoundsCollider, actor.facingMode) = (body, DunmereAdCombatActor.FacingMode.VisualRootScale);
        // The figure flashes and falls as it does in the game, and is gone by itself.
        (actor.hitColor, actor.frozenColor, actor.deathVisualHideDelay) = (Tints.None, Palette.Rare.Window, float.MaxValue);
        actor.visualRoot = new SceneObject("Visual") { Children = { new SceneObject("Model") { Components = { rig, actor.animator } } } };
        return new SceneObject(rig.DrawingName)
        {
            Components = { actor, body, acting },
            Children =
            {
                shadow,
                actor.visualRoot,
                FighterEffects.Ice(rig),
                AdFightEffects.HealthBar(above: size.Y + 0.45f, Math.Clamp(size.X * 72, 150, 300), health),
            },
        };
    }
}
