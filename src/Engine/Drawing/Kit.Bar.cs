/*
 * Draws a progress bar in layers: inked back, white ghost, coloured fill. Both fills go through
 * ShowFill, which has ShowFilled draw a width near either end as it is, and puts a middle width
 * together from two clipped pieces of one long fill. The drawing lambdas are static, so what they
 * need travels in the Part.
 */
using SkiaSharp;

namespace Engine;

public static partial class Kit
{
    /// <summary>
    /// A bar that is filled to a share of its width. <paramref name="ghost"/> is what was there a moment ago, in white.
    /// </summary>
    public static void Bar(SKCanvas canvas, SKRect box, float share, SKColor colour, float ghost = 0,
        float outline = 4, SKPaint? paint = null)
    {
        var radius = box.Height / 2;
        Show(canvas, new Part(Kind.BarBack, box.Width, box.Height, radius, Palette.BarBack, default, outline), box, outline + 2,
            static (c, p) =>
        {
            c.Fill(Shape.Rounded(-p.Outline, -p.Outline, p.Width + 2 * p.Outline, p.Height + 2 * p.Outline, p.Radius + p.Outline),
                Palette.Ink);
            c.Fill(Shape.Rounded(0, 0, p.Width, p.Height, p.Radius), p.Colour);
        }, paint);
        // Drawn before the fill, which covers it up to the share.
        if (ghost > share) ShowFill(canvas, box, ghost, SKColors.White, paint);
        ShowFill(canvas, box, share, colour, paint);
    }

    /// <summary>The filled part alone, its right end round. Between the ends of the bar, one drawing serves for every width.</summary>
    private static void ShowFill(SKCanvas canvas, SKRect box, float share, SKColor colour, SKPaint? paint)
    {
        // Put this way round, the test turns NaN away too.
        if (!(share > 0)) return;
        var (filled, longest) = (box.Width * Math.Min(share, 1), box.Width - box.Height / 2);
        if (filled < box.Height || filled > longest)
        {
            // An even width, rounded up: 194.6 of 200 becomes 196.
            ShowFilled(canvas, box, Math.Min(2 * MathF.Ceiling(filled / 2), box.Width), colour, paint);
            return;
        }
        var (all, joint) = (SKRect.Inflate(box, 2, 2), box.Left + box.Height * 0.6f);
        ShowPart(all with { Right = joint }, 0);
        // In a bar of 200 by 20 at a share of 0.5, the shift is 100 - 190 = -90, which brings the
        // round end from 190 to 100.
        ShowPart(all with { Left = joint }, filled - longest);

        void ShowPart(SKRect part, float shift)
        {
            canvas.Save();
            // Clipped before the shift, so that the joint stays in place while the picture moves.
            canvas.ClipRect(part);
            canvas.Translate(shift, 0);
            ShowFilled(canvas, box, longest, colour, paint);
            canvas.Restore();
        }
    }

    private static void ShowFilled(SKCanvas canvas, SKRect box, float filled, SKColor colour, SKPaint? paint)
    {
        // The filled width travels in the Part's Radius.
        Show(canvas, new Part(Kind.BarFill, box.Width, box.Height, filled, colour), box, 1, static (c, p) =>
        {
            var (width, height, filled, colour) = (p.Width, p.Height, p.Radius, p.Colour);
            c.Within(Shape.Rounded(0, 0, width, height, height / 2), x =>
            {
                if (colour == SKColors.White)
                {
                    x.Fill(Shape.Rectangle(0, 0, filled, height), colour, 0.85f);
                    return;
                }
                // Starts a height too far left, so that its left corners fall outside the clip and
                // the bar's own rounding shows.
                x.Fill(Shape.Rounded(-height, 0, filled + height, height, height * 0.35f),
                    Fill.Down((0, colour.Lite(1.3f)), (0.45f, colour), (1, colour.Dark(0.45f))));
                if (filled > height * 0.6f)
                    x.Fill(Shape.Rounded(height * 0.3f, height * 0.16f, filled - height * 0.55f, height * 0.2f, height * 0.1f),
                        SKColors.White, 0.5f);
            });
        }, paint);
    }
}
