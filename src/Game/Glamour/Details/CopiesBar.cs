using SkiaSharp;

namespace Dunmere;

/// <summary>The copies on the way to an item's next level. It never glides by itself: the next value may be another item's.</summary>
public sealed class CopiesBar : Widget
{
    private float _share;

    public CopiesBar(float textSize) => Children.Add(Label = new Label
    {
        Size = new TextSize(textSize, IsOutlined: true), Align = Align.Center, Anchor = Anchor.Stretch,
    });

    public Label Label { get; }

    /// <param name="words">What stands before the numbers.</param>
    public void Show(float copies, int need, string words = "")
    {
        need = Math.Max(1, need);
        copies = Math.Clamp(copies, 0, need);
        _share = copies / need;
        Label.Text = words + DunmereTextFormat.FormatShare((int)MathF.Round(copies), need);
    }

    public void Clear() => (_share, Label.Text) = (0, "");

    protected override void OnDraw(SKCanvas canvas) =>
        Kit.Bar(canvas, SKRect.Create(RectSize), _share, Palette.Progress, _share, RectSize.Height >= 30 ? 5 : 4);
}
