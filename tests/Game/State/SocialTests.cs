/*
 * Plays cloud saving through plain files: a temporary folder holds one cloud folder beside a data
 * folder per device, and FolderGameServices carries the requests of SocialManager between them.
 * Logic, Prefs, Clock and GameLoop are static, so one device plays at a time, and Start hands that
 * shared state from one to the next. Requests end some frames later, so the tests step frames
 * through Until before they look at a result. Some tests start a further device with an empty
 * folder at the end, to learn what the cloud really holds.
 */
namespace Dunmere.Tests;

/// <summary>Devices, each with a data folder of its own, share one cloud folder.</summary>
public sealed class SocialTests : StateTest, IDisposable
{
    private readonly string _root = Directory.CreateTempSubdirectory("cloud").FullName;

    /// <summary>
    /// Has to be where "../cloud" in the settings leads from a device's folder:
    /// _root/first/../cloud is _root/cloud.
    /// </summary>
    private string Cloud => Path.Combine(_root, "cloud");

    /// <summary>
    /// Naming IDisposable again on the class makes a call through the interface land here. The
    /// plain Dispose() inside reaches the inherited method, not this one, so the game is ended
    /// before its folder is deleted.
    /// </summary>
    void IDisposable.Dispose()
    {
        Dispose();
        Directory.Delete(_root, recursive: true);
    }

    /// <summary>
    /// Loads gets one entry per finished cloud load: true when a copy from the cloud was applied,
    /// false when the device kept what it had.
    /// </summary>
    private sealed record Device(string Folder, FolderGameServices Client, SocialManager Manager, List<bool> Loads)
    {
        /// <summary>
        /// Writes all three values on each call, so a value left out goes back to its default:
        /// Connect(offline: true) also ends an earlier delay of 0.5. Tests call it in mid-game and
        /// expect the next request to obey it.
        /// </summary>
        public void Connect(double delay = 0, bool offline = false) => File.WriteAllText(
            Path.Combine(Folder, FolderCloudSettings.FileName),
            Json.Write(new FolderCloudSettings { folder = "../cloud", delaySeconds = delay, offline = offline }));
    }

    /// <summary>Ends the game that ran before and starts it on a device, with what lies in the device's folder.</summary>
    private Device Start(string folder, double delay = 0, bool offline = false)
    {
        // Must come before the store is swapped below. It puts the last values of the outgoing
        // device into that device's own folder, where a later Start with the same name finds them.
        Prefs.Save();
        GameLoop.Reset();
        Clock.Wall = Wall;
        // The reset has dropped the listener. Were it still attached, each line would reach Lines
        // twice and the tests that expect a single warning would fail.
        Log.Written += Lines.Add;
        Prefs.Store = new FilePreferenceStore(Path.Combine(_root, folder, "preferences"));
        // Logic keeps values it has read, so without this the new device would play on with the
        // numbers of the one before.
        Logic.ResetRuntimeCaches();
        var client = new FolderGameServices(Path.Combine(_root, folder));
        var device = new Device(Path.Combine(_root, folder), client, new SocialManager { client = client }, []);
        // Settings and listener are in place before Open starts the manager, so its first sign-in
        // finds the cloud and its first load is counted.
        device.Connect(delay, offline);
        device.Manager.CloudLoadFinished += device.Loads.Add;
        Open(new SceneObject("Social") { Components = { device.Manager } });
        return device;
    }

    /// <summary>
    /// Waits for the first load whatever its result, so a test begins with one entry in Loads,
    /// which is false while the cloud is empty.
    /// </summary>
    private Device StartSignedIn(string folder = "first", double delay = 0)
    {
        var device = Start(folder, delay);
        Until(() => device.Loads.Count > 0);
        return device;
    }

    /// <summary>
    /// Looks before it steps, so a condition that already holds costs no frame. The limit of 5000
    /// frames turns a request that doesn't end into a failed test instead of a hang.
    /// </summary>
    private static void Until(Func<bool> condition)
    {
        for (var i = 0; !condition(); i++)
        {
            Assert.True(i < 5000, "It never happened.");
            Frames(1);
        }
    }

    private static bool Save(Device device)
    {
        // Null means no answer yet, which keeps a save that failed apart from one still running.
        // It works whether the callback comes at once or frames later.
        bool? saved = null;
        device.Manager.SaveGame(success => saved = success);
        Until(() => saved.HasValue);
        return saved!.Value;
    }

    [Fact]
    public void Two_data_folders_save_into_one_cloud_in_turn()
    {
        var first = StartSignedIn("first");
        Logic.Step = 5;
        Logic.Coins = 100;
        Assert.True(Save(first));

        var second = StartSignedIn("second", delay: 0.5);
        Assert.Equal((true, 5, 100), (second.Manager.CloudLoadAppliedThisSession, Logic.Step, Logic.Coins));
        Logic.Step = 6;
        // The save of step 6 fails, so the cloud stays at 5 while 6 lies in the second device's
        // preferences. The first device then finds nothing newer than its own 5, and the second
        // keeps its 6 over the cloud's 5.
        second.Connect(offline: true);
        Assert.False(Save(second));

        // What never reached the cloud stays on its device.
        first = StartSignedIn("first");
        Assert.Equal((5, false), (Logic.Step, first.Manager.CloudLoadAppliedThisSession));
        second = StartSignedIn("second");
        Assert.Equal(6, Logic.Step);
        Assert.True(Save(second));
        StartSignedIn("first");
        Assert.Equal(6, Logic.Step);
        // Two devices have saved, yet one file is left: a save replaces the copy it follows
        // instead of lying beside it.
        Assert.Single(Directory.GetFiles(Cloud));
    }

    [Fact]
    public void A_save_during_the_first_load_waits_for_it()
    {
        var first = StartSignedIn("first");
        Logic.Step = 5;
        Save(first);

        // Start, not StartSignedIn, because the save must be asked for while the load still runs;
        // the delay keeps that gap open. The load then puts 5 over the 1 set meanwhile, and the
        // save goes out after it.
        var second = Start("second", delay: 0.3);
        Until(() => second.Manager.IsCloudLoadInProgress);
        Logic.Step = 1;
        Assert.True(Save(second));
        Assert.Equal([true], second.Loads);
        Assert.Equal((false, 5), (second.Manager.IsCloudLoadInProgress, Logic.Step));
    }

    [Theory]
    [InlineData(false, 500)]
    [InlineData(true, 1)]
    public void After_a_start_without_a_line_only_a_reset_writes_over_a_copy_that_is_ahead(bool resets, int stepInCloud)
    {
        var first = StartSignedIn("first");
        Logic.Step = 500;
        Save(first);

        // Without a line this device gets to step 1 unaware of the 500 in the cloud. A plain save
        // must still answer true and leave 500 there, while a reset puts 1 in its place.
        var second = Start("second", offline: true);
        Frames(5);
        Logic.Step = 1;
        second.Connect();
        second.Manager.Login();
        Until(() => second.Manager.IsSignedIn);
        bool? saved = null;
        if (resets) second.Manager.ResetCloudSave(success => saved = success);
        else second.Manager.SaveGame(success => saved = success);
        // An answer of false doesn't end the wait, so it fails the test at the frame limit.
        Until(() => saved is true);

        StartSignedIn("third");
        Assert.Equal(stepInCloud, Logic.Step);
    }

    [Fact]
    public void A_save_reads_first_what_another_device_has_left_since()
    {
        var device = StartSignedIn();
        Logic.Step = 5;
        Assert.True(Save(device));
        Assert.True(Save(device));
        // Two saves in a row add no load: the device's own copy is not news to it.
        Assert.Equal([false], device.Loads);

        Logic.Step = 9;
        // The bytes are built from what Logic holds at this moment, so step 9 is set just before
        // and taken back to 6 just after.
        var newer = CloudSaveSerializer.BuildSaveBytes(null, null, false);
        Logic.Step = 6;
        var isLeft = false;
        // Goes past the manager straight to the client, so the manager can't know of the new copy.
        // Its next save has to find 9 in the cloud and apply it over 6.
        device.Client.OpenSavedGame("mysavedata", (_, game) =>
            device.Client.CommitSavedGame(game!, "", TimeSpan.Zero, newer, (_, _) => isLeft = true));
        Until(() => isLeft);
        Assert.True(Save(device));
        Assert.Equal(9, Logic.Step);
        Assert.Equal([false, true], device.Loads);
    }

    [Fact]
    public void Damaged_settings_cut_the_line_and_the_shipped_ones_do_not()
    {
        var device = StartSignedIn();
        var file = Path.Combine(device.Folder, FolderCloudSettings.FileName);
        // A misspelt key counts as damage: the save fails and the warning names the key, rather
        // than a default folder being used in silence.
        File.WriteAllText(file, """{"foldr":"../cloud"}""");
        Assert.False(Save(device));
        Assert.Contains(Lines, line => line.Level == LogLevel.Warning && line.Message.Contains("foldr"));
        Assert.StartsWith(file, AssetFiles.FirstMistake);

        File.WriteAllText(file, AssetFiles.ReadText("settings/cloud_template.json"));
        Assert.True(Save(device));
        // The mistake is forgotten once the file reads well again.
        Assert.Null(AssetFiles.FirstMistake);
    }

    [Fact]
    public void Of_two_copies_in_conflict_the_longer_played_one_stays()
    {
        // Both devices have opened the same saved game before either of them writes.
        var device = StartSignedIn();
        // A second client on the same folder is enough for a conflict, since both hold the game as
        // it was before either commit.
        var (opened, other) = (new List<SavedGame>(), new FolderGameServices(device.Folder));
        foreach (var client in (FolderGameServices[])[device.Client, other])
            client.OpenSavedGame("mysavedata", (_, game) => opened.Add(game!));
        Until(() => opened.Count == 2);
        // The longer played copy gets the lower step and is written first, so neither a higher
        // step nor a later write can explain why 8 wins.
        Logic.Step = 8;
        device.Client.CommitSavedGame(opened[0], "long", TimeSpan.FromSeconds(9000),
            CloudSaveSerializer.BuildSaveBytes(null, null, false), (_, _) => { });
        Logic.Step = 9;
        other.CommitSavedGame(opened[1], "short", TimeSpan.FromSeconds(10),
            CloudSaveSerializer.BuildSaveBytes(null, null, false), (_, _) => { });
        Frames(2);
        var copies = Directory.GetFiles(Cloud);
        Assert.Equal(2, copies.Length);
        // This name lacks the id that the game's own copies carry, so clearing up after the
        // conflict must pass it by.
        var backup = Path.Combine(Cloud, "mysavedata.backup.save");
        File.Copy(copies[0], backup);

        StartSignedIn("third");
        Assert.Equal(8, Logic.Step);
        Assert.Single(Directory.GetFiles(Cloud).Except([backup]));
        Assert.True(File.Exists(backup), "The player's own copy is gone.");
    }

    [Fact]
    public void Every_request_ends_when_the_cloud_fails()
    {
        var device = StartSignedIn();
        device.Connect(offline: true);
        var saves = new List<bool>();
        device.Manager.SaveGame(saves.Add);
        device.Manager.LoadGame();
        device.Manager.SaveGame(saves.Add);
        Until(() => saves.Count == 2);
        Assert.Equal([false, false], saves);
        // Two loads: the one of the start and the one asked for here, which failed but was still
        // reported. The save after reconnecting shows that no request was left hanging.
        Assert.Equal((2, false), (device.Loads.Count, device.Manager.IsCloudLoadInProgress));
        device.Connect();
        Assert.True(Save(device));
    }

    [Theory]
    [InlineData("{\"data\":")]
    [InlineData("{\"data\":\"?!\",\"playedSeconds\":9}")]
    public void A_damaged_copy_in_the_cloud_changes_nothing(string copy)
    {
        Directory.CreateDirectory(Cloud);
        // One case is cut off in mid-JSON, the other parses but its data is unusable. The id in
        // the name makes the file count as a copy of the game.
        File.WriteAllText(Path.Combine(Cloud, $"mysavedata.{Guid.Empty:N}.save"), copy);
        var device = StartSignedIn();
        Assert.Equal([false], device.Loads);
        Assert.True(Save(device));
        // Start and save both look into the cloud, yet one warning comes, because the file is set
        // aside under a new name with its text unchanged.
        Assert.Single(Lines, line => line.Level == LogLevel.Warning);
        Assert.Equal(copy, File.ReadAllText(Path.Combine(Cloud, $"mysavedata.{Guid.Empty:N}.save.damaged")));
    }

    /// <summary>
    /// The absence has to be longer than 60 seconds: at 60 just the load of the start is counted,
    /// at 61 a second one follows.
    /// </summary>
    [Theory]
    [InlineData(60, 1)]
    [InlineData(61, 2)]
    public void A_long_absence_is_followed_by_a_load(int seconds, int loads)
    {
        var device = StartSignedIn();
        AppState.SetPaused(true);
        Wall.Advance(TimeSpan.FromSeconds(seconds));
        AppState.SetPaused(false);
        Frames(5);
        Assert.Equal(loads, device.Loads.Count);
    }

    [Fact]
    public void Reports_are_sent_once_and_not_while_the_game_is_paused()
    {
        var device = StartSignedIn();
        Clock.TimeScale = 0;
        device.Manager.ReportAchievement("killed100");
        device.Manager.ReportAchievement("killed100");
        device.Manager.ReportAchievement("unheard of");
        device.Manager.ReportScore(100, "kills");
        device.Manager.ReportScore(150, "kills");
        device.Manager.ReportScore(120, "kills");
        // Fifty frames of 0.1 make 5 seconds, the same as in the second half, so the time scale
        // alone decides whether anything is sent.
        Frames(50, 0.1);
        Assert.Empty(device.Client.ReadProgress().achievements);

        Clock.TimeScale = 1;
        Frames(50, 0.1);
        var progress = device.Client.ReadProgress();
        Assert.Equal(100, Assert.Single(progress.achievements).Value);
        // Of 100, 150 and 120 the highest is sent, not the last. The unknown achievement name
        // leaves no entry.
        Assert.Equal(150, Assert.Single(progress.scores).Value);
        Assert.Equal(1, Prefs.GetInt("social.achievement.reported." + progress.achievements.Keys.Single()));
    }

    [Fact]
    public void Every_name_that_the_game_reports_has_an_id_of_its_own()
    {
        var achievements = AssetFiles.Read<AchievementMap>("settings/achievements.json").achievements;
        string[] some = ["rebirth_5", "collector_hairs_all", "helmet1", "hairdress1", "killed5000", "boss1", "boss18"];
        Assert.Equal(44, achievements.Length);
        Assert.Subset(achievements.Select(a => a.name).ToHashSet(), some.ToHashSet());
        // Empty ids are dropped before counting, so a missing id fails this as surely as a doubled
        // one.
        Assert.Equal(achievements.Length, achievements.Select(a => a.id_android).Where(id => id.Length > 0).Distinct().Count());
    }

    [Fact]
    public void A_progress_that_is_no_number_is_told_once_and_a_strangers_file_is_left_as_it_is()
    {
        var device = StartSignedIn();
        var file = Path.Combine(Cloud, "progress.json");
        // 1e999 is too large for a double, so 'old' has no usable value. It is dropped with one
        // warning, though two reports follow, and 'kept' survives the rewrite.
        File.WriteAllText(file, """{"achievements":{"old":1e999,"kept":50},"scores":{}}""");
        device.Manager.ReportAchievement("killed100");
        device.Manager.ReportAchievement("killed500");
        // The text written above contains no "100", so finding it proves that a report has
        // arrived.
        Until(() => File.ReadAllText(file).Contains("100"));
        Assert.Contains("'old' has no percentage", Assert.Single(Lines, line => line.Level >= LogLevel.Warning).Message);
        Assert.Contains("kept", File.ReadAllText(file));

        // Valid JSON, but not of the shape of a progress file, so it is moved aside unchanged
        // before a new one is written.
        const string Theirs = """{"chapters":[1,2,3]}""";
        File.WriteAllText(file, Theirs);
        device.Manager.ReportAchievement("killed1000");
        Until(() => File.Exists(file + ".damaged"));
        Assert.Equal(Theirs, File.ReadAllText(file + ".damaged"));
    }
}
