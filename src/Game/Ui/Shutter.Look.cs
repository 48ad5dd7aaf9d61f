namespace Dunmere;

/// <summary>What the cover shows.</summary>
public sealed partial class Shutter
{
    /// <summary>Tells that the game is at work.</summary>
    private Widget Loading { get; } = new Widget("Loading")
    {
        Active = false,
        Children = { new Label("loading") { Size = TextSize.Title, Anchor = Anchor.BottomCenter, Margin = 90 } },
    };

    private IEnumerable<SceneObject> Layout() => [new Image { Colour = Palette.Ink, Anchor = Anchor.Stretch }, Loading];
}
