namespace Dunmere.Balance;

/// <summary>The whole game without a window, and the time that a person would spend in front of it.</summary>
public sealed class Sitting
{
    /// <summary>
    /// What the script does in no time takes a person this long: a look at the hub, a choice, a mere tap, a popup, an ad.
    /// </summary>
    public const double LookSeconds = 10, ChoiceSeconds = 3, TapSeconds = 1.5, PopupSeconds = 6, AdSeconds = 30;

    private const double SecondsBetweenAds = 60;

    private readonly HeadlessHost _game;
    private readonly DateTime _start;
    private TimeSpan _away;
    private double _lastAd;
    private LogLine? _error;

    /// <summary>Starts the game anew, on an empty store: only one sitting runs at a time.</summary>
    public Sitting(int seed, Habits habits)
    {
        Habits = habits;
        GameLoop.Reset();
        Phone.Reset();
        Log.ToConsole = false;
        Log.Written += line => _error ??= line.Level == LogLevel.Error ? line : null;
        Chance.Source = new SeededChance(seed);
        _game = new HeadlessHost();
        _start = Clock.UtcNow;
        MenuManager.GiveFirstValues();
        Logic.FirstTime = true;
        Phone.StartGame();
        UntilHub();
    }

    /// <summary>A popup has come up by itself.</summary>
    public event Action<vendrel.Menu>? Met;

    /// <summary>Seconds of play so far.</summary>
    public double Seconds => (Clock.UtcNow - _start - _away).TotalSeconds;

    public int AdsWatched { get; private set; }

    public Habits Habits { get; }

    /// <summary>Of his first half hour.</summary>
    public MusicDiary Music { get; } = new();

    public bool CanBearAnAd => Habits.Purse == Purse.Ads && Seconds - _lastAd > SecondsBetweenAds;

    public bool Uses(Feature feature) => Habits.Unused != feature;

    /// <summary>Moves the wall clock without frames, for what a person needs time for.</summary>
    public void Spend(double seconds)
    {
        _game.Time.Advance(TimeSpan.FromSeconds(seconds * Habits.HubTime));
        SoundManager.Step(seconds * Habits.HubTime);
    }

    /// <summary>Lets the game answer a choice.</summary>
    public void Chose(double seconds = ChoiceSeconds)
    {
        _game.Step(2);
        Spend(seconds);
    }

    public void ComeBackTomorrow()
    {
        var night = TimeSpan.FromHours(23);
        AppState.SetPaused(true);
        _game.Time.Advance(night);
        _away += night;
        AppState.SetPaused(false);
        _game.Wait(1.1);
    }

    /// <summary>Steps frames until something holds. An error in the game's log would spoil the numbers, and ends the career.</summary>
    public void Until(Func<bool> holds, string what, double limit = 30, Action? eachFrame = null) => _game.Until(() =>
    {
        if (_error is { } error) throw new InvalidOperationException($"The game has failed: {error.Message}", error.Error);
        CloseAdThatIsOver();
        if (Seconds < 30 * 60) Music.Listen();
        eachFrame?.Invoke();
        return holds();
    }, limit, what);

    public void UntilHub()
    {
        Until(() => MenuManager.IsFirstInteractiveReady && IsInHub, "The hub");
        // What waits for him comes half a second after the return.
        _game.Wait(0.7);
        ClosePopups();
    }

    public void ClosePopups()
    {
        while (Menus.Screens.Topmost is { } menu)
        {
            Met?.Invoke(menu);
            // Or he would be asked after each new stage of each life.
            if (menu is RateMenu) Logic.Rated = true;
            if (menu is PopupMenu popup) popup.BT_Close();
            if (menu.onScene) menu.Hide();
            _game.Wait(0.1);
            Spend(PopupSeconds);
        }
    }

    /// <summary>Asks for an advertisement that pays, and sits through it.</summary>
    public void WatchAd(Action ask)
    {
        var ads = DunmereAdActions.Instance!;
        Until(() => ads.adsService!.IsRewardedReady, "An advertisement");
        var start = Seconds;
        ask();
        if (!ads.IsBusy) return;
        Until(() => !ads.IsBusy, "The end of the advertisement");
        _game.Time.Advance(TimeSpan.FromSeconds(Math.Max(AdSeconds - (Seconds - start), 0)));
        AdsWatched++;
        _lastAd = Seconds;
    }

    public void Buy(string product)
    {
        if (!DunmerePurchaseActions.Instance!.RequestPurchase(product)) throw new InvalidOperationException($"{product} is not sold.");
        Until(() => Interface.Find("test_store_buy") is { } buy && Interface.CanTap(buy), "The store's sheet");
        _game.Tap("test_store_buy").Wait(0.5);
        ClosePopups();
    }

    private static void CloseAdThatIsOver()
    {
        if (DunmereAdActions.Instance is { IsBusy: true } && Interface.Find(nameof(TestAd)) is TestAd { IsOver: true }
            && Interface.Find(TestAd.CloseButton) is { } cross && Interface.CanTap(cross))
            Interface.Tap(cross);
    }
}
