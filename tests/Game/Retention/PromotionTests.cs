/*
 * Checks the cross-promotion code, which asks for a catalogue and then for pictures, against a
 * loopback web server and the cache folder on disk. Serve puts a catalogue on the server, BootUp
 * or Load makes the code ask for it, and Await runs frames until the answer has come from the
 * other threads. The outcome is read from the promotion's link, the addresses in Seen, the
 * warnings, the names in Cache and the server's list of requests. The catalogue address and the
 * browser hook are static, so the constructor sets them for each test and Restart sets the address
 * again.
 */
using System.Text;
using SkiaSharp;

namespace Dunmere.Tests.Retention;

public sealed class PromotionTests : RetentionTest, IDisposable
{
    private readonly LoopbackServer _server;

    public PromotionTests()
    {
        _server = new LoopbackServer();
        CrossPromoDataProvider.Address = _server.Address + "/.json";
        _server.Files["/wide.png"] = Picture(640, 360);
        _server.Files["/icon.png"] = Picture(128, 128);
        // Neither a picture nor JSON, so it serves both as a bad image and as a bad catalogue.
        _server.Files["/none.png"] = "<html>"u8.ToArray();
        // One pixel too wide but only one pixel high, so it is the length of the side that gets it
        // refused and not the amount of data.
        _server.Files["/vast.png"] = Picture(Texture.LongestSide + 1, 1);
        // Stands for two earlier starts, which makes the next one the third, the first that may
        // show a promotion. The test of the turns deletes it to count from nothing.
        Prefs.SetInt("bootup_promo", 2);
        Browser.Show = address =>
        {
            Seen.Add(address);
            return true;
        };
    }

    /// <summary>
    /// Because the class lists the interface again, a call through IDisposable lands here. The
    /// plain Dispose call inside means the inherited method, since an explicit implementation
    /// cannot be reached by its simple name, so nothing recurses.
    /// </summary>
    void IDisposable.Dispose()
    {
        _server.Dispose();
        Dispose();
    }

    /// <summary>
    /// Ordinal order lets a test compare the whole list on any machine. A folder that does not
    /// exist yet counts as empty, and directories inside it are not listed.
    /// </summary>
    private static string[] Cache => Directory.Exists(Platform.DataFolder)
        ? [.. Directory.GetFiles(Platform.DataFolder).Select(file => Path.GetFileName(file)).Order(StringComparer.Ordinal)]
        : [];

    private static byte[] Picture(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Clear(SKColors.Teal);
        surface.Canvas.Fill(Shape.Ellipse(width / 2f, height / 2f, height / 3f), SKColors.Gold);
        return surface.Snapshot().Encode().ToArray();
    }

    /// <summary>Frames in which no time passes, until other threads have done their work.</summary>
    private static void Await(Func<bool> holds) => Eventually(holds, () => Frames(1, 0));

    /// <summary>
    /// Writes the catalogue with two shorthands that are replaced at the end: "@/" becomes the
    /// server's address and an apostrophe becomes a double quote, so "'a','b'" turns into two JSON
    /// strings and no value may contain an apostrophe of its own. The enable argument goes in as
    /// raw JSON, so 1 is a number and '1' a string, and it switches only the boot-up promotion.
    /// Calling this again replaces the earlier catalogue.
    /// </summary>
    private void Serve(string games, string enable = "1", string game = "a", string id = "com.example.a", string image = "@/wide.png") =>
        _server.Files["/.json"] = Encoding.UTF8.GetBytes($$"""
            {
              "dunmere": { "android": {
                "bootup_promo": { "enable": {{enable}}, "games": [{{games}}] },
                "cross_promo": { "enable": "1", "games": [{{games}}] } } },
              "_vendrel": { "android": { "games": ["b"] } },
              "{{game}}": { "android": { "id": "{{id}}", "image_landscape": "{{image}}", "image_icon": "@/icon.png", "frame_color": "F80" } },
              "b": { "android": { "id": "com.example.b", "image_landscape": "@/wide.png", "image_icon": "@/icon.png" } }
            }
            """.Replace("@/", _server.Address + "/").Replace('\'', '"'));

    /// <summary>
    /// Null is a possible answer, so the length of the list, and not the value in it, tells that
    /// the callback has run.
    /// </summary>
    private static PromoCatalog? Load()
    {
        var answers = new List<PromoCatalog?>();
        CrossPromoDataProvider.Get(answers.Add);
        Await(() => answers.Count > 0);
        return answers[0];
    }

    /// <summary>
    /// Imitates a new process: static state is cleared while preferences and cached files stay. The
    /// address is set after the reset, so that the next request goes to the loopback server.
    /// </summary>
    private void Restart()
    {
        CrossPromo_BootUp.ResetStatics();
        CrossPromoDataProvider.ResetStatics();
        CrossPromoDataProvider.Address = _server.Address + "/.json";
    }

    /// <summary>Runs the check of one start up to the choice of a game.</summary>
    private CrossPromo_BootUp BootUp(bool verbose = true)
    {
        Restart();
        // The catalogue is fetched before the promotion is placed, so that the frames below are
        // not spent waiting for the network.
        Load();
        var promo = Place(new CrossPromo_BootUp { game_id = "dunmere", verbose = verbose, icon = new Image() });
        // Twenty frames of half a second give the promotion ten seconds to choose a game. The
        // picture may still be on its way, so callers wait for nativeAdIsLoaded themselves.
        Frames(20, 0.5);
        return promo;
    }

    [Fact]
    public void A_player_sees_both_promotions_and_each_leads_to_the_store()
    {
        Serve("'a','b'");
        var game = StartGameInHub();
        // Needed once more after the game has started: As_shipped_nothing_is_requested leaves this
        // out and sees no request at all.
        CrossPromoDataProvider.Address = _server.Address + "/.json";
        game.Wait(5.5);
        Await(() => Shows("BootUpPromo"));
        game.Wait(0.5).Picture("promo").Tap("promo_get_game").Tap("ButtonClose").Step();
        Assert.False(Shows("BootUpPromo"));

        Menus.winMenu!.Show();
        game.Step(2);
        Menus.winMenu.Hide();
        Menus.winMenu.Show();
        Await(() => Shows("PromoIcon"));
        game.Wait(1).Picture("promo-icon").Tap("PromoIcon");
        // The catalogue says "F80", and each digit of the short form is doubled, which gives FF,
        // 88 and 00.
        Assert.Equal(new SKColor(0xFF, 0x88, 0), Scenes.Find<CrossPromo_Icon>()!.outlineColor!.Colour);
        Assert.Equal([Link("bootup", "bootup"), Link("cross_promo", "win_menu")], Seen);
        // Two promotions for the same game cost one catalogue and one picture each, so the
        // catalogue is shared between them.
        Assert.Equal(["/.json", "/wide.png", "/icon.png"], _server.Requests);
        Assert.None(Errors);

        // The referrer is a single parameter of the store address, so its own equals signs and
        // ampersands are escaped as %3D and %26. The campaign appears twice, first as the game and
        // then as the place of the tap.
        static string Link(string source, string campaign) => vendrel.links.StoreUrlBuilder.ToWebUrl("market://details?id=com.example.a"
            + $"&referrer=utm_source%3D{source}%26utm_medium%3Dclick%26utm_campaign%3Ddunmere%26utm_campaign%3D{campaign}");
    }

    [Fact]
    public void Who_is_in_a_battle_when_the_picture_comes_sees_it_when_he_is_back()
    {
        Serve("'a'");
        var game = StartGameInHub();
        CrossPromoDataProvider.Address = _server.Address + "/.json";
        game.Tap("Play").Until(() => Menus.gameMenu.onScene && !Menus.shutter.Object.Active).Wait(5);
        // The picture has to be there while the battle is still running, or the check below would
        // pass merely because nothing had arrived. The file name joins the game, an underscore and
        // the last part of the address.
        Await(() => Cache.Contains("a_wide.png"));
        game.Wait(2);
        Assert.False(Shows("BootUpPromo"));
        Menus.UnloadLevel();
        game.Until(() => IsInHub).Until(() => Shows("BootUpPromo"), limit: 1, "The promotion");
    }

    [Fact]
    public void As_shipped_nothing_is_requested()
    {
        Download.Connect = () => throw new InvalidOperationException("A request was made.");
        // Six seconds is longer than the 5.5 after which the first test looks for the promotion.
        StartGameInHub().Wait(6);
        Assert.False(Shows("BootUpPromo"));
        Assert.None(Errors);
    }

    /// <summary>
    /// The limit is inclusive: at exactly 86,400 seconds the stored catalogue still answers, and
    /// one second later a second download is made.
    /// </summary>
    [Theory]
    [InlineData(86_400, 1)]
    [InlineData(86_401, 2)]
    public void The_catalogue_is_kept_for_a_day_and_one_load_answers_all_who_wait(int seconds, int downloads)
    {
        Serve("'a'");
        // This caller is queued first and throws. Load joins the same request, so its answer shows
        // that a failing callback becomes a warning and does not keep the others from theirs.
        CrossPromoDataProvider.Get(_ => throw new InvalidOperationException("Oh."));
        Assert.NotNull(Load());
        Assert.Equal(["[CROSSPROMO] Callback failed: Oh."], Warnings);
        Restart();
        Time.Advance(TimeSpan.FromSeconds(seconds));
        Assert.NotNull(Load());
        Assert.Equal(downloads, _server.Requests.Count);
    }

    [Fact]
    public void An_image_that_a_new_catalogue_no_longer_names_is_deleted()
    {
        Serve("'a'");
        _server.Files["/new.png"] = Picture(64, 36);
        foreach (var image in new[] { "@/wide.png", "@/new.png" })
        {
            Serve("'a'", image: image);
            var promo = BootUp();
            Await(() => promo.nativeAdIsLoaded);
            // Two days exceed the one day a catalogue is kept, so the next round downloads the new
            // one, and only then can the old picture be found to be unnamed.
            Time.Advance(TimeSpan.FromDays(2));
        }
        Assert.Equal(["a_new.png", "crosspromo_shared.json"], Cache);
    }

    /// <summary>
    /// A null file means that the plain name will not do and that just a separate .png is expected.
    /// For instance "crosspromo" with "shared.json" would give crosspromo_shared.json, the
    /// catalogue's own file, and "@/other/icon.png" would give a_icon.png, which the icon of the
    /// same game needs too.
    /// </summary>
    [Theory]
    [InlineData("a", "@/wide.png", "a_wide.png")]
    [InlineData("a", "@/wide banner.png", null)]
    [InlineData("a", "@/x@2x.png", null)]
    [InlineData("a", "@/picture.php?of=a", null)]
    [InlineData("a", "@/%D1%81%D0%BA%D0%B8%D0%B4%D0%BA%D0%B0.png", null)]
    [InlineData("../escaped", "@/wide.png", null)]
    [InlineData("crosspromo", "@/shared.json", null)]
    [InlineData("remote", "@/config.json", null)]
    [InlineData("a", "@/other/icon.png", null)]
    public void A_picture_of_any_name_is_shown_and_kept_in_a_file_of_its_own(string game, string image, string? file)
    {
        Serve($"'{game}'", game: game, image: image);
        // The server is asked for the escaped path with its query, so the key is built the same
        // way: a space becomes %20. The width of 64 tells this picture from the icon, which is 128
        // wide.
        _server.Files[new Uri(image.Replace("@/", _server.Address + "/")).PathAndQuery] = Picture(64, 36);
        for (var start = 0; start < 2; start++)
        {
            var promo = BootUp();
            Await(() => promo.nativeAdIsLoaded);
            Assert.Equal(64, promo.icon!.Sprite!.Art.Size.Width);
        }
        // Switching the object off and on makes a new showing. The tuple assigns from left to
        // right, so the icon ends up active.
        var icon = Place(new CrossPromo_Icon { game_id = "dunmere", gameIcon = new Image() });
        (icon.Object.Active, icon.Object.Active) = (false, true);
        Await(() => icon.nativeAdIsLoaded);
        Assert.Equal(128, icon.gameIcon!.Sprite!.Art.Size.Width);

        // Catalogue, picture and icon are each requested once, so the second start took its
        // picture from the disk.
        Assert.Equal(3, _server.Requests.Count);
        var kept = Cache.Except(["crosspromo_shared.json"]).ToArray();
        Assert.Equal(2, kept.Length);
        Assert.All(kept, name => Assert.EndsWith(".png", name));
        if (file is not null) Assert.Contains(file, kept);
    }

    [Theory]
    [InlineData("/missing", "Failed to load JSON: ")]
    [InlineData("/endless", "Failed to load JSON: ")]
    [InlineData("/silent", "Failed to load JSON: No whole answer")]
    [InlineData("/none.png", "Failed to parse download JSON: ")]
    public void A_bad_answer_ends_in_a_warning_and_the_next_question_tries_again(string path, string warning)
    {
        CrossPromoDataProvider.Address = _server.Address + path;
        CrossPromoDataProvider.Get(catalog => Seen.Add(catalog is null ? "none" : "some"));
        // The request must have reached the server before time is moved, so that the 31 seconds
        // for "/silent" count against it.
        Await(() => !_server.Requests.IsEmpty);
        if (path == "/silent") Frames(31, 1);
        Await(() => Seen.Count > 0);
        Assert.Equal(["none"], Seen);
        Assert.StartsWith("[CROSSPROMO] " + warning, Assert.Single(Warnings));
        Assert.Empty(Cache);

        // No Restart comes before this, so a failure is not remembered even within the same run.
        Serve("'a'");
        CrossPromoDataProvider.Address = _server.Address + "/.json";
        Assert.NotNull(Load());
    }

    /// <summary>
    /// Each mark is one start: a dash for no promotion, otherwise the last letter of the link. The
    /// game's own name is never shown, and a list of it and one other shows nothing. With enable at
    /// 2 the choice comes from the _vendrel list, which holds only b.
    /// </summary>
    [Theory]
    [InlineData("'dunmere','a','b'", "1", "- - a b a")]
    [InlineData("'a','b','dunmere'", "'1'", "- - a b b")]
    [InlineData("'dunmere','a'", "1", "- - - - -")]
    [InlineData("'dunmere'", "1", "- - - - -")]
    [InlineData("'a'", "2", "- - b b b")]
    [InlineData("'a'", "0", "- - - - -")]
    public void From_the_third_start_on_the_other_games_take_turns(string games, string enable, string shown)
    {
        Prefs.Delete("bootup_promo");
        Serve(games, enable);
        for (var start = 0; start < 5; start++)
        {
            var promo = BootUp();
            if (promo.link.Length > 0) Await(() => promo.nativeAdIsLoaded);
            Seen.Add(promo.link.Length > 0 ? promo.link[^1..] : "-");
        }
        Assert.Equal(shown, string.Join(' ', Seen));
        // The first two starts add a dash, so the distinct marks less one are the games shown.
        // Both use the same address but are stored per game: "- - a b a" has three marks and needs
        // two downloads.
        Assert.Equal(Seen.Distinct().Count() - 1, _server.Requests.Count(path => path == "/wide.png"));
    }

    [Fact]
    public void The_icon_changes_at_every_third_showing()
    {
        // The number and the game's own name are passed over, which leaves a and b: showings one
        // to three give a, four to six b, and the seventh a again.
        Serve("'a',7,'dunmere','b'");
        Load();
        var icon = Place(new CrossPromo_Icon { game_id = "dunmere" });
        for (var showing = 0; showing < 7; showing++)
        {
            icon.Object.Active = false;
            icon.Object.Active = true;
            Await(() => icon.nativeAdIsLoaded);
            Seen.Add(icon.link[^1..]);
        }
        Assert.Equal("aaabbba", string.Concat(Seen));
    }

    [Fact]
    public void An_icon_that_goes_by_time_stays_for_its_minute()
    {
        Serve("'a','b'");
        Load();
        var icon = Place(new CrossPromo_Icon { game_id = "dunmere", typeOfAds = CrossPromo_Icon.TypeOfAds.time });
        // The showings come 1, 60 and 62 seconds after the start, thus 59 and 61 seconds after the
        // first one. Only the last is past the minute.
        foreach (var seconds in new[] { 1, 59, 2 })
        {
            Time.Advance(TimeSpan.FromSeconds(seconds));
            icon.Object.Active = false;
            icon.Object.Active = true;
            Await(() => icon.nativeAdIsLoaded);
            Seen.Add(icon.link[^1..]);
        }
        Assert.Equal("aab", string.Concat(Seen));
    }

    [Theory]
    [InlineData(30, "")]
    [InlineData(61, "com.example.a")]
    public void A_start_within_the_delay_shows_no_promotion(int minutesAgo, string shown)
    {
        Serve("'a'");
        Load();
        // The time of the last promotion is stored as UTC ticks in text. With a delay of 60
        // minutes, 30 minutes ago is too soon and 61 is enough.
        Prefs.SetString("bootup_promo_last_time", $"{Clock.UtcNow.AddMinutes(-minutesAgo).Ticks}");
        var promo = Place(new CrossPromo_BootUp { game_id = "dunmere", delayMinutes = 60 });
        Frames(20, 0.5);
        Assert.Equal(shown, promo.link);
        if (shown.Length > 0) Await(() => promo.nativeAdIsLoaded);
    }

    [Fact]
    public void A_cache_that_cannot_be_written_is_reported_and_the_picture_shown_all_the_same()
    {
        Serve("'a'");
        // A directory that already has the file's name makes the write fail without any change of
        // access rights.
        foreach (var name in new[] { "crosspromo_shared.json", "a_wide.png" })
            Directory.CreateDirectory(Path.Combine(Platform.DataFolder, name));
        var promo = BootUp();
        Await(() => promo.nativeAdIsLoaded);
        Assert.Equal(["[CROSSPROMO] Cache write access denied", "[BOOTUPPROMO] Image cache write access denied"],
            Warnings.Select(warning => warning.Split(':')[0]));
        // The time is stored only with a written cache, or a later start would rely on a file that
        // is not there.
        Assert.False(Prefs.Has("crosspromo_shared_cache_time"));
    }

    [Theory]
    [InlineData("a", "com.example.a", "file:///etc/wide.png", false)]
    [InlineData("a", "com.example.a", "http://localhost/wide.png", false)]
    [InlineData("a", "x&url=elsewhere", "@/wide.png", false)]
    [InlineData("a", "\\ud800", "@/wide.png", false)]
    [InlineData("a", "com.example.a", "@/none.png", true)]
    [InlineData("a", "com.example.a", "@/vast.png", true)]
    [InlineData("a", "com.example.a", "@/endless", true)]
    public void A_hostile_catalogue_shows_nothing_and_touches_no_file(string game, string id, string image, bool isRequested)
    {
        Serve($"'{game}'", game: game, id: id, image: image);
        var promo = BootUp(verbose: false);
        // A refused id gives no warning to wait for, so the second condition ends the wait at
        // once.
        Await(() => Warnings.Length > 0 || id != "com.example.a");
        Assert.Equal(1, Prefs.GetInt("big_promo_game_count"));
        Assert.Equal((isRequested, false), (promo.link.Length > 0, promo.nativeAdIsLoaded));
        Assert.Equal(["crosspromo_shared.json"], Cache);
        if (id == "com.example.a")
            Assert.Equal(["[BOOTUPPROMO] Failed to download image: " + image.Replace("@/", _server.Address + "/")], Warnings);
        Assert.None(Errors);
    }
}
