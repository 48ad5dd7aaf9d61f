using SkiaSharp;

namespace Engine;

/// <summary>A character within the interface. He stands on the middle of the lower edge and isn't shown in the world.</summary>
public class Figure : Widget
{
    public Figure(SceneObject character) => Children.Add(Character = character);

    public SceneObject Character { get; }

    /// <summary>His size compared with that in battle.</summary>
    public float Zoom { get; set; } = 1;

    protected override void OnDraw(SKCanvas canvas)
    {
        canvas.Save();
        canvas.Translate(RectSize.Width / 2, RectSize.Height);
        canvas.Scale(Zoom);
        WorldPicture.DrawObject(canvas, Character);
        canvas.Restore();
    }
}
