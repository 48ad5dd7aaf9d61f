/*
 * Events are sent through DunmereAnalyticsEvents or its service and read back as the providers
 * wrote them, from EventLog.Lines in memory or from the log file on disk. Logged picks the lines
 * of one event and Told turns each into channel and parameters, which makes the differences
 * between bytebrew and firebase visible. Tests that need another remote configuration call
 * Template before the game starts, and tests that read the file close the log or quit the game
 * first. The rest covers late or missing providers, the limits of the log and the report about a
 * killed run.
 */
using vendrel.analytics;

namespace Dunmere.Tests;

/// <summary>From the facade through both policies and providers into the event log of the whole game.</summary>
public sealed class EventWayTests : GameTest
{
    /// <summary>
    /// This is the firebase form, in which numbers stand bare and texts in quotes; bytebrew gets
    /// the same facts as one text with semicolons.
    /// </summary>
    private const string Context = "stage_id=1 stage_id_dim=\"s1\" hero_level=1 step_total=0 prestige_level=0 prestige_level_dim=\"p0\"";

    private static string LogFile => Path.Combine(Platform.DataFolder, EventLog.FileName);

    /// <summary>
    /// Case is ignored because the providers spell names differently: Start_Level in one channel is
    /// start_level in the other, and one call finds both.
    /// </summary>
    private static string[] Logged(string name) =>
        [.. EventLog.Lines.Where(line => line.Name.Equals(name, StringComparison.OrdinalIgnoreCase)).Select(Told)];

    /// <summary>
    /// An event without parameters leaves only the channel name, since the blank after it is
    /// trimmed.
    /// </summary>
    private static string Told(EventLine line) => $"{line.Channel} {line.Parameters}".TrimEnd();

    /// <summary>
    /// The file has to be in the data folder before the game starts, because the checks it
    /// describes belong to the start.
    /// </summary>
    private static void Template(string json)
    {
        Directory.CreateDirectory(Platform.DataFolder);
        File.WriteAllText(Path.Combine(Platform.DataFolder, RemoteConfigStandIn.TemplateFile), json);
    }

    [Fact]
    public void A_provider_that_starts_late_gets_the_newest_events_and_the_loss_is_told_once()
    {
        // Room for 500 records means that the recorder drops nothing itself, so whatever is
        // missing was lost in the policy's queue.
        var recorder = new LocalAnalyticsRecorder { maxEntries = 500 };
        Action? becomeReady = null;
        // Start and ready are joined into one delegate and kept, so the provider stays unready
        // until the test calls it; both then run in that order.
        var policy = new DunmereByteBrewPolicy(recorder, beginInitialization: (start, ready) => becomeReady = start + ready);
        policy.Initialize(new(null, null, false, null));
        for (var i = 0; i < 250; i++) policy.TrackProductEvent(DunmereAnalyticsSchema.Event($"e{i}", "a=1;"));
        Assert.Empty(recorder.Records);
        becomeReady!();
        // Of 250 queued events the newest 200 survive, e50 to e249, in the order they were sent
        // and after the record named "local". The 50 lost ones cause a single warning, not one
        // each.
        Assert.Equal(["local", .. Enumerable.Range(50, 200).Select(i => $"e{i}")], recorder.Records.Select(record => record.Name));
        Assert.Contains("queue overflow", Assert.Single(Lines).Message);
    }

    [Theory, InlineData(true, "Google Play Store"), InlineData(false, "Apple App Store")]
    public void A_purchase_is_reported_under_its_own_store(bool isAndroid, string store)
    {
        StartGameInHub();
        var details = new DunmereAnalyticsSchema.ByteBrewRevenue("coins", "receipt", "signature", isAndroid);
        DunmereAnalyticsEvents.RequiredService.TrackRevenue(new(AnalyticsRevenueSource.Iap, 2, "USD", "PACK", properties: details));
        Assert.Contains(store, Assert.Single(EventLog.Lines.Select(Told), line => line.Contains("PACK")));
    }

    [Theory, InlineData(true, "firebase"), InlineData(false, "bytebrew")]
    public void Settings_that_are_made_at_run_time_choose_the_providers(bool firebase, string channel)
    {
        StartGameInHub();
        // The composition that came with the game is removed first, and a frame passes so that it
        // is gone before another takes its place.
        Scenes.Find<DunmereAnalyticsComposition>()!.Object.Destroy();
        Frames(1);
        // The service must not start by itself on creation, or it would run before the settings
        // made here reach it through the composition.
        var (settings, service) = (new AnalyticsConfig(), new AnalyticsService { initializeOnCreate = false });
        settings.ConfigureRuntime(local: false, firebase, byteBrew: !firebase, false, false, false);
        var composition = new DunmereAnalyticsComposition { service = service, settings = settings };
        Scenes.Active!.Add(new SceneObject("Analytics") { Components = { service, composition } });
        Frames(10, 0.5);
        DunmereAnalyticsEvents.SendEvent("Start_Level", "stage_id=1;");
        // Exactly one line is found, so the provider that was switched off got nothing.
        Assert.StartsWith(channel, Assert.Single(Logged("Start_Level")));
    }

    [Fact]
    public void A_tap_on_play_can_be_read_in_the_file_as_each_provider_got_it()
    {
        StartGameInHub().Tap("Play").Until(() => Menus.gameMenu.onScene);
        AppState.Quit();
        // Each line begins with a time stamp of fixed width, 20 characters with its blank, which
        // is cut off so that whole lines can be compared.
        var lines = File.ReadAllLines(LogFile).Select(line => line["2026-01-01 12:00:00 ".Length..]).ToArray();
        Assert.Contains("bytebrew Start_Level value=\"stage_id=1;hero_level=1;step_total=0;prestige_level=0;\"", lines);
        Assert.Contains("firebase start_level " + Context, lines);
        Assert.Contains("firebase consent AdStorage=True AnalyticsStorage=True AdUserData=True AdPersonalization=True", lines);
        Assert.None(Errors);
    }

    [Fact]
    public void Each_provider_gets_only_what_is_meant_for_it()
    {
        StartGameInHub().Wait(0.2);
        // The text is split at semicolons and each piece at its first equals sign. "=lost" has no
        // name and "lost" no value, so both are dropped; the later a replaces the earlier one but
        // keeps its place, and "x=y" stays whole. A number too large for an integer is written as
        // a floating one.
        DunmereAnalyticsEvents.SendFirebaseOnlyEvent("only", " a = TRUE ;;=lost;lost;b=1.5;c=99999999999999999999;stage_id=first;a=x=y");
        DunmereAnalyticsEvents.SendEvent("token", "no_ads");
        DunmereAnalyticsEvents.TrackRetention(3, hasPurchase: false);
        Assert.Equal(["firebase a=\"x=y\" b=1.5 c=100000000000000000000.0 stage_id=\"first\""], Logged("only"));
        // A bare word has no name to file it under: bytebrew passes it on as it is, while firebase
        // gets the event without parameters.
        Assert.Equal(["bytebrew value=\"no_ads\"", "firebase"], Logged("token"));
        Assert.Equal(["firebase day=3 has_purchase=0"], Logged("retention_d3"));

        // The place given here is "anywhere", but the report carries "shopMenu", so the location
        // comes from the reward and not from the caller.
        DunmereAdActions.Instance!.RequestReward("coinsFree", "anywhere");
        Frames(5);
        Assert.Equal(
            ["firebase ad_format=\"REWARDED\" location=\"shopMenu\" ad_id=\"test-rewarded\" ad_provider=\"TestNetwork\" ad_revenue=0.0"],
            Logged("ad_watch_report"));
        Assert.Single(Logged("ad_impression"));
    }

    /// <summary>
    /// Dollars in any case of letters are taken as they are, another currency only by way of the
    /// catalogue price of a known product. Otherwise no purchase is told, though total_revenue
    /// still gets its 5.0.
    /// </summary>
    [Theory]
    [InlineData("usd", "unknown", "amount=7.5")]
    [InlineData("EUR", "com.vendrel.ravo.vezizudedi.disableads", "catalogue")]
    [InlineData("EUR", "unknown", null)]
    public void A_purchase_is_told_in_dollars_or_not_at_all(string currency, string product, string? amount)
    {
        StartGameInHub().Wait(0.2);
        var details = new DunmereAnalyticsSchema.PurchaseRevenue(7.5, "NO_ADS", "ads", "receipt", "signed", true, EmptyProperties.Value);
        DunmereAnalyticsEvents.RequiredService.TrackRevenue(new(AnalyticsRevenueSource.Iap, 5, currency, product, properties: details));
        Assert.Contains("source=\"iap\" value=5.0", Assert.Single(Logged("total_revenue")), StringComparison.Ordinal);
        if (amount is null)
        {
            Assert.Empty(Logged("purchase"));
            return;
        }
        // The word "catalogue" only marks this case and is replaced by the price found, written
        // with a point whatever the culture of the machine.
        if (DunmerePurchaseCatalog.TryGetCatalogUsdPrice(product, out var price)) amount = FormattableString.Invariant($"amount={price}");
        Assert.Contains($"currency=\"USD\" {amount} item=\"NO_ADS\"", Assert.Single(Logged("purchase")), StringComparison.Ordinal);
    }

    [Fact]
    public void The_last_events_wait_for_a_slow_dependency_check_and_come_in_their_order()
    {
        Template("""{ "provider": "static", "checkSeconds": 20 }""");
        // Until the game has sent what it has to tell of its own start.
        var game = StartGameInHub().Wait(17);
        // At 17 of the 20 seconds firebase is still being checked, so all of these are queued for
        // it, and only n=50 to n=249 fit. Bytebrew is ready and gets all 250.
        for (var i = 0; i < 250; i++) DunmereAnalyticsEvents.SendEvent("early", $"n={i};");
        Assert.DoesNotContain(EventLog.Lines, line => line.Channel == "firebase");
        game.Until(() => DunmereAnalyticsComposition.IsFirebaseReady);
        // The log is closed before the file is read, so that the last lines are in it.
        EventLog.Close();
        var lines = File.ReadAllLines(LogFile);
        Assert.Equal(250, lines.Count(line => line.Contains("bytebrew early", StringComparison.Ordinal)));
        Assert.Equal(
            Enumerable.Range(50, 200).Select(i => $"{i}"),
            lines.Where(line => line.Contains("firebase early", StringComparison.Ordinal)).Select(line => line.Split('=')[1]));
        Assert.DoesNotContain(lines, line => line.Contains("firebase consent", StringComparison.Ordinal));
    }

    [Fact]
    public void A_failed_check_leaves_the_game_and_the_other_provider_alone()
    {
        Template("""{ "provider": "static", "available": false }""");
        StartGameInHub().Tap("Play").Until(() => Menus.gameMenu.onScene);
        // The only line comes from bytebrew: the failed check silences firebase without stopping
        // the battle or the other channel.
        Assert.StartsWith("bytebrew", Assert.Single(Logged("Start_Level")), StringComparison.Ordinal);
        Assert.Single(Lines, line => line.Message.StartsWith("[DM Analytics] Firebase dependencies unavailable", StringComparison.Ordinal));
    }

    [Fact]
    public void The_log_keeps_its_size_and_its_newest_lines()
    {
        StartGameInHub();
        for (var i = 0; i < 5000; i++) EventLog.Write("test", $"line{i}", ("text", new string('x', 1000)));
        EventLog.Close();
        // Some 5 million characters are written, yet the files together stay between 1,048,576 and
        // 2,200,000 bytes, so old lines have been given up while a good stretch is kept. The list
        // in memory has its own limit, KeptLines.
        Assert.InRange(Directory.GetFiles(Platform.DataFolder, "events*").Sum(file => new FileInfo(file).Length), 1 << 20, 2_200_000);
        Assert.Contains("line4999", File.ReadLines(LogFile).Last(), StringComparison.Ordinal);
        Assert.Equal(EventLog.KeptLines, EventLog.Lines.Count);
    }

    [Fact]
    public void A_text_that_is_cut_inside_a_character_does_not_end_the_log()
    {
        StartGameInHub().Wait(0.2);
        // The face takes two UTF-16 units, at places 100 and 101, so a cut after 100 units leaves
        // half of it behind. Such a half is no valid text, and the event after it shows that
        // writing goes on.
        DunmereAnalyticsEvents.SendFirebaseOnlyEvent("cut", $"text={new string('x', 99)}\U0001F600;");
        DunmereAnalyticsEvents.SendFirebaseOnlyEvent("after", "n=1;");
        EventLog.Close();
        Assert.EndsWith("firebase after n=1", File.ReadLines(LogFile).Last(), StringComparison.Ordinal);
    }

    [Fact]
    public void A_log_that_cannot_be_written_costs_one_warning()
    {
        // A folder that bears the name of the log file makes each attempt to open it fail. The
        // lines are still collected in memory.
        Directory.CreateDirectory(LogFile);
        StartGameInHub().Wait(1);
        Assert.Single(Lines, line => line.Message.StartsWith("The event log can't be written", StringComparison.Ordinal));
        Assert.NotEmpty(EventLog.Lines);
    }

    [Fact]
    public void A_killed_run_is_reported_once_with_its_last_marker()
    {
        StartGameInHub().Wait(0.2);
        var session = Prefs.GetString("stability.session.id");
        // The request leaves a marker in the preferences and the run then ends without a Quit.
        // Semicolon and line break would split the payload, so the place is reported as "Main,
        // Menu".
        DunmereAdActions.Instance!.RequestReward("levelUp", "Main;\nMenu");

        StartAnew();
        Assert.Contains(
            $"bytebrew value=\"session_id={session};last_marker=ads:rewarded_show_requested gift:levelUp,placement:Main, Menu;"
            + $"last_menu=upgrader;last_ad_op=rewarded_show_requested;last_store_op=;app_version={Platform.Version};\"",
            Logged("stability_unclean_session"));
        Scenes.Load(GameScene.Name);
        Frames(50);
        // Two lines are one report in each of the two channels, and loading the scene again has
        // added none.
        Assert.Equal(2, Logged("stability_unclean_session").Length);

        // A proper Quit closes the session, so the start after it has nothing to report.
        AppState.Quit();
        StartAnew();
        Assert.Empty(Logged("stability_unclean_session"));

        static void StartAnew()
        {
            // Reset would take the preferences and the folder with it, so both are carried over by
            // hand, as the disk would keep them for a new process.
            var (store, folder) = (Prefs.Store, Platform.DataFolder);
            GameLoop.Reset();
            (Prefs.Store, Platform.DataFolder) = (store, folder);
            StartGame().Wait(0.2);
        }
    }
}
