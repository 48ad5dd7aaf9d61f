/*
 * Redraws one calendar day in each late frame by comparing its number with Logic.DailyReward. With
 * the position at 3, days 1 and 2 show as collected, 3 as active and 4 as locked.
 */
namespace Dunmere;

/// <summary>A day in a calendar of coins. Its number stands in the name of its object.</summary>
public sealed class DPDay : Component
{
    public int id;
    public Label? day, count, timer;
    public SceneObject? collected, collected2, active, active2, locker, fx;
    public List<SceneObject> objects = [];

    /// <summary>
    /// Joins all digits of the name, so "Day12" gives 12; a name without digits gives 0.
    /// </summary>
    protected override void OnStart() =>
        id = int.TryParse(string.Concat(Object.Name.Where(char.IsAsciiDigit)), CultureInfo.InvariantCulture, out var number) ? number : 0;

    protected override void OnLateFrame()
    {
        var position = Logic.DailyReward;
        // Only the current day has a countdown; for others zero hides the timer.
        var left = id == position ? Logic.GetTimer($"day{id}reward") : TimeSpan.Zero;
        day?.Text = DunmereTextFormat.FormatInteger(id);
        count?.Text = "<sprite=4>" + DunmereTextFormat.FormatWholeNumber(DataManager.instance?.coinsDailyRewards.ElementAtOrDefault(id - 1)
            ?? 0);
        timer?.Text = DunmereTextFormat.FormatDuration(left);
        Show(id <= position, [.. objects]);
        Show(id < position, collected, collected2);
        Show(id == position, active);
        // The current day gets these parts only when its countdown has run out.
        Show(id == position && left <= TimeSpan.Zero, active2, fx);
        Show(left > TimeSpan.Zero, timer);
        Show(id > position, locker);
    }

    private static void Show(bool isShown, params ReadOnlySpan<SceneObject?> parts)
    {
        foreach (var part in parts) part?.Active = isShown;
    }
}
