using SkiaSharp;

namespace Engine;

/// <summary>A drawing that is sharp at every size: an SVG file or a recipe in code.</summary>
public sealed class Art
{
    public Art(SKPicture picture, SKSize size)
    {
        Picture = picture;
        Size = size;
    }

    public SKPicture Picture { get; }

    /// <summary>Size in the drawing's own pixels, those of the 1920x1080 reference.</summary>
    public SKSize Size { get; }

    /// <summary>A drawing made by code.</summary>
    public static Art Draw(float width, float height, Action<SKCanvas> draw)
    {
        using var recorder = new SKPictureRecorder();
        draw(recorder.BeginRecording(SKRect.Create(width, height)));
        return new Art(recorder.EndRecording(), new SKSize(width, height));
    }
}
