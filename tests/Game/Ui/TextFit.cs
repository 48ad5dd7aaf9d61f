/*
 * Gives the screen tests one check for the layout of whatever is shown now. It gathers the active
 * labels that have text, asserts that each fits and is translated, and then that labels outside
 * scroll lists, and the banner panels, lie within the window. The overload for a menu passes its
 * canvas on.
 */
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
        var window = SKRect.Create(Interface.Size);
        Assert.All(labels.Where(label => !IsInList(label)),
            label => Assert.True(window.Contains(PlaceOf(label)), $"{canvas.Name}: {label.Text} leaves the window."));
        Assert.All(canvas.AllWidgets<BannerPanel>(), panel => Assert.True(window.Contains(PlaceOf(panel)), canvas.Name));
    }

    /// <summary>
    /// Maps the widget's rectangle to the canvas with scale and offset alone; rotation and skew are
    /// left out.
    /// </summary>
    private static SKRect PlaceOf(Widget widget) =>
        new SKMatrix(widget.ToCanvas.M11, 0, widget.ToCanvas.M31, 0, widget.ToCanvas.M22, widget.ToCanvas.M32, 0, 0, 1)
            .MapRect(SKRect.Create(widget.RectSize));

    /// <summary>What can be scrolled may wait outside.</summary>
    private static bool IsInList(SceneObject widget) => widget is Scroll || widget.Parent is { } above && IsInList(above);

    /// <summary>
    /// A text equal to its key counts as untranslated only if it has a lowercase letter. "quit_no"
    /// would fail, while "OK" under the key "OK" passes.
    /// </summary>
    private static bool IsBareKey(Label label) => label.Text == label.Key && label.Text.Any(char.IsLower);
}
