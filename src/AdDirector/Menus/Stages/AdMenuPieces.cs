/*
 * Makes the widgets that several menu stages are put together from: read-outs, board, buttons,
 * item frames and loot cards. Small builders feed larger ones: LootCard starts from Face, and Face
 * wraps its icon in an Aura that takes its colour from the frame's sprite. Blinker and Animator
 * give widgets their motions, and Recorded attaches an action id to anything that can be pressed.
 * The names given to widgets are used to find them, so they have to change together with the code
 * that looks for them.
 */
using Dunmere;
using SkiaSharp;

namespace AdDirector;

/// <summary>The widgets that the menu stages share. Their names are those that the presenters look for.</summary>
internal static class AdMenuPieces
{
    public const float CardWidth = 290, CardHeight = 351;

    /// <summary>An animator that rests between the calls of one motion.</summary>
    public static Animator Animator(Motion motion) =>
        new() { IsUnscaled = true, Motions = [new Motion("rest", 1) { Loops = true }, motion] };

    /// <summary>
    /// Scale is 1 plus swell times the bump: with the default swell of 0.2, a bump of 0.5 gives
    /// 1.1. The part returns to its size wherever the bump is 0.
    /// </summary>
    public static Animator Blinker(float swell = 0.2f, float seconds = 0.3f) =>
        Animator(new Motion("blink", seconds) { Apply = (part, t) => part.Scale = new Vector2(1 + swell * Ease.Bump(t)) });

    public static Label Words(string name, float size) =>
        new() { Name = name, Size = new TextSize(size, IsOutlined: true), Align = Align.Center, Icons = Icons.Main };

    public static Row Purse() => new()
    {
        Gap = 40, Anchor = Anchor.Center,
        Children =
        {
            ReadOut("BT_Coins", "coin", 60),
            ReadOut("BT_Crystals", "crystal", 60),
        },
    };

    public static Row Stats() => new()
    {
        Gap = 34, Anchor = Anchor.Center,
        Children =
        {
            ReadOut("BT_HP", "hp", 84),
            ReadOut("BT_ATK", "atk", 84),
            ReadOut("BT_DEF", "def", 84),
        },
    };

    /// <summary>The panel on which a stage's business is done, under its headline.</summary>
    public static Widget Board(Widget content) => new("Board")
    {
        Width = 1000, Height = 840, Anchor = Anchor.Center,
        Children =
        {
            new Panel { Anchor = Anchor.Stretch, Radius = 40, Padding = 20, Children = { content } },
            new Widget("AdMenuPanel")
            {
                Width = 640, Height = Banner.BandHeight, Anchor = Anchor.TopCenter, Offset = new Vector2(0, -46),
                Children = { new Banner { Label = { Name = "Title" } } },
            },
        },
    };

    /// <summary>
    /// Returns the button it was given, with its own type, so that the call can stand inside a
    /// child list. Without takesPress the action carries no condition.
    /// </summary>
    public static T Recorded<T>(this T button, string actionId, Func<bool>? takesPress = null) where T : Pressable
    {
        button.Add(new AdRecordableAction { actionId = actionId, takesPress = takesPress });
        return button;
    }

    public static Button Choice(string name, string text, ButtonStyle style, float width) =>
        new() { Name = name, Text = text, Style = style, Width = width, Height = 124, Size = new TextSize(56, true, true) };

    /// <summary>A frame with an item's picture, lit by its rarity.</summary>
    public static AdPictureButton Face(string name)
    {
        // The aura gets the face's own image and not a fixed rarity, so putting another frame
        // sprite on the face is enough to change the light.
        var face = new AdPictureButton(name) { Width = CardWidth, Height = CardHeight, Anchor = Anchor.Center };
        var icon = new Image { Name = "icon", Width = 216, Height = 216, Anchor = Anchor.TopCenter, Margin = (0, 24, 0, 0) };
        face.Children.Add(new Aura(face.Image, icon) { Children = { icon } });
        return face;
    }

    /// <summary>
    /// The main line is made ahead of the tree because the "? ? ?" label watches it and shows only
    /// while that line is inactive. Tap and spoil button take the same condition, so neither is
    /// open while the other is barred.
    /// </summary>
    public static Widget LootCard(string tapId, string spoilId, Func<bool>? takesPress = null)
    {
        var (main, extra) = (FootLine("maintext", 44, Palette.TextOnCream), FootLine("extratext", 32, Palette.Watch.Lip));
        var rarity = Words("rarity", 36);
        (rarity.Anchor, rarity.Offset) = (Anchor.TopCenter, new Vector2(0, -18));
        var face = Face("active").Recorded(tapId, takesPress);
        face.Children.Add(
        [
            rarity,
            new Column("mainStat")
            {
                Anchor = Anchor.StretchBottom, Height = 84, Margin = 16, Gap = -14, Pack = Align.Center,
                Children = { main, extra },
            },
            // The foot of a box would be empty.
            new Label
            {
                Text = "? ? ?", Size = 50, Colour = Palette.TextOnCream, Anchor = Anchor.BottomCenter, Height = 84, Margin = 16,
                ShowWhen = () => !main.Active,
            },
            new Label { Name = "BowArrowCount", Size = new TextSize(44, true), Anchor = Anchor.TopRight, Margin = (24, 186) },
            new Button
            {
                Name = "spoilButton", Icon = Icons.Get("spoil"), Style = ButtonStyle.Watch, IsRound = true, Height = 60, Padding = 0,
                Anchor = Anchor.TopLeft, Margin = (16, 178),
            }.Recorded(spoilId, takesPress),
        ]);
        // The slot is a sibling of the face and not its child, so the empty place remains visible
        // when the face is inactive.
        return new Widget("Card")
        {
            Width = CardWidth, Height = CardHeight, Anchor = Anchor.Center, Components = { new DunmereAdLootSlotView() },
            Children =
            {
                new Slot { Anchor = Anchor.Stretch, Margin = 30 },
                face,
            },
        };
    }

    private static Label FootLine(string name, float size, SKColor colour) =>
        new() { Name = name, Size = size, Colour = colour, Icons = Icons.Main, Align = Align.Center };

    /// <summary>
    /// Sizes follow from the height: 60 gives a picture of 72 and text of 39.6, and 84 gives 96 and
    /// 55.44. Each read-out gets a blinker of its own, so one can blink alone.
    /// </summary>
    private static Pill ReadOut(string name, string icon, float height) => new()
    {
        Name = name, Icon = Icons.Get(icon), Width = 230, Height = height, Components = { Blinker() },
        Image = { Height = height + 12 }, Label = { Name = "Text", Size = height * 0.66f },
    };

    private sealed class Aura(Image frame, Image icon) : Widget
    {
        protected override bool FillsPlace => true;

        /// <summary>
        /// Looked up at each use, so it follows a change of frame. A sprite that is not in the
        /// list, such as the glamour board's locked frame, gives -1.
        /// </summary>
        private int Rarity => Array.FindIndex(AdMenuCatalog.Frames, entry => entry.sprite == frame.Sprite);

        /// <summary>
        /// The rectangle is given by its edges: left 12, top 14, right 278 and bottom 239. It
        /// leaves the foot of the card, where the text stands, out of the light.
        /// </summary>
        protected override void OnDraw(SKCanvas canvas) =>
            RarityAura.DrawBehind(canvas, icon, Rarity, new SKRect(12, 14, CardWidth - 12, CardHeight - 112));

        protected override void OnDrawOver(SKCanvas canvas) => RarityAura.DrawOver(canvas, icon, Rarity);
    }
}
