/*
 * Shows one day of the track as a label above two lanes. SetData reads the day from the manager,
 * works out a LaneState for each lane and passes it on with the rewards and the click action. It
 * must be called again after a change, since the view does not listen to the manager; OnDraw uses
 * only the _isToday it left behind.
 */
using SkiaSharp;
using vendrel.localization;

namespace Dunmere;

/// <summary>One day of the track: its name, its free lane and perhaps a premium one beside it.</summary>
public sealed class DailyRewardDayView : Widget
{
    private readonly Label _dayLabel = new() { Size = new TextSize(30, true, true), Align = Align.Center, Height = 44 };
    private readonly DailyRewardLane _free = new("Free"), _premium = new("Premium");
    private bool _isToday;

    public DailyRewardDayView()
    {
        Anchor = Anchor.Stretch;
        Children.Add(new Column
        {
            Padding = (16, 8, 16, 8), Gap = 4, Align = Align.Stretch,
            Children =
            {
                _dayLabel,
                new Row { Gap = 8, Grow = 1, Align = Align.Stretch, Children = { _free, _premium } },
            },
        });
    }

    /// <summary>
    /// Day indices start at 0 and names at 1, so index 0 is named as day 1.
    /// </summary>
    public static string NameOf(int dayIndex) =>
        DunmereTextFormat.ReplaceSpecialSymbols(Localization.Get("daily_day"), DunmereTextFormat.FormatWholeNumber(dayIndex + 1));

    /// <param name="collect">Called with true for the premium lane.</param>
    public void SetData(DailyRewardManager track, int day, RewardIconLibrary? icons, Action<bool> collect)
    {
        var entry = track.GetEntry(day) ?? new();
        // Only looks the state up. GetDayState would add one to the save just because the day is
        // drawn.
        var state = track.TryGetDayState(day, out var saved) ? saved : new();
        var (isPast, isFuture) = (day < track.GetCurrentDayIndex(), day > track.GetCurrentDayIndex());
        var isUnlocked = track.Save.premiumUnlocked;
        _isToday = !isPast && !isFuture;
        Name = $"Day {day + 1}";
        _dayLabel.Text = entry.dayLabel.Length > 0 ? entry.dayLabel : NameOf(day);
        _dayLabel.Colour = _isToday ? Palette.Gold : isPast ? Palette.QuietText : Palette.Text;

        // The order matters: a claimed day is no longer claimable and would otherwise count as
        // missed. A past unclaimed day is ready only if the manager allows late free claims.
        var free = isFuture ? LaneState.Ahead
            : state.freeClaimed ? LaneState.Claimed
            : track.CanClaimFreeAt(day) ? LaneState.Ready
            : LaneState.Missed;
        // A past day is missed when late claims are off, even for a player without premium;
        // otherwise what is unclaimed is ready or for sale.
        var premium = isFuture ? LaneState.Ahead
            : state.premiumClaimed ? LaneState.Claimed
            : isPast && !track.AllowClaimPastPremiumWithPremium ? LaneState.Missed
            : isUnlocked ? LaneState.Ready
            : LaneState.ForSale;
        // Set before Show, which reads it for the colours and the breathing. In a cycle of seven
        // days it is index 6.
        _free.IsPrize = day == track.GetEntryCount() - 1;
        _free.Show(entry.freeRewards, icons, free, _isToday, () => collect(false));
        _premium.Show(entry.premiumRewards, icons, premium, _isToday, () => collect(true));
        _premium.Active = entry.premiumRewards.Count > 0;
        // A future day has the lock even after premium is bought, today only until then, and a
        // past day never.
        _premium.HasLock = isFuture || _isToday && !isUnlocked;
        // Has to follow Show, which clears the word of a ready lane.
        if (isPast && premium == LaneState.Ready) _premium.Status = "daily_claim";
    }

    public void Celebrate(bool isPremium) => (isPremium ? _premium : _free).Celebrate();

    protected override void OnDraw(SKCanvas canvas)
    {
        if (_isToday) Kit.Selection(canvas, SKRect.Create(RectSize), 24);
        else Kit.Inset(canvas, SKRect.Create(RectSize), 24);
    }
}
