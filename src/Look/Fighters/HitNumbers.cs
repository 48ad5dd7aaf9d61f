using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>
/// The numbers over the fighters. None ever covers another: a new one lifts the older ones that are in its way, and the
/// bites of a fire are counted up in one number. None covers the hero's health either, also when he runs past it. They are
/// shown wherever there are <see cref="Flares"/>.
/// </summary>
public sealed class HitNumbers : Renderer
{
    private const float Lasts = 0.8f, Pops = 0.09f, Settles = 0.07f, Fades = 0.2f, Rises = 70, GivesWay = 90;

    private readonly List<Number> _numbers = [];
    private readonly List<SKRect> _boxes = [];

    private HitNumbers() => (Layer, Order) = (Layers.Foreground, 10);

    public static HitNumbers? Current => Flares.Current?.Object is { } o ? o.Get<HitNumbers>() ?? o.Add(new HitNumbers()) : null;

    public static void Show(NumberArt look, int amount, Vector2 at) => Current?.Add(new Number(look, amount, at, Clock.Time, null));

    /// <summary>Adds to the number that is still shown for the same source.</summary>
    public static void Count(NumberArt look, int amount, Vector2 at, object source)
    {
        if (Current is not { } all) return;
        var (sum, start) = (amount, Clock.Time);
        for (var i = all._numbers.Count - 1; i >= 0; i--)
        {
            if (all._numbers[i] is not { IsOver: false } before || before.Source != source) continue;
            (sum, start) = (sum + before.Amount, start - Pops);
            all._numbers.RemoveAt(i);
        }
        all.Add(new Number(look, sum, at, start, source));
    }

    /// <summary>Where the numbers stand now, the newest first: in reference pixels from the world's origin, y down.</summary>
    public List<SKRect> Arrange()
    {
        _numbers.RemoveAll(static number => number.IsOver);
        _boxes.Clear();
        var bars = HerosBars();
        foreach (var number in _numbers)
        {
            var (size, scale) = (number.Look.SizeOf(number.Amount), ScaleAt(number.Age));
            var middle = new Vector2(number.At.X, -number.At.Y) * Sprite.PixelsPerUnit;
            middle.Y -= Rises * Ease.Out(number.Age / Lasts);
            var box = SKRect.Create(middle.X - size.Width * scale / 2, middle.Y - size.Height * scale / 2,
                size.Width * scale, size.Height * scale);
            box.Offset(0, WayPast(bars, box, number.IsBelowBars));
            for (var i = -1; i < _boxes.Count; i++)
            {
                var other = i < 0 ? bars : _boxes[i];
                if (!other.IntersectsWith(box)) continue;
                box.Offset(0, other.Top - box.Bottom - 1);
                // Up there it may be in the way of one that it was clear of before.
                i = -2;
            }
            _boxes.Add(box);
        }
        return _boxes;
    }

    /// <summary>How far a number makes room for the bars. It begins a little before they reach it, so that it doesn't jump.</summary>
    private static float WayPast(in SKRect bars, in SKRect box, bool isBelow)
    {
        var apart = MathF.Abs(box.MidX - bars.MidX) - (box.Width + bars.Width) / 2;
        var way = isBelow ? MathF.Max(0, bars.Bottom - box.Top + 1) : MathF.Min(0, bars.Top - box.Bottom - 1);
        return way * Math.Clamp(1 - apart / GivesWay, 0, 1);
    }

    /// <summary>In reference pixels, with the bar of his shield, which hangs below that of his health.</summary>
    private static SKRect HerosBars()
    {
        if (Targets.Player?.Get<Health>()?.Bar is not { } bar) return SKRect.Empty;
        var (min, max) = (bar.Bounds.Min * Sprite.PixelsPerUnit, bar.Bounds.Max * Sprite.PixelsPerUnit);
        return new SKRect(min.X, -max.Y, max.X, -min.Y + 20);
    }

    protected override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        var boxes = Arrange();
        for (var i = boxes.Count - 1; i >= 0; i--)
        {
            var number = _numbers[i];
            canvas.Save();
            canvas.Translate(boxes[i].MidX, boxes[i].MidY);
            canvas.RotateDegrees(number.Look.Tilt);
            canvas.Scale(ScaleAt(number.Age));
            number.Look[number.Amount].Show(canvas, paint: Faded(MathF.Min(1, (Lasts - number.Age) / Fades)));
            canvas.Restore();
        }
    }

    private void Add(Number number)
    {
        _numbers.RemoveAll(static old => old.IsOver);
        _numbers.Insert(0, number with { IsBelowBars = -number.At.Y * Sprite.PixelsPerUnit > HerosBars().MidY });
    }

    private static float ScaleAt(float age) =>
        age < Pops ? 0.4f + 0.85f * age / Pops : 1.25f - 0.25f * MathF.Min(1, (age - Pops) / Settles);

    private readonly record struct Number(NumberArt Look, int Amount, Vector2 At, double Start, object? Source)
    {
        /// <summary>The side on which it began, and passes the hero's bars: he may jump meanwhile.</summary>
        public bool IsBelowBars { get; init; }

        public float Age => (float)(Clock.Time - Start);
        public bool IsOver => Age >= Lasts;
    }
}
