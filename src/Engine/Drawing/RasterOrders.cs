namespace Engine;

/// <summary>
/// The first frames of a scene need all its pixels at once. A pass that draws nothing orders them, and all cores make them.
/// </summary>
internal static class RasterOrders
{
    private static readonly List<(Art Art, float Scale, bool IsScenery)> Orders = [];

    /// <summary>Pictures order their pixels instead of being drawn.</summary>
    public static bool AreTaken { get; private set; }

    /// <summary>One size of each drawing: the others are mostly served by it.</summary>
    public static void Add(Art art, float scale)
    {
        if (!Orders.Exists(order => order.Art == art)) Orders.Add((art, scale, Rasters.SnapsToPixels));
    }

    public static void Fill(Action pass)
    {
        AreTaken = true;
        try
        {
            pass();
            Parallel.ForEach(Orders, static order => order.Art.Rasterise(order.Scale, order.IsScenery));
        }
        finally
        {
            AreTaken = false;
            Orders.Clear();
        }
    }
}
