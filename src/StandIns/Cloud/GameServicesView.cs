/*
 * Shows the player's achievements or best scores in a popup over the game. FolderGameServices
 * calls ShowAchievements or ShowScores with the progress it has read; these match it by id with
 * the lists of SocialManager and build the content from Award or Score, which share the Medal.
 * Open puts the content into a popup on a canvas of its own. The only instance state is that of
 * the component on this canvas, which waits for the Escape key.
 */
using SkiaSharp;
using vendrel.localization;

namespace Dunmere.StandIns;

/// <summary>The views of achievements and scores that a platform brings along; here the game draws them, over its screens.</summary>
public sealed class GameServicesView : Component
{
    /// <summary>Over every screen, under the cover.</summary>
    private const int Order = 900;

    /// <summary>By the name of a leaderboard or the kind of an achievement; others have a cup.</summary>
    private static readonly Dictionary<string, string> Pictures = new()
    {
        ["kills"] = "kill", ["dungeon"] = "stages",
        ["killed"] = "kill", ["arena_win"] = "stages", ["level"] = "xp", ["rebirth"] = "boost", ["prestige_perk"] = "perks/born-stronger",
        ["upgrade_hp"] = "hp", ["upgrade_atk"] = "atk", ["upgrade_def"] = "def", ["gambler_roll"] = "perks/roadside-anvils",
        ["glamour_roll"] = "glamour-vintage", ["glamour_item_legendary"] = "glamour-crystal", ["glamour_max_level_item"] = "star",
        ["helmet"] = "helmet", ["collector_helmets_all"] = "helmet", ["hairdress"] = "glamour", ["collector_hairs_all"] = "glamour",
    };

    /// <summary>
    /// Lists earned achievements first, then the others, both in the order of the map. Without a
    /// SocialManager or a map the list is empty and the view still opens.
    /// </summary>
    public static void ShowAchievements(GameServicesProgress progress)
    {
        var all = SocialManager.instance?.achievementMap?.achievements ?? [];
        // An id that was never reported counts as 0 percent, and 99.9 is not yet earned.
        var earned = all.Where(a => progress.achievements.GetValueOrDefault(a.id_android) >= 100).ToList();
        var awards = earned.Concat(all.Except(earned)).Select(a => Award(a.name, earned.Contains(a)));
        Open("side_awards", new Column
        {
            Gap = 20,
            Children =
            {
                new Bar
                {
                    // The divisor is at least 1, so an empty list gives 0 rather than 0/0, which
                    // is no number; 3 earned of 12 give 0.25.
                    Width = 620, Height = 44, Colour = Palette.Progress, Value = earned.Count / Math.Max(1f, all.Length),
                    Children =
                    {
                        new Label { Text = $"{earned.Count}/{all.Length}", Size = new(30, IsOutlined: true), Anchor = Anchor.Center },
                    },
                },
                new Scroll
                {
                    Width = 1240, Height = 620,
                    Content = new Grid { Columns = 2, Gap = 16, CellSize = new(594, 124), Children = { awards } },
                },
            },
        });
    }

    /// <summary>A folder knows one player, so his best scores are all there is to rank.</summary>
    public static void ShowScores(GameServicesProgress progress, string player)
    {
        // Walks the leaderboards of the map, not the reported scores: a board without a score
        // appears with 0, and a score whose id is not in the map is left out.
        var scores = (SocialManager.instance?.scoreMap?.scores
            ?? []).Select(s => Score(s.name, progress.scores.GetValueOrDefault(s.id_android)));
        Open("side_score", new Column
        {
            Gap = 24,
            Children =
            {
                new Row
                {
                    Gap = 14,
                    Children =
                    {
                        new Image(Icons.Get("podium")) { Height = 64 },
                        new Label { Text = player, Size = TextSize.Value },
                    },
                },
                new Row { Gap = 24, Children = { scores } },
            },
        });
    }

    /// <summary>The back key asks whether to quit, on a screen that lies under this one.</summary>
    protected override void OnFrame()
    {
        // Destroys the whole canvas, and the popup with it, just as the popup's own close callback
        // does.
        if (Input.WentDown(Key.Escape)) Object.Destroy();
    }

    /// <summary>
    /// The canvas is made first because the popup's close callback captures it. The popup is opened
    /// only once it hangs on the canvas and the canvas has been handed to the active scene, if
    /// there is one.
    /// </summary>
    private static void Open(string titleKey, Widget content)
    {
        var canvas = new Canvas(nameof(GameServicesView)) { Order = Order, Components = { new GameServicesView() } };
        var popup = new Popup(titleKey, () => canvas.Destroy()) { Content = content };
        canvas.Children.Add(popup);
        Scenes.Active?.Add(canvas);
        popup.Open();
    }

    /// <summary>Achievements that differ only in their number are of one kind: "killed500" is "killed" with 500.</summary>
    private static Inset Award(string name, bool isEarned)
    {
        // Gathers the digits of the whole name, wherever they stand: "killed500" gives "500", but
        // two numbers in one name would run together, "a1_b2" into "12".
        var number = string.Concat(name.Where(char.IsAsciiDigit));
        // Cuts digits from the end of each word and drops words that were nothing else, so
        // "level_50" and "level50" both become "level". The result must match the keys of Pictures
        // and the texts that begin with "award_".
        var kind = string.Join('_', name.Split('_').Select(word => word.TrimEnd([.. "0123456789"])).Where(word => word.Length > 0));
        // Only the kind "boss" names a master, with the number as its stage. If the number is
        // missing or too large for an int, master stays null and the title is made like the
        // others.
        var master = kind == "boss" && int.TryParse(number, out var stage) ? StageFiles.MasterOf(stage) : null;
        // A name without a number fills the "#" with 1, so a text written for many also serves a
        // single deed.
        var title = master is not null
            ? Localization.Get("award_master").Replace("#", Localization.Get(master.NameKey))
            : Localization.Get("award_" + kind).Replace("#", number.Length > 0 ? number : "1");
        return new Inset
        {
            Padding = (14, 8, 24, 8),
            Children =
            {
                new Row
                {
                    Gap = 20,
                    Children =
                    {
                        new Medal(kind, 96, isEarned ? Palette.Legendary : Palette.Plain) { Opacity = isEarned ? 1 : 0.55f },
                        new Label { Text = title, Size = 30, Colour = isEarned ? Palette.Gold : Palette.QuietText, Grow = 1 },
                        new Image(Icons.Get(isEarned ? "star" : "lock")) { Height = isEarned ? 56 : 40, Opacity = isEarned ? 1 : 0.45f },
                    },
                },
            },
        };
    }

    /// <summary>
    /// The name of the board picks both the picture and the text key, so "kills" needs
    /// "score_kills". A best of 0 or less keeps the plain colours, as if nothing had been scored.
    /// </summary>
    private static Inset Score(string name, long best) => new()
    {
        Width = 420, Padding = (24, 32),
        Children =
        {
            new Column
            {
                Gap = 14,
                Children =
                {
                    new Medal(name, 168, best > 0 ? Palette.Legendary : Palette.Plain),
                    new Label
                    {
                        Text = Texts.WriteNumber(best), Size = new(72, IsOutlined: true),
                        Colour = best > 0 ? Palette.Gold : Palette.QuietText,
                    },
                    new Label("score_" + name) { Size = 30, Colour = Palette.QuietText },
                },
            },
        },
    };

    /// <summary>
    /// A square card with a picture in its middle, used at 96 for awards and 168 for scores; the
    /// picture scales with it, to about 65 high at 96.
    /// </summary>
    private sealed class Medal : Widget
    {
        private readonly CardColours _colours;

        public Medal(string kind, float size, CardColours colours)
        {
            (Width, Height, _colours) = (size, size, colours);
            // A new kind needs no entry in Pictures to be shown; it gets the trophy.
            Children.Add(new Image(Icons.Get(Pictures.GetValueOrDefault(kind, "trophy")))
            {
                Height = size * 0.68f, Anchor = Anchor.Center,
            });
        }

        /// <summary>
        /// Draws only the card, in the colours by which the caller tells earned from unearned; the
        /// picture is a child widget.
        /// </summary>
        protected override void OnDraw(SKCanvas canvas) => Kit.Card(canvas, SKRect.Create(RectSize), _colours, foot: 0);
    }
}
