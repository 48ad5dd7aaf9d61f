/*
 * Draws a stage's backdrop and its ground as flat blocks, without colliders. Create joins the
 * village backdrop to a GroundView, which reads the pieces from the stage anew at each draw.
 */
using System.Numerics;
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>What is to be seen of a stage: the world behind it, its ground and its props.</summary>
public static class StageScenery
{
    public static SceneObject Create(Stage stage)
    {
        var backdrop = VillageBackdrop.Create();
        // Removes whichever child the backdrop lists last, so the order in VillageBackdrop matters
        // here.
        backdrop.Children[^1].Destroy();
        return new SceneObject("Scenery") { Children = { backdrop, new SceneObject("GroundView") { Components = { new GroundView(stage) } } } };
    }

    /// <summary>Plain blocks of ground.</summary>
    private sealed class GroundView : Renderer
    {
        private readonly Stage _stage;

        public GroundView(Stage stage)
        {
            _stage = stage;
            Layer = Layers.Background;
            Order = 50;
        }

        public override SKRect LocalBounds => SKRect.Create(-100000, -100000, 200000, 200000);

        protected override void Draw(SKCanvas canvas, SKPaint? paint)
        {
            const float unit = Sprite.PixelsPerUnit;
            foreach (var piece in _stage.ground)
            {
                var colour = piece.material switch { GroundMaterial.Wood => Palette.Wood, GroundMaterial.Stone => Hex(0xA99BC9), _ => Hex(0x86D645) };
                // The 14 matches LandDepth in StageGroundObjects; change both together, or picture
                // and collider part.
                var thick = piece.form == GroundForm.Land ? 14 : piece.thick;
                // Canvas heights grow downwards, hence the negated top; the block starts 20 pixels
                // above the piece's edge.
                var box = SKRect.Create(piece.left * unit, -piece.top * unit - 20, (piece.right - piece.left) * unit, thick * unit);
                canvas.Fill(Shape.Rectangle(box.Left, box.Top, box.Width, box.Height), piece.form == GroundForm.Land ? Hex(0xA8643F) : colour);
                // A band of at most 46 pixels in the material's colour; it stands out only on
                // land, whose body is painted differently.
                canvas.Fill(Shape.Rectangle(box.Left, box.Top, box.Width, Math.Min(46, box.Height)), colour);
            }
        }
    }
}
