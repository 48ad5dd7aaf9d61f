using SkiaSharp;

namespace Dunmere;

/// <summary>Written numbers as pictures. Fights repeat their numbers, so each is drawn once.</summary>
/// <param name="pattern">The text, with # for the number.</param>
public sealed class NumberArt(TextLook look, Func<string> pattern)
{
    private const int MostKept = 400;

    private readonly Dictionary<int, Art> _known = [];
    private int _version;

    public static NumberArt Dealt { get; } = Plain(Palette.DamageDealt, "#");
    public static NumberArt Taken { get; } = Plain(Palette.DamageTaken, "-#");
    public static NumberArt Blocked { get; } = Plain(Palette.ShieldHit, "-#");
    public static NumberArt Healed { get; } = Plain(Palette.Healed, "+#");
    public static NumberArt Burnt { get; } = new(new TextLook { Size = new TextSize(44, true), Colour = Palette.Hex(0xFFA63A) }, () => "#");

    public static NumberArt Critical { get; } =
        new(TextLook.Crit with { Size = TextSize.Crit with { Pixels = 80 } }, () => Texts.Translate("hit_critical")) { Tilt = -5 };

    /// <summary>Degrees with the clock.</summary>
    public float Tilt { get; init; }

    public Art this[int number]
    {
        get
        {
            // Another language has other separators, and another word for a critical hit.
            if (_version != Texts.Version || _known.Count > MostKept) _known.Clear();
            _version = Texts.Version;
            if (_known.TryGetValue(number, out var art)) return art;
            return _known[number] = Draw(pattern().Replace("#", Texts.WriteNumber(number)), look);
        }
    }

    /// <summary>What the digits cover with their outline: less than their line is high.</summary>
    public SKSize SizeOf(int number) =>
        new(this[number].Size.Width + look.Size.Pixels * 0.2f, look.Size.Pixels * (Tilt == 0 ? 0.95f : 1.15f));

    private static NumberArt Plain(SKColor colour, string text) =>
        new(new TextLook { Size = TextSize.Damage, Colour = colour }, () => text);

    /// <summary>Any few signs, round the origin.</summary>
    public static Art Draw(string text, TextLook look)
    {
        using var block = new TextBlock(text, look);
        var bounds = SKRect.Create(-block.Width / 2, -block.Height / 2, block.Width, block.Height);
        return Art.Draw(bounds, bleed: 16, canvas => block.Draw(canvas, bounds.Left, bounds.Top));
    }
}
