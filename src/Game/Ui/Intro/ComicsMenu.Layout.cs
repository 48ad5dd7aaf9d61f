/*
 * Builds the comic's screen: four frames at fixed places on a page, and the button above it that
 * first completes the story and then leads on. The rest of the class works on _frames and _play,
 * so Layout must have run before Open touches them.
 */
using System.Numerics;
using vendrel.ui;

namespace Dunmere;

public sealed partial class ComicsMenu
{
    private const float PageWidth = 1842, PageHeight = 1024;

    private Image[] _frames = [];
    private Button _play = null!;

    protected override SceneObject Layout()
    {
        // The order is the order in which Reveal shows the pictures, and each name is also the
        // sprite that PutIn looks up in the atlas; a name missing there counts as a failed load.
        _frames =
        [
            Frame("village", 0, 0, new ComicCast(ComicCast.Peace), Caption("comics_text_1", Anchor.TopLeft)),
            Frame("king", 1042, 0, new ComicCast(ComicCast.Abduction), Caption("comics_text_2", Anchor.BottomCenter)),
            Frame("monsters", 0, 524, Caption("comics_text_monsters", Anchor.TopLeft)),
            Frame("hero", 752, 524, new ComicCast(ComicCast.Departure), Caption("comics_text_3", Anchor.TopLeft)),
        ];
        _play = new Button("play", BT_Skip)
        {
            Name = "BT_Skip", Style = ButtonStyle.Go, Size = new TextSize(72, true), Width = 360, Height = 112,
            Anchor = Anchor.BottomRight, Margin = 28,
        };
        var page = new Widget("comics") { Anchor = Anchor.Center, Width = PageWidth, Height = PageHeight, Children = { _frames } };
        var screen = new Widget("Story") { Components = { new SafeAreaAdjuster() }, Children = { page, _play } };
        // Shrinks the page to fit with 20 free on each side, but never enlarges it. A screen of
        // 1334 by 750 gives the lesser of 1294 / 1842 = 0.70 and 710 / 1024 = 0.69. The button
        // lies outside the page and keeps its size.
        screen.RectChanged += () => page.Scale = new Vector2(Math.Min(1,
            Math.Min((screen.RectSize.Width - 40) / PageWidth, (screen.RectSize.Height - 40) / PageHeight)));
        return new Widget("Paper")
        {
            BlocksInput = true,
            Children =
            {
                new Sunburst(),
                screen,
            },
        };
    }

    private static Image Frame(string picture, float left, float top, params IEnumerable<Widget> content) =>
        new() { Name = picture, Anchor = Anchor.TopLeft, Margin = (left, top, 0, 0), Children = { content } };

    private static Paper Caption(string key, Anchor anchor) => new()
    {
        Anchor = anchor, Margin = (96, 30), Padding = (26, 12, 26, 18), Width = 540,
        Children = { new Label(key) { Size = 32, Colour = Palette.TextOnCream, Align = Align.Center, Wraps = true } },
    };
}
