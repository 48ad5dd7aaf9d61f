using System.Numerics;
using vendrel.purchases;

namespace Dunmere.Tests;

/// <summary>
/// Somebody who understands nothing and tries everything: he presses what he can reach, also twice at once and through covers, and
/// he resizes, moves the clock, pulls the plug and starts again, also on his other device and with another hero. The same seed plays
/// the same way.
/// </summary>
internal sealed class RandomPlayer(int seed, List<LogLine> log)
{
    /// <summary>Who hasn't seen the hub for so long only looks for the way back, and finds it soon if there is one.</summary>
    private const double LostSeconds = 200, StuckSeconds = 800;

    private const double DeliverySeconds = 60;

    private static readonly (int Width, int Height)[] Windows =
    [
        (1920, 1080), (1280, 720), (900, 900), (2400, 1080), (480, 270), (600, 1000),
    ];

    private readonly Random _random = new(seed);
    private readonly Queue<string> _trail = new();
    private readonly string _home = Platform.DataFolder;
    private Device _device = null!, _other = null!;
    private HeadlessHost _game = null!;
    private double _seconds, _sawPlayAt, _dueSince;

    /// <summary>The names of all that he has pressed.</summary>
    public HashSet<string> Pressed { get; } = [];

    public void Play(IEnumerable<KeyValuePair<string, Preference>> save, TimeSpan time)
    {
        (_device, _other) = (new(Path.Combine(_home, "first"), save), new(Path.Combine(_home, "second"), []));
        Start();
        while (_seconds < time.TotalSeconds)
        {
            Act();
            Check();
        }
        Platform.DataFolder = _home;
    }

    private bool IsLost => _seconds - _sawPlayAt > LostSeconds;

    private static Widget[] Reachable() =>
    [
        .. Scenes.Loaded.SelectMany(scene => scene.Roots).SelectMany(Shown)
            .Where(widget => (widget is IPressListener || widget.Get<IPressListener>() is not null) && Interface.CanTap(widget)),
    ];

    private static IEnumerable<Widget> Shown(SceneObject o) => !o.Active ? []
        : o is Widget widget ? widget.AllWidgets<Widget>(includeInactive: false).Prepend(widget)
        : o.Children.SelectMany(Shown);

    private void Act()
    {
        // To start again would hide that he is stuck.
        var roll = _random.Next(IsLost ? 890 : 1000);
        if (roll < 700) Tap(times: 1);
        else if (roll < 790) Tap(times: 2);
        else if (roll < 890) ClickAnywhere();
        else if (roll < 910) Press(Key.Escape);
        else if (roll < 940) Input.Wheel(Anywhere(), _random.Next(-9, 4));
        else if (roll < 975) Pass(Note("waits", _random.Next(3, 40)));
        else if (roll < 983) Resize(Windows[_random.Next(Windows.Length)]);
        else if (roll < 991) _game.Time.Advance(TimeSpan.FromMinutes(Note("moves the clock by minutes", _random.Next(-300, 2000))));
        else if (roll < 995) LookAway();
        else if (roll < 997) ChangeHero();
        else Restart(isKilled: true);
        if (_random.Next(50) == 0) TestAdNetwork.Current.Next = Note("comes to an advertisement that", (AdOutcome)_random.Next(4));
        Pass(_random.Next(4) == 0 ? 0.02 : _random.NextDouble() * 1.2);
        // Among the developer's tools are some that take away what was paid for.
        if (AppState.QuitRequested || Interface.Find(nameof(DeveloperPanel)) is not null) Restart(isKilled: false);
    }

    private void Tap(int times)
    {
        var reachable = Reachable();
        for (var i = 0; i < times && reachable.Length > 0; i++)
        {
            // The big yellow button draws him, and he doesn't leave every battle in its first second.
            var widget = (_random.Next(12) == 0 ? Array.Find(reachable, w => w.Name == "Play") : null)
                ?? (IsLost && _random.Next(2) == 0 ? Array.Find(reachable, w => w.Name.Contains("Close")) : null)
                ?? reachable[_random.Next(reachable.Length)];
            if (Universe.instance is not null && reachable.Length < 5 && Menus.gameMenu.onScene && _random.Next(12) > 0) continue;
            Pressed.Add(widget.Name);
            Note("taps", widget);
            Interface.Tap(widget);
        }
    }

    private void ClickAnywhere()
    {
        var pixel = Note("presses at", Anywhere());
        Input.PointerDown(pixel);
        if (_random.Next(3) == 0)
        {
            Pass(_random.NextDouble());
            Input.PointerMove(pixel = Note("drags to", Anywhere()));
            Pass(0.1);
        }
        Input.PointerUp(pixel);
    }

    private void Press(Key key)
    {
        Input.KeyDown(Note("presses", key));
        Input.KeyUp(key);
    }

    private void Resize((int Width, int Height) size) => _game.Resize(Note("resizes to", size).Width, size.Height);

    private void LookAway()
    {
        AppState.SetPaused(true);
        _game.Time.Advance(TimeSpan.FromSeconds(Note("is away for seconds", _random.Next(1, 600))));
        AppState.SetPaused(false);
        // Meanwhile his bank has decided on what he wanted to pay later.
        if (_random.Next(2) == 0) StoreStandIn.Store!.CompleteDeferredOrders();
        else StoreStandIn.Store!.LapseDeferredOrders();
    }

    private void Restart(bool isKilled)
    {
        if (!Note("starts again; killed:", isKilled)) AppState.Quit();
        if (_random.Next(2) == 0) (_device, _other) = (Note("takes up the", _other), _device);
        var now = Clock.UtcNow;
        // A killed game writes nothing while its objects go.
        Prefs.Store = new();
        GameLoop.Reset();
        Log.ToConsole = false;
        Log.Written += log.Add;
        Start(now);
    }

    private void ChangeHero()
    {
        if (!IsInHub || ResetGuard.IsResetting) return;
        var slot = Note("goes on with the hero", Logic.KnownProgressSlots[_random.Next(Logic.KnownProgressSlots.Count)]);
        var (economy, before) = (Economy, Purses.Here);
        new SaveSlot(slot).BT_Open();
        for (var i = 0; i < 50 && Economy == economy; i++) Pass(0.1);
        Compare(before);
    }

    /// <summary>By now, each hero is as he was here or in the cloud, whoever of the two had come further.</summary>
    private void Compare(Purses before)
    {
        var copy = Purses.InCloud(_home);
        for (var i = 0; i < 200 && (ResetGuard.IsResetting || SocialManager.instance is null or { MayBringProgress: true }); i++) Pass(0.1);
        List<Purses> copies = SocialManager.instance!.IsSignedIn ? [before, copy, Purses.InCloud(_home)] : [before];
        if (Purses.Here.FindWrong(copies) is { } wrong) Fail(wrong);
    }

    private void Start(DateTime? now = null)
    {
        _device.TakeUp(Note("has a cloud so many seconds away, or at -1 no line:", _random.Next(-1, 4)));
        var before = Purses.Here;
        Chance.Source = new SeededChance(_random.Next());
        _game = new HeadlessHost(1280, 720, now);
        Browser.Show = static _ => true;
        Phone.StartGame();
        _game.Step();
        Compare(before);
    }

    private void Pass(double seconds)
    {
        _game.Wait(seconds);
        _seconds += seconds;
    }

    private void Check()
    {
        if (log.Find(line => line.Level == LogLevel.Error) is { Message: not null } error) Fail($"An error was logged: {error}");
        if (int.Min(int.Min(Logic.Coins, Logic.Crystals), int.Min(Logic.SkillPoints, Logic.PrestigeCurrency)) < 0)
            Fail("A balance is below 0.");
        if (_device.ForgetsWhatWasPaid(out var goods)) Fail($"What was paid for is gone: {goods}");
        // Gear waits for the hero who ordered it, and what was ordered on another device for the end of a battle.
        var due = StoreStandIn.Store!.Orders?.Find(order => order.state == TestOrderState.Paid && !order.product.Contains("gear")
            && !(Universe.instance.Exists() && IsOfAnotherDevice(order)));
        if (due is null) _dueSince = _seconds;
        else if (_seconds - _dueSince > DeliverySeconds) Fail($"{due.product} is paid and doesn't come.");
        if (Interface.Find("Play") is { } play && Interface.CanTap(play) && Hub.onScene)
        {
            _sawPlayAt = _seconds;
            // An advertisement that has just been closed reports that a frame later.
            if (Clock.TimeScale == 0) Pass(0.1);
            if (Clock.TimeScale == 0 && Interface.CanTap(play)) Fail("The hub can be used, and the game's time stands still.");
        }
        if (_seconds - _sawPlayAt > StuckSeconds) Fail($"He is stuck. He can reach: {string.Join(", ", Reachable().Select(w => w.Name))}");
        log.Clear();
    }

    private static bool IsOfAnotherDevice(TestOrder order) => DunmerePurchaseLedger.BuyerOf(DunmerePurchaseLedger.Key(
        nameof(PurchaseProviderKind.StorePackage), order.product[DunmerePurchaseCatalog.StorePrefix.Length..], order.id)) is null;

    private void Fail(string what)
    {
        _game.Picture($"random-player-{seed}");
        Assert.Fail($"Seed {seed}, after {_seconds:0} s. {what}\n{string.Join('\n', _trail)}");
    }

    private Vector2 Anywhere() => new(_random.Next(Screen.Width), _random.Next(Screen.Height));

    private T Note<T>(string what, T value)
    {
        _trail.Enqueue($"{_seconds:0.00} {what} {value}");
        if (_trail.Count > 14) _trail.Dequeue();
        return value;
    }

    /// <summary>Knows what a kill would leave. It shares its cloud and its store account with the other one.</summary>
    private sealed class Device(string folder, IEnumerable<KeyValuePair<string, Preference>> save) : PreferenceStore
    {
        private KeyValuePair<string, Preference>[] _saved = [.. save];
        private HashSet<string> _paid = [];

        public void TakeUp(int delay)
        {
            Restore(_saved);
            (Platform.DataFolder, Prefs.Store) = (folder, this);
            Directory.CreateDirectory(folder);
            Write(FolderCloudSettings.FileName, new FolderCloudSettings { folder = "../cloud", delaySeconds = delay, offline = delay < 0 });
            Write(TestStoreSettings.FileName, new TestStoreSettings { account = "../account.json", offline = delay < 0 });
        }

        public bool ForgetsWhatWasPaid(out string goods)
        {
            var before = _paid;
            _paid =
            [
                .. PaidOrders.AtStake().Select(order => order.receipt).Where(receipt => receipt.Length > 0),
                .. CloudSaveSerializer.IgnoredMonetizationExtraKeys.Where(key => GetInt(key) > 0),
            ];
            return (goods = string.Join(", ", before.Except(_paid))).Length > 0;
        }

        public override string ToString() => Path.GetFileName(folder) + " device";

        protected override bool Persist()
        {
            _saved = [.. Entries];
            return true;
        }

        private void Write<T>(string file, T settings) => File.WriteAllText(Path.Combine(folder, file), Json.Write(settings));
    }
}
