using SkiaSharp;

namespace Engine;

/// <summary>Pixels from an image file, for pictures that are not the game's own. Decoding and encoding may run on any thread.</summary>
public sealed class Texture : IDisposable
{
    /// <summary>A small file can claim a size whose pixels would fill the memory.</summary>
    public const int LongestSide = 4096;

    private readonly SKImage _pixels;
    private Sprite? _sprite;

    private Texture(SKImage pixels) => _pixels = pixels;

    /// <summary>The whole picture, with its pivot in the middle. It ends with the texture.</summary>
    public Sprite Sprite => _sprite ??= new Sprite("texture", Art.Draw(_pixels.Width, _pixels.Height, Draw));

    /// <summary>None for bytes that are no whole picture, or too large a one.</summary>
    public static Texture? Decode(byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is not { Info: { Width: > 0 and <= LongestSide, Height: > 0 and <= LongestSide } size }) return null;
        using var bitmap = new SKBitmap(size.Width, size.Height);
        if (codec.GetPixels(bitmap.Info, bitmap.GetPixels()) != SKCodecResult.Success) return null;
        bitmap.SetImmutable();
        return new Texture(SKImage.FromBitmap(bitmap));
    }

    public byte[] EncodePng()
    {
        using var data = _pixels.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    public void Dispose()
    {
        _sprite?.Destroy();
        _sprite?.Art.Picture.Dispose();
        _pixels.Dispose();
    }

    private void Draw(SKCanvas canvas) => canvas.DrawImage(_pixels, 0, 0, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
}
