using SkiaSharp;

namespace Engine;

/// <summary>
/// The first frames of a scene need all its pixels at once. What is shown to this canvas orders them instead of being drawn, and
/// all cores make them.
/// </summary>
internal sealed class RasterOrders(int width, int height) : SKNoDrawCanvas(width, height)
{
    private readonly List<(Art Art, float Scale, bool IsScenery)> _orders = [];

    /// <summary>One size of each drawing: the others are mostly served by it.</summary>
    public void Add(Art art, float scale)
    {
        if (!_orders.Exists(order => order.Art == art)) _orders.Add((art, scale, Rasters.SnapsToPixels));
    }

    public void Fill() => Parallel.ForEach(_orders, static order => order.Art.Rasterise(order.Scale, order.IsScenery));
}
