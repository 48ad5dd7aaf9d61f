/*
 * Puts the widgets of the kit on one canvas, draws it at three screen ratios and saves a picture
 * of each for the eye. Gallery builds the tree with the helpers Icon, Buttons and Card: buttons in
 * the first column, a panel, cards and tabs in the second, text in the third. What is checked by
 * code is narrower: nothing may be logged, and each pressable widget must be the one hit at its
 * own middle. A widget added here therefore must not lie over the middle of another that can be
 * pressed.
 */
using SkiaSharp;

namespace Engine.Tests;

/// <summary>Every widget of the kit on one screen, to be looked at beside the style's picture.</summary>
public class GalleryTests : EngineTest
{
    /// <summary>
    /// The height stays the same and the width gives 4:3, 16:9 and 20:9.
    /// </summary>
    [Theory]
    [InlineData(1440, 1080)]
    [InlineData(1920, 1080)]
    [InlineData(2400, 1080)]
    public void The_kit_is_drawn_at_every_ratio(int width, int height)
    {
        // Sets the screen size for this case and lives until the end of the test, as the last
        // check looks widgets up by their place on it.
        using var host = new HeadlessHost(width, height);
        var gallery = Gallery();
        Open(gallery);
        // The steps come first, so the picture shows the screen after it has run for a while. The
        // size in the name keeps the three cases from writing over each other. The image from Look
        // is released at once, since no pixel is compared.
        host.Step(60).Picture($"kit-{width}x{height}").Look().Dispose();
        Assert.None(Lines);
        // Asks from the outside, as a press would: a widget that is covered in its middle gives
        // another one back, and one that cannot be reached there does not give itself.
        Assert.All(gallery.AllWidgets<Pressable>(), widget => Assert.Same(widget, Interface.Hit(widget.Middle)));
    }

    /// <summary>
    /// Adds the folder, so Icon("coin") asks for "icons/coin".
    /// </summary>
    private static Sprite Icon(string name) => ArtLibrary.Sprite($"icons/{name}");

    /// <summary>
    /// Each call builds a new tree, so no case gets widgets from another. The background comes
    /// first and the row with the columns after it. The labels in the last column, 420 wide, try
    /// markup for colour, size, position and icons, and then several scripts: Cyrillic, Devanagari,
    /// Thai, Japanese, Korean, Chinese and Vietnamese. Thai, Japanese and Chinese write without
    /// spaces between words, so wrapping those labels cannot depend on spaces.
    /// </summary>
    private static Canvas Gallery() => new()
    {
        Children =
        {
            new Image { Colour = new SKColor(0xFFB4E2F4), Anchor = Anchor.Stretch },
            new Row
            {
                Margin = 40, Gap = 48, Align = Align.Start, Children =
                {
                    new Column
                    {
                        // With the seven gaps of 24, the button rows, the icon row and the Play
                        // button take 812 in height, and the heading comes on top of that. A
                        // screen of 1080 less the two margins of 40 leaves 1000, which is what a
                        // further row has to fit into.
                        Gap = 24, Align = Align.Start, Children =
                        {
                            new Label { Text = "Buttons", Size = new(30, IsCapital: true), Colour = Palette.TextOnCream },
                            Buttons("GO", ButtonStyle.Go),
                            Buttons("PAY", ButtonStyle.Pay),
                            Buttons("MORE", ButtonStyle.Calm),
                            Buttons("WATCH", ButtonStyle.Watch),
                            Buttons("QUIT", ButtonStyle.Danger),
                            new Row
                            {
                                Gap = 24, Children =
                                {
                                    new Button
                                    {
                                        // Here the badge is built as a child, which lets it be
                                        // quiet and placed by hand; the settings button further on
                                        // only gives a count through its Badge property.
                                        Icon = Icon("freeze"), Style = ButtonStyle.Frost, Width = 120, Height = 120,
                                        Children =
                                        {
                                            new Badge(() => 3)
                                            {
                                                // The pivot of 0.5 puts the middle of the badge, not
                                                // its edge, on the button's top right corner, and
                                                // the offset then moves it by -8 and 4.
                                                IsQuiet = true, Anchor = Anchor.TopRight, Pivot = new(0.5f), Offset = new(-8, 4),
                                            },
                                        },
                                    },
                                    new Button { Icon = Icon("burn"), Style = ButtonStyle.Fire, IsRound = true, Width = 100, Height = 100 },
                                    new Button { Icon = Icon("settings"), Width = 76, Height = 76, Badge = () => 2 },
                                    new Button { Icon = Icon("plusw"), Style = ButtonStyle.Pay, Width = 48, Height = 48 },
                                },
                            },
                            new Button { Text = "Play", Style = ButtonStyle.Go, Size = TextSize.Play, Width = 480, Height = 124 },
                        },
                    },
                    new Column
                    {
                        Gap = 24, Align = Align.Start, Grow = 1, Children =
                        {
                            new Panel("Title 40")
                            {
                                // The width is fixed, so the stretched bar inside gets its length
                                // from the panel and not from its label.
                                Width = 620, Children =
                                {
                                    new Column
                                    {
                                        // The values are examples and do not depend on each other:
                                        // the text 8/23 is written by hand and does not follow
                                        // from the bar's 0.62. The two toggles show both positions
                                        // side by side.
                                        Gap = 22, Children =
                                        {
                                            new Row
                                            {
                                                // The pill gets its number from a function, not as a
                                                // fixed value. Its More action is empty, so pressing
                                                // it does nothing in the gallery.
                                                Gap = 40, Children =
                                                {
                                                    new Inset
                                                    {
                                                        Width = 220, Height = 110,
                                                        Children = { new Label { Text = "INSET", Size = 28, Colour = Palette.QuietText } },
                                                    },
                                                    new Pill(Icon("coin"), () => 12450) { More = () => { } },
                                                },
                                            },
                                            new Bar
                                            {
                                                Value = 0.62f, Anchor = Anchor.Stretch,
                                                Children = { new Label { Text = "8/23", Size = new(30, true) } },
                                            },
                                            new Row
                                            {
                                                Gap = 36, Children =
                                                {
                                                    new Bar { Value = 0.72f, Width = 210, Height = 20, Colour = Palette.HeroHealth },
                                                    new Toggle { IsOn = true },
                                                    new Toggle(),
                                                },
                                            },
                                            new Pips { Lit = 3 },
                                        },
                                    },
                                },
                            },
                            new Row
                            {
                                Gap = 20, Children =
                                {
                                    Card("boots", "4", "def", "down", Palette.Common),
                                    Card("armour", "210", "hp", "up", Palette.Epic),
                                    Card("ring", "LEGENDARY", null, null, Palette.Legendary),
                                },
                            },
                            new Tabs
                            {
                                Width = 760,
                                Items =
                                [
                                    new("hero", Icon("hero")), new("skills", Icon("skills")), new("boosters", Icon("boost")),
                                    new("stages", Icon("stages")),
                                ],
                            },
                        },
                    },
                    new Column
                    {
                        Gap = 16, Width = 420, Align = Align.Start, Children =
                        {
                            new Label { Text = "CRIT 58!", Look = TextLook.Crit },
                            new Label
                            {
                                Text = "-24 <color=red>-24</color> <color=green>+12</color> <color=blue>-8</color>", Size = TextSize.Damage,
                            },
                            new Label
                            {
                                Text = "Deal <color=red>24</color> damage <sprite=0> and heal "
                                    + "<color=green>+12</color>.\n<size=130%>Bigger</size><pos=220px>at 220",
                                Wraps = true, Colour = Palette.TextOnCream, Icons = new IconSheet(Icon("atk")),
                            },
                            new Label { Text = "Привет, герой! Ещё уровень", Size = 30, Colour = Palette.TextOnCream },
                            new Label { Text = "हिन्दी में शक्ति बढ़ाएँ", Size = 34, Colour = Palette.TextOnCream },
                            new Label
                            {
                                Text = "เพิ่มพลังให้ฮีโร่ของคุณเพื่อต่อสู้กับปีศาจที่แข็งแกร่ง", Wraps = true, Colour = Palette.TextOnCream,
                            },
                            new Label { Text = "勇者のレベルを上げて、もっと強い敵と戦おう。", Wraps = true, Colour = Palette.TextOnCream },
                            new Label { Text = "영웅의 레벨을 올려 더 강해지세요", Wraps = true, Colour = Palette.TextOnCream },
                            new Label { Text = "提升英雄等級，變得更強！ 提升英雄等级", Wraps = true, Colour = Palette.TextOnCream },
                            new Label { Text = "Nâng cấp anh hùng của bạn", Size = new(34, true) },
                        },
                    },
                },
            },
        },
    };

    /// <summary>
    /// Shows a style twice, once ready and once with Interactable off, to compare the two looks. A
    /// pair is 392 wide: two times 184 and a gap of 24.
    /// </summary>
    private static Row Buttons(string text, ButtonStyle style) => new()
    {
        Gap = 24, Children =
        {
            new Button { Text = text, Style = style, Width = 184, Height = 80 },
            new Button { Text = text, Style = style, Width = 184, Height = 80, Interactable = false },
        },
    };

    /// <summary>
    /// Icon and mark may be null, and then no sprite is looked up, as for the ring, which shows
    /// only its picture and text. For the boots the three names become "icons/boots", "icons/def"
    /// and "icons/down".
    /// </summary>
    private static Card Card(string picture, string text, string? icon, string? mark, CardColours colours) => new()
    {
        Picture = Icon(picture), Text = text, Icon = icon is null ? null : Icon(icon),
        Mark = mark is null ? null : Icon(mark), Colours = colours,
    };
}
