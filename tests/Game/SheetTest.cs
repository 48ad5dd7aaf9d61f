/*
 * Draws widgets onto one sheet for a picture and measures whether icons fill and centre their box.
 * Show attaches the sheet, lets a pose be set between two frames and takes the picture; Misfits
 * renders each icon through InkOf and reports those out of bounds.
 */
using SkiaSharp;

namespace Dunmere.Tests;

/// <summary>Lays many drawings side by side, to be measured and looked at.</summary>
public abstract class SheetTest : GameTest
{
    private readonly HeadlessHost _game = new(1920, 1080);

    /// <summary>The icons that don't fill their box or don't stand in its middle.</summary>
    protected static IEnumerable<string> Misfits(IEnumerable<Sprite> icons) =>
        from icon in icons
        let ink = InkOf(icon.Art)
        where Math.Max(ink.Width, ink.Height) is < 102 or > 128 || Math.Abs(ink.MidX - 56) > 4 || Math.Abs(ink.MidY - 56) > 4
        select $"{icon.Name} {ink.Left} {ink.Top} {ink.Right} {ink.Bottom}";

    /// <summary>
    /// Speed zero holds the pose through the frames that follow; an unknown motion fails the test.
    /// </summary>
    protected static void Freeze(IEnumerable<CharacterRig> rigs, string motion, float moment) => Assert.All(rigs, rig =>
    {
        Assert.True(rig.Animator.Play(motion, moment));
        rig.Animator.Speed = 0;
    });

    protected void Show(Widget sheet, string picture, Action? pose = null)
    {
        if (Scenes.Active is null) Open();
        Scenes.Active!.Add(new Canvas("Sheet")
        {
            Children =
            {
                new Image { Colour = Palette.QuietText, Anchor = Anchor.Stretch },
                sheet,
            },
        });
        // The first frame brings the sheet to life before it is posed, the second shows the pose.
        _game.Step();
        pose?.Invoke();
        _game.Step().Picture(picture);
    }

    /// <summary>What a drawing covers, when its box is 112 wide.</summary>
    private static SKRectI InkOf(Art art)
    {
        // A margin on each side, so that ink outside the box is measured too.
        const int Around = 16;
        using var pixels = new SKBitmap(112 + 2 * Around, 112 + 2 * Around);
        using var canvas = new SKCanvas(pixels);
        canvas.Clear();
        canvas.Translate(Around, Around);
        canvas.Scale(112 / art.Size.Width);
        canvas.Translate(-art.Bleed, -art.Bleed);
        canvas.DrawPicture(art.Picture);
        // Starts inside out, so the first solid pixel sets all four edges. Right and bottom lie
        // one past the last pixel.
        var ink = new SKRectI(int.MaxValue, int.MaxValue, int.MinValue, int.MinValue);
        for (var y = 0; y < pixels.Height; y++)
            for (var x = 0; x < pixels.Width; x++)
                if (pixels.GetPixel(x, y).Alpha > 200)
                    ink = new SKRectI(Math.Min(ink.Left, x), Math.Min(ink.Top, y), Math.Max(ink.Right, x + 1), Math.Max(ink.Bottom, y + 1));
        // Back to box coordinates, where the middle is 56.
        ink.Offset(-Around, -Around);
        return ink;
    }
}
