namespace Dunmere;

/// <summary>The name of a part of the shop, between two lines.</summary>
public sealed class ShopHeading : Row
{
    public ShopHeading()
    {
        Gap = 24;
        Children.Add([Line(), Title, Line()]);
    }

    public Label Title { get; } = new() { Size = TextSize.Title, Colour = Palette.Gold };

    private static Image Line() => new() { Colour = Palette.Edge, Width = 0, Height = 4, Grow = 1 };
}
