using SkiaSharp;

namespace Dunmere;

/// <summary>Written numbers as pictures. Fights repeat their numbers, so each is drawn once.</summary>
public sealed class NumberArt(TextLook look, string before = "", string after = "")
{
    private const int MostKept = 400;

    private readonly Dictionary<int, Art> _known = [];

    public static NumberArt Dealt { get; } = Plain(Palette.DamageDealt);
    public static NumberArt Taken { get; } = Plain(Palette.DamageTaken, "-");
    public static NumberArt Blocked { get; } = Plain(Palette.ShieldHit, "-");
    public static NumberArt Healed { get; } = Plain(Palette.Healed, "+");
    public static NumberArt Critical { get; } = new(TextLook.Crit with { Size = TextSize.Crit with { Pixels = 76 } }, after: "!");

    public Art this[int number]
    {
        get
        {
            if (_known.TryGetValue(number, out var art)) return art;
            if (_known.Count > MostKept) _known.Clear();
            return _known[number] = Draw(before + Texts.WriteNumber(number) + after, look);
        }
    }

    private static NumberArt Plain(SKColor colour, string before = "") =>
        new(new TextLook { Size = TextSize.Damage, Colour = colour }, before);

    /// <summary>Any few signs, round the origin.</summary>
    public static Art Draw(string text, TextLook look)
    {
        using var block = new TextBlock(text, look);
        var bounds = SKRect.Create(-block.Width / 2, -block.Height / 2, block.Width, block.Height);
        return Art.Draw(bounds, bleed: 16, canvas => block.Draw(canvas, bounds.Left, bounds.Top));
    }
}
