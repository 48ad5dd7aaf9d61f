/*
 * Shows reported achievements and scores in a popup. Both views walk through the maps of
 * SocialManager, not through the reports, so entries without a report appear too, while reported
 * ids that the maps lack do not. Each entry becomes a Row, and Open lays the rows out in a
 * scrolling grid on a canvas of its own, which is destroyed when the popup closes. Without a
 * SocialManager or its map the list is empty.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>The views of achievements and scores that a platform brings along; here the game draws them, over its screens.</summary>
public static class GameServicesView
{
    /// <summary>Over every screen, under the cover.</summary>
    private const int Order = 900;

    public static void ShowAchievements(GameServicesProgress progress)
    {
        var all = SocialManager.instance?.achievementMap?.achievements ?? [];
        // An achievement without a report counts as 0 percent, and 99 is not yet earned.
        var earned = all.Where(a => progress.achievements.GetValueOrDefault(a.id_android) >= 100).ToList();
        // Earned ones come first, each group in the order of the map; 3 earned of 20 give the
        // summary "3/20".
        Open("side_awards", $"{earned.Count}/{all.Length}",
            earned.Concat(all.Except(earned)).Select(a => Row("trophy", TitleOf(a.name), "", earned.Contains(a))));
    }

    /// <summary>
    /// A score without a report shows as 0. No row is dimmed, and the empty summary hides its
    /// label.
    /// </summary>
    public static void ShowScores(GameServicesProgress progress) =>
        Open("side_score", "", (SocialManager.instance?.scoreMap?.scores ?? []).Select(score =>
            Row("podium", Localization.Get("score_" + score.name), Texts.WriteNumber(progress.scores.GetValueOrDefault(score.id_android)), true)));

    /// <summary>Achievements that differ only in their number share a text: "killed500" is "award_killed" with 500.</summary>
    public static string TitleOf(string achievement)
    {
        // Digits from the whole name are joined, so a name should hold one number only.
        // "win_10_games" gives 10 and the key "award_win_games", as the part "10" is trimmed to
        // nothing and dropped. Without a number, "#" becomes 1.
        var number = string.Concat(achievement.Where(char.IsAsciiDigit));
        var words = achievement.Split('_').Select(word => word.TrimEnd([.. "0123456789"])).Where(word => word.Length > 0);
        return Localization.Get("award_" + string.Join('_', words)).Replace("#", number.Length > 0 ? number : "1");
    }

    private static void Open(string titleKey, string summary, IEnumerable<SceneObject> rows)
    {
        // Built ahead of the popup because its preferred height sets that of the scroll, up to
        // 560. Two cells of 594 and the gap of 16 make 1204, which fits the scroll's width of
        // 1240.
        var grid = new Grid { Columns = 2, Gap = 16, CellSize = new(594, 92), Children = { rows } };
        var canvas = new Canvas("GameServicesView") { Order = Order };
        var popup = new Popup(titleKey, () => canvas.Destroy())
        {
            Content = new Column
            {
                Gap = 20,
                Children =
                {
                    new Label { Text = summary, Size = TextSize.Value, Colour = Palette.QuietText, Active = summary.Length > 0 },
                    new Scroll { Width = 1240, Height = Math.Min(grid.PreferredSize.Height, 560), Content = grid },
                },
            },
        };
        canvas.Children.Add(popup);
        Scenes.Active?.Add(canvas);
        popup.Open();
    }

    private static Inset Row(string icon, string title, string value, bool isReached) => new()
    {
        Padding = (16, 8),
        Children =
        {
            new Row
            {
                Gap = 18,
                Children =
                {
                    new Image(Icons.Get(icon)) { Height = 64, Opacity = isReached ? 1 : 0.3f },
                    new Label { Text = title, Size = TextSize.Body, Colour = isReached ? Palette.Text : Palette.QuietText, Grow = 1 },
                    new Label { Text = value, Size = TextSize.Value },
                },
            },
        },
    };
}
