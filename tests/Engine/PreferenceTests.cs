/*
 * Checks preference stores against real files: what was saved must outlast damage, locks, failed
 * writes and kills, and the frame loop must save at the right moments. Reopen builds a new store
 * on the same path, so what it returns comes from the disk and not from the memory of an earlier
 * store. Beside the main file stand names made from it: a save needs ".new", ".last" holds a good
 * copy, and ".damaged" keeps what could not be read. Part of the writing can outlast a call of
 * Save, so tests that tamper with the files call DurableFile.WaitForDisk first.
 */
using System.Diagnostics;

namespace Engine.Tests;

public class PreferenceTests : EngineTest
{
    /// <summary>
    /// xUnit creates the class anew for each test case, so each case has a directory to itself.
    /// </summary>
    private readonly string _path = Path.Combine(Directory.CreateTempSubdirectory("prefs").FullName, "player.prefs");

    private FilePreferenceStore Reopen() => new(_path);

    [Fact]
    public void Everything_saved_is_read_back_bit_for_bit()
    {
        var store = Reopen();
        store.SetInt("Coins", int.MinValue);
        store.SetFloat("share", 0.1f);
        store.SetFloat("odd", float.NaN);
        // Tabs and line breaks also separate the fields and lines of the file, so this key and
        // text come back whole only if they are escaped.
        store.SetString("new\tKey\n", "{\"a\":\"\\n\"}\r\n\t\\ é 漢 ");
        store.SetString("empty", "");
        store.Save();

        Assert.Equal(store.Entries, Reopen().Entries);
    }

    [Fact]
    public void What_is_deleted_stays_deleted_and_a_failed_save_is_made_up_for()
    {
        var store = Reopen();
        store.SetInt("a", 1);
        store.SetInt("b", 2);
        store.Save();
        store.Delete("a");
        store.Save();
        Assert.Equal(["b"], Reopen().Entries.Keys);

        store.DeleteAll();
        // A directory with this name makes the save fail. Save then logs an error instead of
        // throwing, and the older file stays as it was.
        var obstacle = Directory.CreateDirectory(_path + ".new");
        store.Save();
        Assert.Equal(LogLevel.Error, Assert.Single(Lines).Level);
        Assert.Equal(["b"], Reopen().Entries.Keys);
        obstacle.Delete();
        // Nothing has changed since the failed save, yet this one must write. The store may count
        // its entries as saved only after a success.
        store.Save();
        Assert.Empty(Reopen().Entries);
    }

    [Fact]
    public void An_entry_of_another_type_counts_as_missing()
    {
        var store = Reopen();
        store.SetInt("n", 3);
        Assert.Equal("no", store.GetString("n", "no"));
        Assert.Equal(1.5f, store.GetFloat("n", 1.5f));
        Assert.True(store.Has("n"));
        Assert.False(store.Has("N"));
    }

    /// <summary>
    /// Three kinds of damage: no text at all, the true text without its last nine characters, and
    /// well-formed lines whose 999 must not be believed.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("cut")]
    [InlineData("preferences 1\ni\tCoins\t999\nsum 0000000000000000\n")]
    public void A_damaged_file_gives_way_to_the_last_good_copy_and_is_kept(string damage)
    {
        var whole = SaveTwice();
        // The text is assigned back to the parameter so that the later check compares with what
        // was really written.
        File.WriteAllText(_path, damage = damage == "cut" ? whole[..^9] : damage);

        // 2 is the newest value, so the copy has to hold the latest save and not the one before
        // it.
        Assert.Equal(2, Reopen().GetInt("Coins"));
        Assert.Single(Lines, l => l.Level == LogLevel.Warning);
        Assert.Equal(damage, File.ReadAllText(_path + ".damaged"));
        // The second opening finds the same value and logs nothing more, but the entry that names
        // the kept file is still there.
        var again = Reopen();
        Assert.Equal((2, _path + ".damaged"), (again.GetInt("Coins"), again.GetString(FilePreferenceStore.ReplacedKey)));
        Assert.Single(Lines);
    }

    [Fact]
    public void Whatever_is_damaged_however_often_is_kept_under_a_name_of_its_own()
    {
        SaveTwice();
        foreach (var damage in new[] { "first", "second" })
        {
            // A write that is still under way could otherwise land on top of the damage.
            DurableFile.WaitForDisk();
            File.WriteAllText(_path, damage);
            File.WriteAllText(_path + ".last", $"{damage} copy");
            // With the file and its copy both unreadable, the note about the loss is the only
            // entry.
            Assert.Equal(FilePreferenceStore.LostKey, Assert.Single(Reopen().Entries).Key);
        }
        Assert.Equal(["first", "first copy", "second", "second copy"],
            Directory.GetFiles(Path.GetDirectoryName(_path)!, "*.damaged*").Select(File.ReadAllText).Order());
    }

    /// <summary>A name that leaves no room for a longer one stands for a disk without room for a second file.</summary>
    [Fact]
    public void A_damaged_file_that_can_not_be_copied_is_kept_itself()
    {
        // File names usually end at 255 characters. With ".damaged" this one has 253 and fits; a
        // suffix of more than ten characters does not.
        var path = Path.Combine(Path.GetDirectoryName(_path)!, new string('p', 245));
        File.WriteAllText(path, "damage");
        Assert.Equal(path + ".damaged", new FilePreferenceStore(path).GetString(FilePreferenceStore.LostKey));
        Assert.Equal("damage", File.ReadAllText(path + ".damaged"));
        Assert.Equal(path + ".damaged", new FilePreferenceStore(path).GetString(FilePreferenceStore.LostKey));
    }

    [Fact]
    public void A_file_that_can_not_be_written_leaves_nothing_behind()
    {
        // A directory in the place of the file makes the write fail. It must then be the only
        // entry left, without a ".new" beside it.
        Directory.CreateDirectory(_path);
        Assert.ThrowsAny<Exception>(() => DurableFile.Write(_path, "text"));
        Assert.Equal([_path], Directory.GetFileSystemEntries(Path.GetDirectoryName(_path)!));
    }

    /// <summary>
    /// In each case the held file is the only good one: the other is deleted or damaged. Starting
    /// empty or from the damaged file would lose the value.
    /// </summary>
    [Theory]
    [InlineData("", ".last", null)]
    [InlineData(".last", "", null)]
    [InlineData(".last", "", "damaged")]
    public void A_file_that_another_program_holds_is_not_taken_for_a_damaged_one(string held, string other, string? text)
    {
        SaveTwice();
        if (text is null) File.Delete(_path + other);
        else File.WriteAllText(_path + other, text);
        var files = Files();
        using (Hold(_path + held)) Assert.Contains($"'{_path + held}'", Assert.Throws<HostException>(Reopen).Message);
        // The refused opening may not move, add or remove a file, so that the next one succeeds
        // once the hold is over.
        Assert.Equal(files, Files());
        Assert.Equal(2, Reopen().GetInt("Coins"));

        string[] Files() => [.. Directory.GetFiles(Path.GetDirectoryName(_path)!).Order()];
    }

    [Fact]
    public async Task A_file_that_is_held_for_a_moment_is_waited_for()
    {
        SaveTwice();
        var holder = Hold(_path);
        // Opens on another thread while the file is held, so the constructor has to keep trying
        // until the holder lets go after half a second.
        var reopening = Task.Run(Reopen);
        await Task.Delay(500);
        await holder.DisposeAsync();
        Assert.Equal(2, (await reopening).GetInt("Coins"));
        Assert.None(Lines);
    }

    /// <summary>Lets nobody else open a file.</summary>
    private static FileStream Hold(string path) => new(path, FileMode.Open, FileAccess.Read, FileShare.None);

    /// <summary>
    /// Leaves Coins at 2 and returns the text of the main file. The wait at the end ensures that
    /// the copy is written, too, before a test deletes or damages anything.
    /// </summary>
    private string SaveTwice()
    {
        var store = Reopen();
        store.SetInt("Coins", 1);
        store.Save();
        store.SetInt("Coins", 2);
        store.Save();
        DurableFile.WaitForDisk();
        return File.ReadAllText(_path);
    }

    [Fact]
    public void A_kill_at_any_moment_leaves_the_old_state_or_the_new_one()
    {
        for (var round = 0; round < 10; round++)
        {
            // The rounds share one file, and the writer goes on from the number it finds there.
            // The kills come 3, 10 and so on up to 66 milliseconds after the first finished save.
            var saved = SaveUntilKilled(milliseconds: 3 + 7 * round);
            var store = Reopen();
            var n = store.GetInt("n");
            // The writer prints a number only after saving it, so a kill between the two leaves
            // the file one ahead of the output.
            Assert.InRange(n, saved, saved + 1);
            // The three entries are set one after another; the same number behind all of them
            // shows that no mixture of two states was saved.
            Assert.Equal((n, PreferenceWriter.TextOf(n)), (store.GetInt("last"), store.GetString("text")));
        }
        Assert.None(Lines);
    }

    /// <summary>The newest state that the killed program had saved to its end.</summary>
    private int SaveUntilKilled(int milliseconds)
    {
        using var writer = Process.Start(new ProcessStartInfo("dotnet", ["exec", typeof(PreferenceWriter).Assembly.Location, _path])
        {
            RedirectStandardOutput = true,
        })!;
        // Waits for the first finished save, so the file has to exist from here on. The loop
        // counts a missing file as length 0.
        var saved = int.Parse(writer.StandardOutput.ReadLine()!);
        // A kill seldom hits the very moment of the writing. So the file is watched, too: what is seen is what a kill would leave.
        var shortest = long.MaxValue;
        for (var watch = Stopwatch.StartNew(); watch.ElapsedMilliseconds < milliseconds;)
            shortest = Math.Min(shortest, new FileInfo(_path) is { Exists: true } file ? file.Length : 0);
        writer.Kill();
        // TextOf(0) has 400,000 characters, the least of all texts, and a whole file holds more
        // than its text.
        Assert.True(shortest > PreferenceWriter.TextOf(0).Length, $"For a moment the file had only {shortest} bytes.");
        // What was printed before the kill can still be read; the last number wins.
        foreach (var line in writer.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries)) saved = int.Parse(line);
        writer.WaitForExit();
        return saved;
    }

    [Fact]
    public void What_nobody_saves_is_on_the_disk_within_five_seconds_also_while_the_game_stands_still()
    {
        Prefs.Store = Reopen();
        // Game time stands still, so the interval of the automatic save can't depend on it.
        Clock.TimeScale = 0;
        for (var coins = 1; coins <= 3; coins++)
        {
            Prefs.SetInt("Coins", coins);
            Frames(250);
            Assert.Equal(coins, Reopen().GetInt("Coins"));
        }
    }

    [Fact]
    public void A_frame_is_saved_whole_before_its_picture_is_shown_and_only_a_server_that_waits_gets_it_sooner()
    {
        Prefs.Store = Reopen();
        GameLoop.RunOnFrame(() =>
        {
            Prefs.SetInt("price", 300);
            Prefs.Save();
            // Still reads 0: Save within a frame only asks for the write. By the time of drawing,
            // the goods that were set after the call are on the disk as well.
            Seen.Add($"{Reopen().GetInt("price")}");
            Prefs.SetInt("goods", 1);
        });
        GameLoop.Step(0.02, draw: () => Seen.Add($"{Reopen().GetInt("price")} {Reopen().GetInt("goods")}"));
        GameLoop.RunOnFrame(() =>
        {
            Prefs.SetInt("order", 7);
            // SaveNow writes before it returns, so the same frame already reads 7.
            Prefs.SaveNow();
            Seen.Add($"{Reopen().GetInt("order")}");
        });
        Frames(1);
        Assert.Equal(["0", "300 1", "7"], Seen);
    }

    [Fact]
    public void An_unchanged_store_spares_the_disk()
    {
        var store = Reopen();
        store.SetInt("Coins", 1);
        store.Save();
        DurableFile.WaitForDisk();
        // With the file gone, any further write would show by bringing it back. Setting the same
        // value again must not count as a change.
        File.Delete(_path);
        store.SetInt("Coins", 1);
        store.Save();
        Prefs.Store = store;
        Frames(600);
        Assert.False(File.Exists(_path));
        Assert.Equal(2, store.Saves);
    }
}
