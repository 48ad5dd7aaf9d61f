using SkiaSharp;

namespace Dunmere;

/// <summary>
/// A few seconds of action over the picture of a popup, played again and again: things move along their ways, and figures get
/// their cues. It follows the player's time, since a popup may stop the game's.
/// </summary>
public sealed class Skit : Widget
{
    private const float Seconds = 3.2f, FadeSeconds = 0.1f;

    private static readonly SKPaint Paint = new();

    private readonly List<(float At, Action Act)> _cues = [];
    private readonly List<(Art Art, Pose[] Way)> _props = [];
    private float _time;

    public Skit() => (Anchor, IgnoresInput) = (Anchor.Stretch, true);

    /// <summary>Where the middle of a thing is at a moment, and how high it is.</summary>
    public readonly record struct Pose(float At, float X, float Y, float Height, float Turn = 0);

    protected override SKRect? Window => SKRect.Inflate(SKRect.Create(RectSize), -4, -4);

    public void Cue(float at, Action act) => _cues.Add((at, act));

    /// <summary>A thing that is seen from its first pose to its last; with a single one, all the time.</summary>
    public void Prop(Art art, params Pose[] way) => _props.Add((art, way));

    public void Rewind() => _time = 0;

    protected override void OnRefresh()
    {
        var from = _time;
        _time += Clock.UnscaledDeltaTime;
        foreach (var (at, act) in _cues)
            if (from <= at && at < _time) act();
        if (_time >= Seconds) Rewind();
    }

    protected override void OnDrawOver(SKCanvas canvas)
    {
        canvas.Save();
        canvas.ClipRect(Window!.Value);
        foreach (var (art, way) in _props)
        {
            if (way.Length == 1) Draw(canvas, art, way[0], 1);
            else if (_time >= way[0].At && _time < way[^1].At)
                Draw(canvas, art, PoseOn(way), Math.Min(1, Math.Min(_time - way[0].At, way[^1].At - _time) / FadeSeconds));
        }
        canvas.Restore();
    }

    private Pose PoseOn(Pose[] way)
    {
        var next = 1;
        while (way[next].At <= _time) next++;
        var (a, b) = (way[next - 1], way[next]);
        var t = Ease.InOut((_time - a.At) / (b.At - a.At));
        return new Pose(_time, float.Lerp(a.X, b.X, t), float.Lerp(a.Y, b.Y, t), float.Lerp(a.Height, b.Height, t),
            float.Lerp(a.Turn, b.Turn, t));
    }

    private static void Draw(SKCanvas canvas, Art art, Pose pose, float opacity)
    {
        var width = pose.Height * art.Size.Width / art.Size.Height;
        Paint.Color = SKColors.White.Fade(opacity);
        canvas.Save();
        canvas.Translate(pose.X, pose.Y);
        canvas.RotateDegrees(pose.Turn);
        art.Show(canvas, SKRect.Create(-width / 2, -pose.Height / 2, width, pose.Height), Paint);
        canvas.Restore();
    }
}
