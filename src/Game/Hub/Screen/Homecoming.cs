using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>What is different in the hub once the princess is free: she is at home, and everybody knows whom to thank.</summary>
public static class Homecoming
{
    private const float Width = 660, Sag = 74;

    private static readonly Art Pennants = Art.Draw(new SKRect(-20, -20, Width + 20, Sag + 90), 6, canvas =>
    {
        canvas.Line(Shape.Path($"M0 0Q{Width / 2} {2 * Sag} {Width} 0"), Ink, 7);
        canvas.Line(Shape.Path($"M0 0Q{Width / 2} {2 * Sag} {Width} 0"), Hex(0xFFE9C8), 3);
        SKColor[] cloths = [Cape, Gold, Cloth, HeroHealth, Experience];
        for (var i = 0; i < 11; i++)
        {
            var t = (i + 0.5f) / 11;
            canvas.At(t * Width, 4 * Sag * t * (1 - t), c => c.Form(Shape.Path("M-22 0H22L0 50z"), cloths[i % cloths.Length],
                new FormStyle { Line = 6, Shade = new(5, 5), Rim = 0, Weight = new(1, 2) }), rotation: 16 * (1 - 2 * t));
        }
    });

    private static bool HasCome => Logic.GameOver;

    /// <summary>Pennants over the garden.</summary>
    public static Widget Festoon() => new Picture { ShowWhen = static () => HasCome, Anchor = Anchor.TopLeft, Margin = (-60, 118, 0, 0) };

    /// <summary>He steps aside for her: with his shield raised he would hide her, and the values stand close on the right.</summary>
    public static void Place(Figure hero, float zoom)
    {
        hero.Zoom = HasCome ? 0.85f * zoom : zoom;
        hero.Offset = new(HasCome ? -28 : 0, 0);
    }

    /// <summary>She stands at his side.</summary>
    public static Figure Princess() => new(new SceneObject("Princess") { Components = { new CharacterRig("princess") } })
    {
        Name = "Princess", Zoom = 0.94f, ShowWhen = static () => HasCome,
    };

    /// <summary>His title, across the podium.</summary>
    public static Ribbon Title() => new()
    {
        Name = "Title", Height = 50, Width = 330, Colours = Won, ShowWhen = static () => HasCome,
        Label = { Key = "hub_saviour", Size = new TextSize(30, true, true) },
    };

    private static Swatch Won { get; } = new(Hex(0xF0A52A), Hex(0xA8621C));

    private sealed class Picture : Widget
    {
        protected override void OnDraw(SKCanvas canvas) => Pennants.Show(canvas);
    }
}
