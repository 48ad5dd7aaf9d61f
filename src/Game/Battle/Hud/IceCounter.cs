/*
 * Shows the remaining freeze charges as a number beside an icon, with a line telling how to
 * freeze. The count is read through the function given to the constructor: ShowWhen asks it
 * whether there is anything to show, and OnRefresh asks it for the number to write.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>How often the player can still freeze, and how. It is no button: who presses it all the same is told more.</summary>
internal sealed class IceCounter : Pressable
{
    private readonly Func<int> _charges;
    private readonly Label _count = new() { Size = new TextSize(44, true), Anchor = Anchor.TopLeft, Margin = (92, 8, 0, 0) };
    /// <summary>
    /// The count last written. It starts at -1, so a first count of 0 or more differs from it and
    /// gets written.
    /// </summary>
    private int _shown = -1;

    public IceCounter(Func<int> charges) : base("Freeze")
    {
        (_charges, Width, Height) = (charges, 168, 112);
        ShowWhen = () => charges() > 0;
        Children.Add(new Image(Icons.Get("freeze")) { Height = 76, Anchor = Anchor.TopLeft, Offset = new Vector2(10, -4) });
        Children.Add(_count);
        Children.Add(new Label("battle_freeze_how")
        {
            Size = 22, MinSize = 16, Width = 152, Height = 30, Align = Align.Center, Colour = Palette.ShieldHit,
            Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 8),
        });
    }

    protected override void OnRefresh()
    {
        // The text is formatted again after a change of the count, not at every refresh.
        if (_shown != _charges()) _count.Text = "×" + DunmereTextFormat.FormatWholeNumber(_shown = _charges());
    }

    protected override void OnDraw(SKCanvas canvas) => Kit.Pill(canvas, SKRect.Create(RectSize), radius: 30);
}
