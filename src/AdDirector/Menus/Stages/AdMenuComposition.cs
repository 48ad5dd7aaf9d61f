namespace AdDirector;

/// <summary>
/// Where the pieces of a menu stage stand in one format, in units of the interface. Each piece is drawn once, and scaled.
/// </summary>
internal sealed record AdMenuComposition(
    Vector2 Size, float Horizon, AdMenuSpot Purse, AdMenuSpot Hero, AdMenuSpot Gains, AdMenuSpot Stats, AdMenuSpot Board)
{
    public static AdMenuComposition Of(AdLayoutFormat format) => format switch
    {
        AdLayoutFormat.Landscape16x9 => new(new(1920, 1080), Horizon: 680,
            Purse: new(430, 72, 1.2f), Hero: new(440, 535, 1.35f), Gains: new(690, 480, 1),
            Stats: new(430, 990, 1.05f), Board: new(1375, 575, 1.02f)),
        AdLayoutFormat.Square1x1 => new(new(1440, 1440), Horizon: 900,
            Purse: new(720, 110, 1.7f), Hero: new(345, 790, 1.2f), Gains: new(300, 520, 1.2f),
            Stats: new(720, 1310, 1.65f), Board: new(1003, 735, 0.84f)),
        _ => new(new(1440, 2560), Horizon: 960,
            Purse: new(720, 120, 1.8f), Hero: new(720, 695, 1.68f), Gains: new(1165, 760, 1.35f),
            Stats: new(720, 1235, 1.7f), Board: new(720, 1965, 1.35f)),
    };

    /// <summary>Spreads one of the game's rooms over the picture, so that its floor begins at the horizon.</summary>
    /// <param name="floor">Where it begins in the room, which is 1080 high.</param>
    /// <param name="below">Goes on where the room ends.</param>
    public Widget Room(Widget room, float floor, SkiaSharp.SKColor below)
    {
        var scale = Horizon / floor;
        (room.Anchor, room.Pivot, room.Scale) = (Anchor.TopLeft, Vector2.Zero, new Vector2(scale));
        (room.Width, room.Height) = (Size.X / scale, 1080);
        return new Widget("Room")
        {
            Children =
            {
                room,
                new Image { Colour = below, Anchor = Anchor.StretchBottom, Height = Math.Max(0, Size.Y - room.Height * scale) },
            },
        };
    }
}

/// <summary>The middle of a piece, and its scale.</summary>
internal readonly record struct AdMenuSpot(float X, float Y, float Scale)
{
    public Widget Holding(Widget piece) => new()
    {
        Anchor = Anchor.TopLeft, Pivot = new Vector2(0.5f), Offset = new Vector2(X, Y), Scale = new Vector2(Scale), Children = { piece },
    };
}
