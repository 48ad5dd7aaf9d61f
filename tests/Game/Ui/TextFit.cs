using SkiaSharp;

namespace Dunmere.Tests;

public static class TextFit
{
    /// <summary>Every text that a screen shows now is translated and has room, and its panels lie within the window.</summary>
    public static void Check(vendrel.Menu screen) => Check((Widget)screen.Object);

    public static void Check(Widget canvas)
    {
        var labels = canvas.AllWidgets<Label>(includeInactive: false).Where(label => label.ActiveInHierarchy && label.Text.Length > 0);
        Assert.All(labels, label => Assert.True(label.Fits && !IsBareKey(label), $"{canvas.Name}: {label.Text}"));
        Assert.All(canvas.AllWidgets<BannerPanel>(), panel => Assert.True(canvas.Rect.Contains(Shown(panel)), canvas.Name));
    }

    /// <summary>A panel that is laid out in a larger place and shown smaller takes less room.</summary>
    private static SKRect Shown(Widget panel) => panel.Parent?.Parent is ShrinkToFit
        ? new SKMatrix(panel.ToCanvas.M11, 0, panel.ToCanvas.M31, 0, panel.ToCanvas.M22, panel.ToCanvas.M32, 0, 0, 1)
            .MapRect(SKRect.Create(panel.RectSize))
        : panel.Rect;

    private static bool IsBareKey(Label label) => label.Text == label.Key && label.Text.Any(char.IsLower);
}
