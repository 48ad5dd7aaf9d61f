using System.Numerics;

namespace Dunmere;

/// <summary>What is to be seen round a stage: the world behind it, the things beside its way, its water.</summary>
public static class StageScenery
{
    private const float Unit = Sprite.PixelsPerUnit;

    /// <summary>Wider than any stage: nothing comes twice.</summary>
    private const float Once = 1 << 20;

    /// <param name="doors">
    /// Where a hall has doors of its own, in place of the world's gate. Its wall hides the floor behind the line of the feet.
    /// </param>
    public static SceneObject Create(Stage stage, float[]? doors = null)
    {
        var world = stage.World;
        var behind = stage.props.Where(p => !p.front).Select(p => Place(stage, p)).ToList();
        behind.AddRange(Beside(stage, back: doors is null ? -24 : 0, doors ?? [stage.finish.X]));
        if (doors is null) behind.Add(new StripPiece(world.Gate, stage.finish.X * Unit, -stage.finish.Y * Unit - 20));
        return new SceneObject("Scenery")
        {
            Children =
            {
                world.Backdrop(),
                new SceneObject("Behind") { Components = { new Strip(Once, behind) { Layer = Layers.Background, Order = 700 } } },
                new SceneObject("Front")
                {
                    Components = { new Strip(Once, [.. stage.props.Where(p => p.front).Select(p => Place(stage, p))]) { Order = 950 } },
                },
                stage.ground.Where(piece => IsDitch(stage, piece)).Select(ditch => FarBank(stage, ditch)),
                stage.zones.Where(z => z.IsLiquid).Select(z => new SceneObject("Water")
                {
                    Position = z.at,
                    Children = { Pool.Create(z.kind == StageZoneKind.Lava ? world.Lava : world.Water, world.Terrain, z.size.X, z.size.Y) },
                    Components =
                    {
                        new Collider { IsTrigger = true, Offset = new Vector2(0, z.size.Y / 2), Size = z.size },
                        new Wading(z.size.Y, z.kind == StageZoneKind.Lava),
                    },
                }),
            },
        };
    }

    /// <summary>Something leads over it, or a pool needs a shore behind it.</summary>
    private static bool IsDitch(Stage stage, StageGround piece) =>
        piece.form == GroundForm.Land
        && (stage.zones.Any(zone => zone.IsLiquid && stage.GroundBelow(zone.at) == piece)
            || stage.ground.Any(over =>
                (over.form == GroundForm.Bridge || over.vanishes) && over.left >= piece.left && over.right <= piece.right));

    /// <summary>The other side of a ditch, in the shade: a backdrop doesn't reach down so far.</summary>
    private static SceneObject FarBank(Stage stage, StageGround ditch)
    {
        var rim = Math.Max(ditch.top, Math.Min(TopAt(ditch.left - 0.1f), TopAt(ditch.right + 0.1f)));
        return new SceneObject("Bank")
        {
            Position = new Vector2((ditch.left + ditch.right) / 2, rim),
            Components = { new BankRenderer(stage.World.Terrain, (ditch.right - ditch.left) * Unit, (rim - ditch.top) * Unit) },
        };

        float TopAt(float x) => stage.GroundBelow(new Vector2(x, float.MaxValue))?.top ?? ditch.top;
    }

    private static StripPiece Place(Stage stage, StageProp prop) =>
        new(stage.World.Prop(prop.prop)!, prop.at.X * Unit, -prop.at.Y * Unit + (prop.front ? Terrain.Lip : -14), prop.scale, prop.flip);

    /// <summary>Plants and stones that lie there without anybody having placed them, always the same for a stage.</summary>
    private static IEnumerable<StripPiece> Beside(Stage stage, float back, float[] doors)
    {
        var random = new Random(stage.number);
        string[] small = stage.World.Small, large = stage.World.Large;
        foreach (var piece in stage.ground)
        {
            if (piece.form != GroundForm.Land || piece.material == GroundMaterial.Wood) continue;
            for (var x = piece.left + 4; x < piece.right - 3; x += 9 + random.NextSingle() * 8)
                if (IsOpen(stage, piece, x) && IsVacant(stage, x) && doors.All(door => MathF.Abs(x - door) > 5))
                    yield return new(stage.World.Prop(large[random.Next(large.Length)])!, x * Unit, -piece.top * Unit + back,
                        0.7f + random.NextSingle() * 0.25f, random.Next(2) == 0);
            for (var x = piece.left + 1; x < piece.right - 1; x += 1.3f + random.NextSingle() * 3.4f)
                if (IsOpen(stage, piece, x))
                    yield return new(stage.World.Prop(small[random.Next(small.Length)])!, x * Unit, -piece.top * Unit + 40 + random.Next(6),
                        (piece.material == GroundMaterial.Stone ? 0.6f : 0.8f) + random.NextSingle() * 0.3f, random.Next(2) == 0);
        }
    }

    /// <summary>Nothing that the designer has placed stands there, and nobody waits there.</summary>
    private static bool IsVacant(Stage stage, float x) =>
        stage.props.Select(p => p.at).Concat(stage.enemies.Select(e => e.at)).Concat(stage.zones.Select(z => z.at))
            .All(at => MathF.Abs(x - at.X) > 3);

    /// <summary>Nothing has been built over the place, and no water covers it.</summary>
    private static bool IsOpen(Stage stage, StageGround piece, float x) =>
        !Array.Exists(stage.ground,
            other => other != piece && x > other.left - 1 && x < other.right + 1 && other.top >= piece.top - 0.1f
                && other.top < piece.top + 3.5f)
        && !Array.Exists(stage.zones, zone => zone.IsLiquid && MathF.Abs(x - zone.at.X) < zone.size.X / 2);
}
