namespace AdDirector;

/// <summary>How a fight is put into a picture of one format.</summary>
/// <param name="Zoom">Half the height of the view, in units.</param>
/// <param name="Lead">From the hero's feet to the middle of the picture.</param>
/// <param name="Scale">Of the display, and of the hand that taps.</param>
/// <param name="CardScale">Of the cards with his gear, which have the earth below the road to themselves.</param>
/// <param name="CardsAbove">How far they stand above the lower edge, in units of the interface.</param>
internal sealed record AdFraming(AdLayoutFormat Format, float Zoom, Vector2 Lead, float Scale, float CardScale, float CardsAbove)
{
    private static readonly AdFraming[] All =
    [
        new(AdLayoutFormat.Portrait9x16, Zoom: 10.5f, Lead: new(2.7f, 2.5f), Scale: 1.7f, CardScale: 1.95f, CardsAbove: 320),
        new(AdLayoutFormat.Landscape16x9, Zoom: 6.3f, Lead: new(3.8f, 3.4f), Scale: 1.1f, CardScale: 0.76f, CardsAbove: 14),
        new(AdLayoutFormat.Square1x1, Zoom: 6.6f, Lead: new(2.9f, 3.2f), Scale: 1.35f, CardScale: 1.1f, CardsAbove: 22),
    ];

    /// <summary>That of the video that is being made.</summary>
    public static AdFraming Current => Of(AdSegmentPlayer.GlobalContextSelector?.currentFormat ?? default);

    public bool IsTall => Format == AdLayoutFormat.Portrait9x16;

    public static AdFraming Of(AdLayoutFormat format) => All[(int)format];

    public static AdContextSelector Selector(AdLayoutFormat format) =>
        new() { currentFormat = format, menuContexts = Contexts(_ => new()), combatContexts = Contexts(framing => framing.Following) };

    private AdCameraSettings Following => new()
    {
        applyOrthographicSize = true, orthographicSize = Zoom, applyFollowSettings = true, followOffset = Lead, followSharpness = 12,
        followOffsetSharpness = 3,
    };

    private static AdContextSelector.ContextSet Contexts(Func<AdFraming, AdCameraSettings> camera)
    {
        var each = Array.ConvertAll(All, framing => new AdContext
        {
            format = framing.Format, camera = camera(framing), tapFeedback = new() { scale = framing.Scale * 1.2f },
        });
        return new() { portrait = each[0], landscape = each[1], square = each[2] };
    }
}
