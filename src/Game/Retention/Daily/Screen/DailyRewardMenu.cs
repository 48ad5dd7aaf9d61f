/*
 * Builds the daily reward screen and passes claims on to a DailyRewardManager. When the screen is
 * enabled it finds the manager, applies a due reset, builds the cells and starts their entrance;
 * on each frame it updates the countdown. A tap on a cell goes through AttemptCollect and a tap on
 * a claim button through ClaimToday, and both end in Claim, which asks the manager and lets the
 * cell celebrate. The cells live both in the board and in _dayViews, which are filled and emptied
 * together.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>The screen of the daily track: a cell for each day, the button that claims, and how long the next day takes.</summary>
public sealed class DailyRewardMenu() : PopupMenu("daily_title")
{
    public DailyRewardManager? manager;
    public RewardIconLibrary? rewardIconLibrary;

    /// <summary>The first days of the cycle that get a cell; 0 for all.</summary>
    public int daysToShow = 7;

    /// <summary>Not on the shipped screen: nothing sells the premium lane.</summary>
    public Button? unlockPremiumButton;

    private readonly DayBoard _daysContainer = new();
    /// <summary>
    /// The position in this list is the day's index, and Claim relies on that to find the cell to
    /// celebrate.
    /// </summary>
    private readonly List<DailyRewardDayView> _dayViews = [];
    private readonly Label _currentDayLabel = new() { Name = "CurrentDay", Size = TextSize.Title, Colour = Palette.Gold };
    private readonly Label _nextResetTimerLabel = new() { Name = "NextDay", Size = 30, Colour = Palette.QuietText };
    private readonly Button _claimFreeButton = new("daily_claim") { Name = "ClaimFree", Style = ButtonStyle.Pay, Width = 340, Height = 96 };
    private readonly Button _claimPremiumButton = new("daily_claim") { Name = "ClaimPremium", Style = ButtonStyle.Watch, Height = 96 };
    /// <summary>
    /// The number of seconds the timer label was last written for, so that the text is not built
    /// anew on every frame.
    /// </summary>
    private long _shownSeconds;

    public void BT_ClaimFree() => ClaimToday(isPremium: false);
    public void BT_ClaimPremium() => ClaimToday(isPremium: true);
    public void BT_Collect() => BT_ClaimFree();
    public void BT_UnlockPremium() => manager?.UnlockPremium();

    /// <summary>
    /// Day indexes count from 0, while the warnings name days from 1. A past day is let through to
    /// the manager, which decides whether it can still be claimed.
    /// </summary>
    public void AttemptCollect(int dayIndex, bool premium)
    {
        if (manager is null) return;
        var today = manager.GetCurrentDayIndex();
        if (dayIndex < 0 || dayIndex >= manager.GetEntryCount()) Warn($"Invalid day index {dayIndex}");
        else if (dayIndex > today) Warn($"Tried to claim future day {dayIndex + 1} while current is {today + 1}");
        else if (!Claim(manager, dayIndex, premium)) Warn($"{ClaimName(premium)} failed for day {dayIndex + 1}");
    }

    public void Refresh()
    {
        RebuildDays();
        RefreshButtons();
        RefreshHeader();
    }

    /// <summary>
    /// While the screen is inactive or has no manager this returns before the release, so the cells
    /// stay as they are.
    /// </summary>
    public void RebuildDays()
    {
        if (!IsActiveAndEnabled || manager is null) return;
        ReleaseDays();
        // With daysToShow at 7, a track of 5 entries gets 5 cells and one of 30 gets 7. Zero or a
        // negative number gives a cell to each entry.
        var count = daysToShow > 0 ? Math.Min(daysToShow, manager.GetEntryCount()) : manager.GetEntryCount();
        foreach (var day in Enumerable.Range(0, count))
        {
            var view = new DailyRewardDayView();
            _dayViews.Add(view);
            _daysContainer.Children.Add(view);
            // Each pass of the loop has its own day, so each cell's callback claims the day it was
            // built for.
            view.SetData(manager, day, rewardIconLibrary, premium => AttemptCollect(day, premium));
        }
    }

    public void RefreshButtons()
    {
        _claimFreeButton.Interactable = manager?.IsClaimableFree() is true;
        _claimPremiumButton.Interactable = manager?.IsClaimablePremium() is true;
        // Without a manager both "is true" and "is false" fail on null, so the premium button and
        // the unlock button are both hidden.
        _claimPremiumButton.Active = manager?.Save.premiumUnlocked is true;
        unlockPremiumButton?.Active = manager?.Save.premiumUnlocked is false;
        // The scale is brought back to 1 so that a button that can no longer be pressed doesn't
        // stay at the size the breathing left it.
        if (_claimFreeButton.Interactable) _claimFreeButton.Breathe();
        else _claimFreeButton.ScaleTo(1);
    }

    public void RefreshHeader()
    {
        if (manager is not null) _currentDayLabel.Text = DailyRewardDayView.NameOf(manager.GetCurrentDayIndex());
    }

    protected override Widget Content()
    {
        _claimFreeButton.Click = BT_ClaimFree;
        _claimPremiumButton.Click = BT_ClaimPremium;
        return new Column
        {
            Gap = 28, Width = 1040, Align = Align.Stretch,
            Children =
            {
                _daysContainer,
                new Row
                {
                    Gap = 20,
                    Children =
                    {
                        new Image(Icons.Get("gift")) { Height = 96 },
                        new Column { Width = 300, Grow = 1, Align = Align.Stretch, Children = { _currentDayLabel, _nextResetTimerLabel } },
                        unlockPremiumButton,
                        _claimPremiumButton,
                        _claimFreeButton,
                    },
                },
            },
        };
    }

    protected override void OnEnabled()
    {
        // A manager that was assigned beforehand is kept; the scene is searched only when there is
        // none.
        manager ??= Scenes.Find<DailyRewardManager>();
        if (manager is null)
        {
            RefreshButtons();
            return;
        }
        // A day that has ended while the screen was closed is never shown.
        manager.ApplyResetIfNeeded();
        manager.OnStateChanged += Refresh;
        // Comes after the reset, so the cells and the header show the day that holds now, and
        // before the entrance below, which needs the new cells.
        Refresh();
        // UpdateTimer never arrives at -1, so the call that follows writes the label even if the
        // same second was shown before.
        _shownSeconds = -1;
        UpdateTimer();
        foreach (var (i, view) in _dayViews.Index())
        {
            // Each cell grows from nothing, 0.04 later than the one before: the first waits 0.08,
            // the seventh 0.08 + 0.04 * 6 = 0.32.
            view.Scale = default;
            view.ScaleTo(1, 0.28f).With(Ease.Overshoot).After(0.08f + 0.04f * i);
        }
    }

    protected override void OnFrame() => UpdateTimer();

    protected override void OnDisabled()
    {
        manager?.OnStateChanged -= Refresh;
        // The cells are not kept while the screen is closed; OnEnabled builds them again.
        ReleaseDays();
    }

    private static string ClaimName(bool isPremium) => isPremium ? "ClaimPremium" : "ClaimFree";

    private static void Warn(string message) => Log.Warning("[DailyRewardMenu] " + message);

    private void UpdateTimer()
    {
        // When the manager gives no time, the label keeps its text.
        if (manager?.GetTimeToNextReset() is not { } left) return;
        // The fraction is cut off and one added, so 0.4 seconds left counts as 1, and 0 is reached
        // only when no time is left.
        var seconds = left > TimeSpan.Zero ? (long)left.TotalSeconds + 1 : 0;
        if (seconds == _shownSeconds) return;
        _shownSeconds = seconds;
        _nextResetTimerLabel.Text = seconds == 0
            ? Localization.Get("daily_ready")
            : DunmereTextFormat.ReplaceSpecialSymbols(Localization.Get("daily_timer"), DunmereTextFormat.FormatDuration(left));
    }

    private void ClaimToday(bool isPremium)
    {
        // Without a manager the tap passes silently, with neither a warning nor a haptic pulse.
        if (manager is null) return;
        if (Claim(manager, null, isPremium)) Haptics.Play(HapticPulse.Success);
        else Warn($"{ClaimName(isPremium)} failed.");
    }

    /// <summary>
    /// A null dayIndex goes to the manager as it is, and the current day is then used to find the
    /// cell.
    /// </summary>
    private bool Claim(DailyRewardManager track, int? dayIndex, bool isPremium)
    {
        if (!(isPremium ? track.ClaimPremium(dayIndex) : track.ClaimFree(dayIndex))) return false;
        _daysContainer.LayoutNow();
        // The claimed day may have no cell, such as index 9 on a board of seven. The claim still
        // counts and only the celebration is left out.
        _dayViews.ElementAtOrDefault(dayIndex ?? track.GetCurrentDayIndex())?.Celebrate(isPremium);
        return true;
    }

    /// <summary>
    /// Both collections are emptied in one place; if one kept its cells, the list would point at
    /// destroyed views or its indexes would no longer match the days.
    /// </summary>
    private void ReleaseDays()
    {
        _daysContainer.DestroyChildren();
        _dayViews.Clear();
    }
}
