using SkiaSharp;

namespace Engine;

/// <summary>
/// An image on the GPU that holds many small ones. They are copied in, not drawn on: a software driver may take a texture
/// that was once drawn on for busy ever after, and come to a halt before each use of it.
/// </summary>
internal sealed class Sheet
{
    public const int Size = 1024;

    private readonly GRContext _gpu;
    private readonly SheetSpace _space = new(Size);
    private readonly uint _texture;

    /// <param name="hold">Takes the sheet's image into its care.</param>
    public Sheet(GRContext gpu, Func<SKImage, ImageHolder> hold)
    {
        (var image, _texture) = OpenGl.CreateImage(gpu, Size);
        (_gpu, Holder) = (gpu, hold(image));
    }

    public ImageHolder Holder { get; }

    /// <summary>Where the pixels now lie, or none when the sheet has no room for them.</summary>
    public SKRectI? Add(SKPixmap pixels)
    {
        if (Holder.IsGone || _space.Take(pixels.Width, pixels.Height) is not { } place) return null;
        OpenGl.Write(_gpu, _texture, pixels, place.Location);
        return place;
    }
}
