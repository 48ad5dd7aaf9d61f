/*
 * Plays through the pointer and the clock, with each tap checked for whether a player could make
 * it. A tap by name waits for the button, scrolls to it, waits until it is free and then lets the
 * game run on. Settle clears popups and advertisements through Answer, one at a time, until none
 * is left. Await and Settle both report to Require, which ends the test with a picture and the
 * last taps, so an error in the log stops him soon after it is written.
 */
using vendrel;

namespace Dunmere.Tests;

/// <summary>
/// A player who goes the whole way. He reads the game's state as others read the screen, but changes it only with the pointer, the
/// keys and the clock. Here are his hands: how he reaches a button, and what he answers to whatever comes up.
/// </summary>
internal sealed partial class Traveller(HeadlessHost game, List<LogLine> log)
{
    /// <summary>What he presses in a popup that he didn't ask for: the first of these that it has.</summary>
    private static readonly string[] Answers =
    [
        "ok", "RewardOk", "GlamourOk", "ClaimFree", "OpenVintage", "spoil_confirm_spoil", "ButtonClose",
    ];

    /// <summary>
    /// The last 12 taps, for the message of a failure.
    /// </summary>
    private readonly Queue<string> _trail = new();

    /// <summary>The screens that he has seen, each once, in their order.</summary>
    public List<string> Seen { get; } = [];

    private static bool IsCovered => !MenuManager.IsFirstInteractiveReady || Menus.shutter.Object.Active;

    /// <summary>
    /// The last canvas that matches is taken for the one on top.
    /// </summary>
    private static Menu? TopPopup =>
        Menus.Screens.Canvases.Select(canvas => canvas.Get<Menu>()!).LastOrDefault(menu => menu.onScene && menu is PopupMenu or RateMenu);

    /// <summary>
    /// The order of the names is the order of preference.
    /// </summary>
    private static Widget? Reachable(params string[] names) =>
        names.Select(Interface.Find).FirstOrDefault(widget => widget is not null && Interface.CanTap(widget));

    private static IEnumerable<Widget> All(string screen, string name) =>
        Interface.Find(screen)?.AllWidgets<Widget>(includeInactive: false).Where(widget => widget.Name == name) ?? [];

    /// <summary>
    /// A label with the key "tutorial_prestige_title" gives "tutorial_prestige", the name under
    /// which BeReborn looks for that lesson in Seen.
    /// </summary>
    private static string TitleOf(Menu popup) => ((Widget)popup.Object).AllWidgets<Label>(includeInactive: false)
        .Select(label => label.Key ?? "").First(key => key.EndsWith("_title", StringComparison.Ordinal))[..^"_title".Length];

    /// <summary>
    /// Takes one picture for each name. The names are more than captions: other methods ask Seen
    /// for some of them to decide what to do next, so a changed name can change his way.
    /// </summary>
    private void Look(string screen)
    {
        if (Seen.Contains(screen)) return;
        Seen.Add(screen);
        game.Picture($"journey/{Seen.Count:000} {screen} (life {Logic.PrestigeLevel + 1}, {Logic.LevelItemAvailable} won)");
    }

    private void Tap(string name, double thenWait = 0.5)
    {
        Await(() => Shows(name), $"The button {name}", limit: 10);
        Tap(Interface.Find(name)!, thenWait);
    }

    private void Tap(Widget widget, double thenWait = 0.5)
    {
        ScrollTo(widget);
        Await(() => Interface.CanTap(widget), $"The way to {widget}", limit: 10);
        _trail.Enqueue($"{Clock.RealTime:0.0} {widget}");
        if (_trail.Count > 12) _trail.Dequeue();
        Interface.Tap(widget);
        game.Wait(thenWait);
    }

    /// <summary>
    /// Neither waits nor scrolls: a button that can't be tapped at this moment counts as not there.
    /// </summary>
    private bool TapIfThere(string name, double thenWait = 0.5)
    {
        if (Reachable(name) is not { } widget) return false;
        Tap(widget, thenWait);
        return true;
    }

    private void ScrollTo(Widget widget)
    {
        var list = widget.Parent;
        while (list is not (null or Scroll)) list = list.Parent;
        // Gives up quietly after 60 turns, about 12 s, or at once if no list holds the widget. The
        // caller has to check whether it can be tapped.
        for (var turns = 0; list is Scroll scroll && turns < 60 && !Interface.CanTap(widget); turns++)
        {
            Input.Wheel(Interface.ToPixels(scroll.Middle), widget.Middle.Y > scroll.Middle.Y ? -2 : 2);
            game.Wait(0.2);
        }
    }

    /// <summary>
    /// Returns at once if the condition holds already. The limit is in seconds of Clock.RealTime,
    /// and an advertisement that comes up meanwhile uses up part of it.
    /// </summary>
    private void Await(Func<bool> holds, string what, double limit = 60)
    {
        for (var end = Clock.RealTime + limit; !holds(); game.Wait(0.1))
        {
            if (AdWatching.ShownAd is not null) SitThroughAd();
            Require(Clock.RealTime < end, $"{what} doesn't come.");
        }
    }

    /// <summary>Answers all that comes up, until nothing does.</summary>
    private void Settle()
    {
        // Forty answers in a row are accepted, the forty-first fails.
        for (var answers = 0; Answer(); answers++) Require(answers < 40, "The popups never end.");
    }

    private bool Answer()
    {
        if (AdWatching.ShownAd is not null)
        {
            SitThroughAd();
            return true;
        }
        // The defeat stays up, because Fight still has to see it and leave it by its own button.
        if (TopPopup is not { } popup || popup is LoseMenu) return false;
        // Lessons share one class, so their title tells them apart; other popups go by their type.
        var name = popup is TutorialMenu ? TitleOf(popup) : popup.GetType().Name;
        game.Wait(Seen.Contains(name) ? 0.4 : 1.5);
        Look(name);
        if (popup is RateMenu) Rate();
        // A popup may also go by itself, as after a rating, and then there is nothing left to tap.
        Await(() => TopPopup != popup || Reachable(Answers) is not null, $"An answer to {name}", limit: 10);
        if (TopPopup == popup) Tap(Reachable(Answers)!);
        return true;
    }

    private void Rate()
    {
        Tap("Star 5", thenWait: 1);
        Look("five stars");
        Tap("rate_send");
        StayAway(TimeSpan.FromMinutes(1));
    }

    /// <summary>
    /// The clock moves between pause and return, so the game meets the whole absence at once when
    /// it resumes. The step lets it react before he goes on.
    /// </summary>
    private void StayAway(TimeSpan time)
    {
        AppState.SetPaused(true);
        game.Time.Advance(time);
        AppState.SetPaused(false);
        game.Step();
    }

    private void SitThroughAd()
    {
        game.Wait(1);
        Look("advertisement");
        game.Until(() => AdWatching.ShownAd!.IsOver).CloseAd().Wait(0.3);
    }

    private void Require(bool holds, string complaint)
    {
        // A logged error fails even when the condition holds, and it replaces the complaint, as it
        // is likely to be the cause.
        if (log.Find(line => line.Level == LogLevel.Error) is { Message: not null } error) complaint = $"An error was logged: {error}";
        else if (holds) return;
        game.Picture("journey/stopped");
        Assert.Fail($"Life {Logic.PrestigeLevel + 1}, stage {Logic.LevelItemAvailable + 1}: {complaint}\n{string.Join('\n', _trail)}");
    }
}
