using SkiaSharp;

namespace Dunmere;

/// <summary>Shows a piece of a stage's ground. It sits on the piece's own object, in the middle of its surface.</summary>
public sealed class GroundRenderer : Renderer
{
    private const float Unit = Sprite.PixelsPerUnit;

    private readonly Terrain _terrain;
    private readonly StageGround _piece;
    private readonly float _half, _left, _right;
    private readonly bool _isBuilt;

    /// <param name="terrain">How ground looks in this world.</param>
    /// <param name="piece">The piece itself.</param>
    /// <param name="left">How far it stands above what lies on its left, in units; 0 where it goes on.</param>
    /// <param name="right">The same for its right.</param>
    public GroundRenderer(Terrain terrain, StageGround piece, float left = 0, float right = 0)
    {
        (_terrain, _piece, _left, _right) = (terrain, piece, left, right);
        _half = (piece.right - piece.left) / 2 * Unit;
        _isBuilt = piece.form != GroundForm.Land;
        Layer = Layers.Background;
        // Higher land lies over the foot of what stands lower, and what was built over all land.
        Order = (_isBuilt ? 300 : 100) + (int)(piece.top * 10);
    }

    public override SKRect LocalBounds =>
        _isBuilt
            ? new(-_half - 30, Terrain.Back - Terrain.HighestBuilt, _half + 30, Math.Max(300, (_piece.thick + 1) * Unit))
            : new(-_half - 30, Terrain.Back - 40, _half + 30, 2000);

    protected override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        if (_isBuilt)
        {
            _terrain.Built(_piece).Show(canvas, paint: paint);
            return;
        }
        var seen = canvas.LocalClipBounds;
        float from = Math.Max(-_half, seen.Left), to = Math.Min(_half, seen.Right), phase = _piece.left * Unit + from + _half;
        if (from >= to) return;
        canvas.Save();
        canvas.ClipRect(new SKRect(from, Terrain.Back - 40, to, seen.Bottom));
        canvas.Save();
        canvas.ClipRect(new SKRect(from, Terrain.Lip - 14, to, seen.Bottom));
        Terrain.ShowRow(canvas, _terrain.Front, from, to, phase, _piece.top * Unit, paint);
        canvas.Restore();
        Terrain.ShowRow(canvas, _terrain.Top(_piece.material), from, to, phase, 0, paint);
        canvas.Restore();
        if (_left > 0) End(canvas, -_half, 1, _left, paint);
        if (_right > 0) End(canvas, _half, -1, _right, paint);
    }

    private void End(SKCanvas canvas, float x, int side, float height, SKPaint? paint)
    {
        canvas.Save();
        canvas.Translate(x, 0);
        canvas.Scale(side, 1);
        canvas.Save();
        canvas.ClipRect(new SKRect(-34, Terrain.Lip, 80, Terrain.Lip + height * Unit));
        _terrain.Side(_piece.material).Show(canvas, 0, Terrain.Lip, paint);
        canvas.Restore();
        _terrain.Corner(_piece.material).Show(canvas, paint: paint);
        canvas.Restore();
    }
}
