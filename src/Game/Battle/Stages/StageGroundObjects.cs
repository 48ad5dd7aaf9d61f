/*
 * Builds the solid side of a stage from its data: one object for each ground piece, a wall at the
 * left end and a trigger for each jump. Piece picks between three builds: a plain piece, a
 * drawbridge that Raise equips with hinge and bar, and a vanishing piece whose picture and
 * collider are separate children. JumpMark sits on the jump triggers and acts when the hero enters
 * one on foot.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>The ground of a stage as the fighters feel it: what carries, what stops, and where the hero jumps.</summary>
public static class StageGroundObjects
{
    /// <summary>Land ends far below every picture.</summary>
    private const float LandDepth = 14;

    /// <summary>
    /// The stage needs at least one ground piece, because Min throws on an empty sequence. The wall
    /// is 2 wide and centred 1 left of the smallest left edge, so its right face meets that edge.
    /// </summary>
    public static SceneObject Create(Stage stage) => new("Ground")
    {
        Children =
        {
            stage.ground.Select((piece, i) => Piece(stage, piece, i)),
            BackWall(stage.ground.Min(piece => piece.left)),
            stage.jumps.Select((jump, i) => new SceneObject("Jump_" + i)
            {
                Position = jump.at,
                Components =
                {
                    new Collider { IsTrigger = true, Offset = new Vector2(0, 0.5f), Size = new Vector2(0.3f, 1) },
                    new JumpMark { Height = jump.height },
                },
            }),
        },
    };

    /// <summary>Blows can drive the hero back past his start, but not over the edge.</summary>
    private static SceneObject BackWall(float x) =>
        new("BackWall") { Position = new Vector2(x - 1, 0), Components = { new Collider { Size = new Vector2(2, 4 * LandDepth) } } };

    private static SceneObject Piece(Stage stage, StageGround piece, int i)
    {
        // Land ignores its own thick value and always reaches LandDepth down.
        var thick = piece.form == GroundForm.Land ? LandDepth : piece.thick;
        var width = piece.right - piece.left;
        // The probes lie 0.1 outside the piece, so that it doesn't find itself when it is land.
        var picture = new GroundRenderer(stage.World.Terrain, piece, Above(stage, piece, piece.left - 0.1f),
            Above(stage, piece, piece.right + 0.1f));
        // The object sits at the middle of the top edge, so the box is shifted down by half its
        // thickness. With left 2, right 6, top 1 and thick 0.5 the object is at (4, 1) and the box
        // fills 0.5 to 1 in height.
        var solid = new Collider
        {
            Offset = new Vector2(0, -thick / 2), Size = new Vector2(width, thick),
            IsOneWay = piece.form is GroundForm.Bridge or GroundForm.Platform,
        };
        var floor = new Floor { Material = piece.material };
        var ground = new SceneObject($"Ground_{i}") { Position = new Vector2((piece.left + piece.right) / 2, piece.top) };
        if (!piece.vanishes)
        {
            ground.Add(solid);
            ground.Add(floor);
            if (piece.form == GroundForm.Drawbridge) Raise(ground, picture, piece);
            else ground.Add(picture);
            return ground;
        }
        // Two children, so that HellDoor holds the picture and the solid part as separate objects;
        // the trigger and HellDoor itself stay on the parent.
        SceneObject seen = new("Ground") { Components = { picture } }, carries = new("Collider") { Components = { solid, floor } };
        ground.Children.Add([seen, carries]);
        ground.Add(new Collider { IsTrigger = true, Offset = new Vector2(0, 0.2f), Size = new Vector2(width, 0.4f) });
        ground.Add(new HellDoor
        {
            ground = seen,
            collider = carries,
            GoneFeedbacks = new Feedbacks
            {
                new SoundFeedback(Sounds.Rustle),
                new FlareFeedback(StageProps.Get("stone"), FlareKind.Splinter, above: -0.8f, count: 7, size: 0.7f),
            },
        });
        return ground;
    }

    private static void Raise(SceneObject ground, GroundRenderer picture, StageGround piece)
    {
        // For a piece 6 wide the hinge sits at -3 and the deck 3 to its right, so the picture is
        // back at the piece's middle while the hinge is unturned.
        var half = new Vector2((piece.right - piece.left) / 2, 0);
        // The bar is a square as wide as the piece, standing on its top edge: 6 wide, it closes
        // the way from 0 to 6 above the ground.
        var bridge = ground.Add(new Drawbridge
        {
            Hinge = new SceneObject("Hinge")
            {
                Position = -half,
                Children = { new SceneObject("Deck") { Position = half, Components = { picture } } },
            },
            Bar = new SceneObject("Bar")
            {
                Components = { new Collider { Offset = new Vector2(0, half.X), Size = new Vector2(2 * half.X) } },
            },
            Tip = half,
        });
        ground.Children.Add([bridge.Hinge, bridge.Bar]);
        ground.Add(new EnemyWatch { Marker = piece.heldBy, Reached = _ => bridge.Lower() });
    }

    /// <summary>How far a piece stands above the land beside it.</summary>
    private static float Above(Stage stage, StageGround piece, float x)
    {
        // With no land at x, the difference is huge and clamps to 9; land higher than the piece
        // gives 0. A top of 3 beside land at 1 gives 2.
        var highest = float.MinValue;
        foreach (var other in stage.ground)
            if (other.form == GroundForm.Land && x >= other.left && x <= other.right) highest = MathF.Max(highest, other.top);
        return Math.Clamp(piece.top - highest, 0, 9);
    }
}

/// <summary>Lets the hero jump when he comes to it on the ground.</summary>
public sealed class JumpMark : Component
{
    public float Height = 3;

    protected override void OnTriggerEnter(Collider other)
    {
        // A hero who passes through in the air is ignored, so a jump can't be set off again in
        // mid-flight.
        if (other.IsHero() && other.Get<Body>() is { IsGrounded: true } body) body.Jump(Height);
    }
}
