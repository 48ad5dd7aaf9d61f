/*
 * Builds the widgets of the glamour stage: a scrolling grid, a chest with the animator that opens
 * it, and a popup for the look that was won. Create ties them to one presenter, which gets the
 * wardrobe's configuration and a template that makes a grid card through Card. The popup has a
 * presenter of its own, which holds the animators of its level and bonus labels. Widget names such
 * as "Content", "lock" and "BT_Ok" are part of the contract with the presenters, so renaming one
 * here can break a lookup.
 */
using Dunmere;
using static AdDirector.AdMenuPieces;

namespace AdDirector;

/// <summary>The glamour stage's board: the collection, a chest that rattles before it, and the look that comes out.</summary>
internal static class AdGlamourBoard
{
    /// <summary>
    /// Serves as the motion's length, the time of its "Open" call and the duration of the rattle,
    /// so the chest opens just as the rattle ends.
    /// </summary>
    private const float RollSeconds = 0.9f;

    private static readonly Sprite LockedFrame = AdMenuCatalog.Frame("Locked", Palette.Plain);

    public static Widget Create()
    {
        var chest = new ChestOpening();
        // "Rattle" is called at 0 and "Open" at 0.9, the very end of the motion. Both names must
        // have an operation registered below.
        var roll = Animator(new Motion("coins", RollSeconds) { Calls = [(0, "Rattle"), (RollSeconds, "Open")] });
        roll.Operations["Rattle"] = () => chest.Rattle(Icons.Get("glamour-crystal"), RollSeconds);
        roll.Operations["Open"] = () =>
        {
            chest.Active = false;
            SoundManager.Play(Sounds.Unlock);
        };
        var presenter = new DunmereAdGlamourPresenter
        {
            glamourConfig = AdWardrobe.ReadGlamourConfig(), itemPrefab = new Template("Look", Card),
            startRevealDelaySeconds = 0.7f, equipRevealCloseDelaySeconds = 0.7f,
        };
        return new Widget("Hall")
        {
            Components = { presenter },
            Children =
            {
                new Scroll
                {
                    Anchor = Anchor.Stretch, Margin = (0, 30, 0, 16), ShowsBar = false,
                    Content = new Grid("Content") { Columns = 3, Gap = 26, Padding = (19, 16) },
                },
                new Widget("glamour") { Components = { roll }, Children = { chest } },
                Popup(),
            },
        };
    }

    /// <summary>
    /// Runs for each card the template makes. A card begins with the locked frame, and its lock and
    /// check mark share the top right corner, so only one of them should be visible at a time.
    /// </summary>
    private static Widget Card()
    {
        var face = Face("frame");
        face.Image.Sprite = LockedFrame;
        face.Children.Add(
        [
            new Label
            {
                Name = "Name", Size = 38, Colour = Palette.TextOnCream, Align = Align.Center, MinSize = 26,
                Anchor = Anchor.StretchBottom, Height = 84, Margin = (20, 16),
            },
            new Label { Name = "Level", Size = new TextSize(44, true), Anchor = Anchor.TopLeft, Margin = (20, 10) },
            new Image(Icons.Get("lock")) { Name = "lock", Height = 90, Anchor = Anchor.TopRight, Margin = 12 },
            new Image(Icons.Get("check")) { Name = "equipped", Height = 90, Anchor = Anchor.TopRight, Margin = 12 },
        ]);
        return face;
    }

    private static Widget Popup()
    {
        // This face only displays the look. It ignores input, which leaves the two buttons below
        // to answer the popup.
        var face = Face("frame");
        face.IgnoresInput = true;
        face.Children.Add(new Label
        {
            Name = "rarity", Size = 46, Colour = Palette.TextOnCream, Anchor = Anchor.BottomCenter, Height = 84, Margin = 16,
        });
        // Both labels are needed twice, as places for a blinker and as pieces of the sheet, so
        // they are made first. The bonus swells by 0.1, half of the level's default 0.2.
        var (level, bonus) = (Words("Level", 56), Words("stat", 50));
        bonus.Colour = Palette.Healed;
        var popup = new DunmereAdGlamourPopupPresenter { levelAnimator = level.Add(Blinker()), statsAnimator = bonus.Add(Blinker(0.1f)) };
        return new AdRevealSheet("Popup", new Vector2(0.5f, 0.42f))
        {
            BlocksInput = true, Components = { popup },
            Children =
            {
                new AdMenuSpot(480, 85, 1).Holding(Words("Name", 68)),
                new AdMenuSpot(480, 325, 1.08f).Holding(face),
                new AdMenuSpot(800, 290, 1).Holding(level),
                new AdMenuSpot(800, 360, 1).Holding(new Bar { Width = 210, Height = 52, Children = { Words("Progress", 36) } }),
                new AdMenuSpot(480, 555, 1).Holding(bonus),
                new AdMenuSpot(480, 607, 1).Holding(Words("NextLevel", 36)),
                new AdMenuSpot(195, 710, 1).Holding(Choice("BT_Ok", "OK", ButtonStyle.Calm, 300).Recorded("glamour.ok")),
                new AdMenuSpot(655, 710, 1).Holding(Choice("BT_Equip", "EQUIP", ButtonStyle.Pay, 520).Recorded("glamour.equip")),
            },
        };
    }
}
