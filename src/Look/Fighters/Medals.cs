using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Round pictures of who waits on the way: on the progress bar and beside health bars.</summary>
public static class Medals
{
    private static readonly Dictionary<(Portrait, bool), Art> Faces = [];

    public static Art Hero { get; } = Draw(32, Hex(0x4AA8F5), Hex(0x2E97F2), c => Icon(c, "hero", 58, -3));

    /// <summary>For those whose kind has no medal of its own.</summary>
    public static Art Elite { get; } = Draw(32, Hex(0x3FB8B0), Hex(0x2FA6A0), c => Icon(c, "kill", 42));

    public static Art Boss { get; } = Draw(42, Hex(0xF0475C), Hex(0xA81F4C), c => Icon(c, "kill", 56));

    public static Art Chest { get; } = Draw(30, Hex(0xB06A3C), Hex(0x8A4E30), c => Icon(c, "chest", 40));
    public static Art Secret { get; } = Draw(26, Hex(0x9657EE), Hex(0x5B2CB8), c => Icon(c, "up", 30));

    /// <summary>A mark that tells nothing but how far it is.</summary>
    public static Art Point { get; } = Art.Draw(new SKRect(-14, -14, 14, 14), c =>
    {
        c.Fill(Shape.Ellipse(0, 0, 13), Ink);
        c.Fill(Shape.Ellipse(0, 0, 8), Hex(0xC9BCF5));
    });

    /// <summary>The hero's level, for the end of his health bar.</summary>
    public static Art Level(int level) => Draw(26, Experience, Watch.Lip, c =>
    {
        using var number = new TextBlock(Texts.WriteNumber(level),
            new TextLook { Size = new TextSize(level < 100 ? 28 : 22, IsOutlined: true) });
        number.Draw(c, -number.Width / 2, -number.Height / 2 - 1);
    });

    /// <summary>The face of an enemy, from the drawing of his figure.</summary>
    public static Art Of(Portrait portrait, string rig, bool isGreat)
    {
        if (Faces.TryGetValue((portrait, isGreat), out var known)) return known;
        var (radius, ground) = (isGreat ? 42 : 32, Hex(portrait.Ground));
        return Faces[(portrait, isGreat)] = Draw(radius, ground, ground.Dark(), c =>
        {
            c.Scale(2 * radius / portrait.Across);
            c.Translate(-portrait.Middle.X, -portrait.Middle.Y);
            foreach (var part in portrait.Parts) ArtLibrary.Get($"{RigSettings.Get(rig).drawing}#{part}").Show(c);
        });
    }

    private static Art Draw(float radius, SKColor face, SKColor lip, Action<SKCanvas> content)
    {
        var reach = radius + 5;
        return Art.Draw(new SKRect(-reach, -reach, reach, reach + 2), c =>
        {
            c.Fill(Shape.Ellipse(0, 2, radius), Ink);
            c.Fill(Shape.Ellipse(0, 0, radius), Ink);
            c.Fill(Shape.Ellipse(0, 0, radius - 5), lip);
            c.Fill(Shape.Ellipse(0, -2, radius - 6), Fill.Down((0, face.Lite()), (1, face)));
            c.Within(Shape.Ellipse(0, 0, radius - 4), content);
        });
    }

    private static void Icon(SKCanvas canvas, string name, float size, float y = 0) =>
        ArtLibrary.Get("icons/" + name).Show(canvas, SKRect.Create(-size / 2, y - size / 2, size, size));
}
