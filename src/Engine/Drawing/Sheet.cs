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

    private Sheet(GRContext gpu, uint texture, ImageHolder holder) => (_gpu, _texture, Holder) = (gpu, texture, holder);

    public ImageHolder Holder { get; }

    /// <summary>None when the driver has no memory left.</summary>
    /// <param name="hold">Takes the sheet's image into its care.</param>
    public static Sheet? Create(GRContext gpu, Func<SKImage, ImageHolder> hold) =>
        OpenGl.CreateImage(gpu, Size) is var (image, texture) ? new Sheet(gpu, texture, hold(image)) : null;

    /// <summary>Where the pixels now lie, or none when the sheet has no room for them.</summary>
    public SKRectI? Add(SKPixmap pixels)
    {
        if (Holder.IsGone || _space.Take(pixels.Width, pixels.Height) is not { } place) return null;
        OpenGl.Write(_gpu, _texture, pixels, place.Location);
        return place;
    }
}
