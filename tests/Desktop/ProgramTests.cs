/*
 * Starts the program in a process of its own, with a data folder prepared for the case, and judges
 * it by its exit code, by what it says and by the files that it leaves. StartProgram runs the game
 * and StartAndWaitForASave also waits for its first save, while Stage runs the staging tool
 * without a display. All of them come to End, which collects the errors and the exit code. Windows
 * open on the virtual display that the class shares, unless a case names another.
 */
using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Dunmere.Desktop.Tests;

/// <summary>
/// The program from outside, as a player starts it: the published one where PUBLISHED names its folder, else the built one.
/// </summary>
public sealed class ProgramTests : EngineTest, IClassFixture<VirtualDisplay>
{
    /// <summary>
    /// An empty PUBLISHED counts as none. Both ways lead to a dll, so it is started through dotnet.
    /// </summary>
    private static string Program => Environment.GetEnvironmentVariable("PUBLISHED") is { Length: > 0 } folder
        ? Path.Combine(folder, "Dunmere.Desktop.dll")
        : typeof(DataFolder).Assembly.Location;

    [Fact]
    public void The_program_is_played_into_a_battle_with_the_mouse_and_misses_no_file()
    {
        // The save is made here, through the same kind of store and in the same file that the
        // program reads.
        Prefs.Store = new FilePreferenceStore(Path.Combine(Platform.DataFolder, "preferences"));
        MenuManager.GiveFirstValues();
        Logic.FirstTime = true;
        Prefs.Save();
        // The program reads the save when it starts, so it must be on the disk before that.
        DurableFile.WaitForDisk();

        using var program = StartProgram(Platform.DataFolder);
        // A program that has ended stops the wait too; its exit code and text then tell below what
        // went wrong.
        Eventually(() => program.HasExited || HasLogged("progression_step"), ClickOnPlay);
        Eventually(() => program.HasExited || File.ReadLines(Path.Combine(Platform.DataFolder, "preferences")).Any(CountsAKill));
        // A plain kill asks the program to end, so the code 0 below shows that it did so in good
        // order.
        Process.Start("sh", ["-c", $"kill {program.Id}"]).WaitForExit();
        var (code, text) = End(program);
        Assert.Equal(0, code);
        Assert.DoesNotContain("error", text);

        // An entry is its kind, name and value with tabs between: a value of 3 counts, and 0
        // doesn't.
        static bool CountsAKill(string entry) => Regex.IsMatch(entry, "^i\tKilled\t[1-9]");
        static bool HasLogged(string name) =>
            Directory.GetFiles(Platform.DataFolder, "*.log").Any(log => File.ReadAllText(log).Contains(name));
        // The point is counted from the corner of the window, so it has to follow when the button
        // or the window's size changes.
        static void ClickOnPlay() =>
            Process.Start("xdotool", "search --name Dunmere mousemove --window %1 1060 660 sleep 0.2 click 1 sleep 0.3").WaitForExit();
    }

    [Fact]
    public void The_program_says_that_its_assets_are_missing()
    {
        var copy = Directory.CreateDirectory(Path.Combine(Platform.DataFolder, "game")).FullName;
        // GetFiles takes only what lies directly in the folder, so the folder 'assets' stays
        // behind while the program itself is complete.
        foreach (var file in Directory.GetFiles(Path.GetDirectoryName(Program)!))
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        var start = new ProcessStartInfo("dotnet", [Path.Combine(copy, Path.GetFileName(Program)), DataFolder.Option, Platform.DataFolder]);
        start.RedirectStandardError = true;
        using var program = Process.Start(start)!;
        Assert.Equal((1, $"The game's files are missing: there is no folder 'assets' in '{copy}/'."), End(program));
    }

    /// <summary>
    /// Sound is broken in every case, and the second and third break OpenGL in two ways besides. A
    /// pattern that begins with (?! says what may not appear.
    /// </summary>
    [Theory]
    [InlineData("ALSA_CONFIG_PATH", "/dev/null", @"^(?!.*(ALSA|error))")]
    [InlineData("MESA_GL_VERSION_OVERRIDE", "2.1", "warning: There is no OpenGL 3.3")]
    [InlineData("LIBGL_DRIVERS_PATH", "/dev/null", @"^(?!.*X Error)")]
    public void The_program_runs_without_sound_or_OpenGL_and_saves_when_it_is_ended(string variable, string spoilt, string said)
    {
        var preferences = Path.Combine(Platform.DataFolder, "preferences");
        // The case's own variable comes last, since a later value replaces an earlier one of the
        // same name.
        using var program = StartProgram(Platform.DataFolder, ("SDL_AUDIO_DRIVER", "alsa"),
            ("ALSA_CONFIG_PATH", "/dev/null"), (variable, spoilt));
        Eventually(() => File.Exists(preferences) || program.HasExited);
        Process.Start("sh", ["-c", $"kill {program.Id}"]).WaitForExit();
        var (code, text) = End(program);
        Assert.Equal(0, code);
        // With Singleline the dot crosses line ends, so a forbidden word is found in any line and
        // not only in the first.
        Assert.Matches(new Regex(said, RegexOptions.Singleline), text);
        // The save is read back as the game would read it: a file that is there but holds nothing
        // isn't enough.
        Assert.NotEmpty(new FilePreferenceStore(preferences).Entries);
    }

    [Fact]
    public void A_folder_serves_one_game_at_a_time_and_a_killed_one_leaves_no_lock()
    {
        using var first = StartAndWaitForASave();
        // As for another user.
        Process.Start("chmod", ["400", Path.Combine(Platform.DataFolder, "lock")]).WaitForExit();
        using var second = StartProgram(Platform.DataFolder);
        Assert.Equal((1, $"The game is running already with the folder '{Platform.DataFolder}'."), End(second));
        // Unlike a plain kill, this leaves the program no chance to tidy up, so its lock file
        // stays behind.
        first.Kill();
        first.WaitForExit();
        // The file can only be read since the chmod above, so it has to go before this process can
        // open the folder. Open throws if it is refused.
        File.Delete(Path.Combine(Platform.DataFolder, "lock"));
        DataFolder.Open([DataFolder.Option, Platform.DataFolder]).Dispose();
    }

    [Theory]
    [InlineData("preferences.new")]
    [InlineData("sounds/flute")]
    public void A_folder_with_a_link_is_refused_and_one_that_is_a_link_itself_works(string name)
    {
        // The victim lies outside the data folder, and its text is compared at the end: a write
        // through any of the links would show there.
        var victim = Path.Combine(Directory.CreateTempSubdirectory().FullName, "victim");
        File.WriteAllText(victim, "mine");
        var link = Path.Combine(Platform.DataFolder, name);
        // Makes 'sounds' for the second case; for the first, the data folder itself.
        Directory.CreateDirectory(Path.GetDirectoryName(link)!);
        File.CreateSymbolicLink(link, victim);
        var refusal = Assert.Throws<HostException>(() => DataFolder.Open([DataFolder.Option, Platform.DataFolder]));
        Assert.StartsWith($"'{link}' is a link", refusal.Message);
        // This removes the link and not the file that it leads to.
        File.Delete(link);

        // Its files can be written to, and nobody sees whether one is a link.
        var closed = Directory.CreateDirectory(Path.Combine(Platform.DataFolder, "closed"));
        // 300 allows writing and entering but no listing, so the folder can't be searched for
        // links. It is refused with the same words as a link.
        Process.Start("chmod", ["300", closed.FullName]).WaitForExit();
        refusal = Assert.Throws<HostException>(() => DataFolder.Open([DataFolder.Option, Platform.DataFolder]));
        Assert.StartsWith($"'{closed.FullName}' is a link", refusal.Message);
        closed.Delete();

        // Only links inside the folder are refused. A player may keep the whole folder elsewhere
        // and link to it.
        var linked = Path.Combine(Path.GetDirectoryName(victim)!, "data");
        File.CreateSymbolicLink(linked, Platform.DataFolder);
        DataFolder.Open([DataFolder.Option, linked]).Dispose();
        Assert.Equal("mine", File.ReadAllText(victim));
    }

    [Theory]
    [InlineData("terminal")]
    [InlineData("display")]
    public void The_program_saves_when_it_loses_its(string lost)
    {
        // A display of its own, because one case takes it away and the other tests still need the
        // shared one.
        var display = new VirtualDisplay(isDefault: false);
        using var program = StartAndWaitForASave(("DISPLAY", display.Name));
        var preferences = Path.Combine(Platform.DataFolder, "preferences");
        // The seconds played count on, so there is something new to be saved a little later.
        var saved = File.ReadAllText(preferences);
        // The first save may come before any time is counted, so this waits for a later one that
        // has the seconds in it.
        Eventually(() => saved != File.ReadAllText(preferences) && File.ReadAllText(preferences).Contains("TimeSeconds"));
        // Time for some seconds that aren't saved yet. The file is read again afterwards, as the
        // game may have saved meanwhile, and only what changes from then on counts.
        Thread.Sleep(1500);
        saved = File.ReadAllText(preferences);
        if (lost == "display") display.Dispose();
        else Process.Start("sh", ["-c", $"kill -HUP {program.Id}"]).WaitForExit();
        var (code, _) = End(program);
        // In the other case the display has to last until the program has ended, or two things
        // would be lost at once.
        if (lost != "display") display.Dispose();
        // A closed terminal is an ordinary end, a lost display a failure. The save has to be
        // renewed in both.
        Assert.Equal(lost == "display" ? 1 : 0, code);
        Assert.NotEqual(saved, File.ReadAllText(preferences));
    }

    [Fact]
    public void The_program_says_in_a_sentence_that_it_can_not_save()
    {
        // /dev/null is no folder, so nothing can be made below it, whatever rights the user of the
        // test has.
        using var program = StartProgram("/dev/null/data");
        Assert.Equal((1,
            "The game can't save in '/dev/null/data'. Please make this folder writable, or choose another one: --data <folder>."),
            End(program));
    }

    /// <summary>A folder in its place is refused to everybody, as another user's file is to a player.</summary>
    [Theory]
    [InlineData("lock", "The game can't write to '{0}'.")]
    [InlineData("preferences", "The game can't use its save '{0}'")]
    public void The_program_names_the_file_that_it_is_refused(string name, string sentence)
    {
        var file = Directory.CreateDirectory(Path.Combine(Platform.DataFolder, name)).FullName;
        using var program = StartProgram(Platform.DataFolder);
        var (code, text) = End(program);
        Assert.Equal(1, code);
        // Only the beginning is compared: the sentence about the save goes on after the file's
        // name.
        Assert.StartsWith(string.Format(sentence, file), text);
    }

    [Fact]
    public void The_program_starts_without_a_profile_that_it_is_refused()
    {
        // A folder can be neither read nor written as a file. Unlike the lock or the save, the
        // profile is something the game can do without.
        Directory.CreateDirectory(Path.Combine(Platform.DataFolder, "start.profile"));
        using var program = StartAndWaitForASave();
        Process.Start("sh", ["-c", $"kill {program.Id}"]).WaitForExit();
        Assert.Equal(0, End(program).Code);
    }

    /// <summary>
    /// Both variables are taken away first and at most one is set again, so the desktop on which
    /// the tests run has no say. setsid cuts the program off from the terminal, and --wait hands
    /// its exit code on. The empty argument after the script is the shell's $0, so "$@" begins with
    /// dotnet.
    /// </summary>
    [Theory]
    [InlineData("XDG_CURRENT_DESKTOP=GNOME", true)]
    [InlineData("DESKTOP_SESSION=plasma", true)]
    [InlineData("", false)]
    public void Without_a_terminal_a_complaint_comes_in_a_box_where_a_desktop_has_somebody_to_read_it(string session, bool isBoxExpected)
    {
        // As from a file manager, where nobody reads the log of the desktop, or from a script.
        using var program = Process.Start("sh",
        [
            "-c", $"exec env -u XDG_CURRENT_DESKTOP -u DESKTOP_SESSION {session} setsid --wait \"$@\" 2>/dev/null", "",
            "dotnet", Program, DataFolder.Option, "/dev/null/data",
        ]);
        // The root window and the box are the only ones without a class.
        const string Press = "xdotool search --class '^$' getwindowname %2 key --window %2 Return 2>/dev/null | grep -q Dunmere";
        // Press finds the box by its title and answers it with Return. Once it has succeeded,
        // later tries that find nothing don't undo that.
        var isBoxFound = false;
        // The box has to be answered while the wait goes on, as the program doesn't end before it
        // is closed.
        Eventually(() => program.HasExited, () => isBoxFound |= Succeeds(Press));
        Assert.Equal((1, isBoxExpected), (program.ExitCode, isBoxFound));
    }

    [Fact]
    public void The_program_says_that_it_has_no_display_instead_of_running_unseen()
    {
        // Both are spoilt, or a Wayland session of the machine could still give the program a
        // window.
        using var program = StartProgram(Platform.DataFolder, ("DISPLAY", ":9999"), ("WAYLAND_DISPLAY", "none"));
        var (code, text) = End(program);
        Assert.Equal(1, code);
        Assert.Contains("No window can be opened", text);
    }

    [Fact]
    public void The_production_is_captured_without_a_display_and_leaves_the_folder_of_a_running_game_alone()
    {
        var (data, film) = (Path.Combine(Platform.DataFolder, "player"), Path.Combine(Platform.DataFolder, "film"));
        // Held open for the whole test, as a running game holds it. The tool gets this folder too
        // and may neither fail because of the lock nor write there.
        using var taken = DataFolder.Open([DataFolder.Option, data]);

        Directory.CreateDirectory(film);
        // Two of these look like the tool's own output from an earlier run, evidence.txt and the
        // numbered frame. The other two only resemble it and have to survive.
        foreach (var name in new[] { "evidence.docx", "evidence.txt", "frame-00099.jpg", "frame-final.jpg" })
            File.WriteAllText(Path.Combine(film, name), "");

        var (code, text) = Stage(data, "--stage", "comeback", "--format", "portrait", "--capture", film, "--every", "300");

        Assert.Matches(@"^Stage 1 of 5: RaidStage\n(.*\n)*Passed: 5 stages in \d\d\.\d seconds\.$", text);
        Assert.Equal(0, code);
        // The lock belongs to this test; anything else would come from the tool.
        Assert.Equal(["lock"], Directory.GetFileSystemEntries(data).Select(Path.GetFileName));
        Assert.Contains("\"success\": true", File.ReadAllText(Path.Combine(film, "evidence.json")));
        var timeline = File.ReadAllText(Path.Combine(film, "timeline.json"));
        Assert.Contains("\"label\": \"Payback\"", timeline);
        Assert.Contains("\"startSeconds\": 0,", timeline);
        // New pictures begin with "frame-0000" and are left out of the list. The old
        // frame-00099.jpg doesn't, so it would show up if it hadn't been cleared away.
        Assert.Equal(["evidence.docx", "evidence.json", "frame-final.jpg", "timeline.json"],
            Directory.GetFiles(film).Select(file => Path.GetFileName(file)).Where(name => !name.StartsWith("frame-0000")).Order());
        using var picture = SkiaSharp.SKBitmap.Decode(Path.Combine(film, "frame-00003.jpg"));
        Assert.Equal((1080, 1920), (picture.Width, picture.Height));
        // A blank picture would have the right size too, so the colours are counted.
        Assert.True(picture.Pixels.Distinct().Count() > 1000, "The picture is blank.");
    }

    [Fact]
    public void A_recording_is_saved_and_passes_in_another_format_until_it_is_spoilt()
    {
        var (data, take) = (Path.Combine(Platform.DataFolder, "player"), Path.Combine(Platform.DataFolder, "take.json"));
        // With 9999 frames from one picture to the next, hardly any time goes into pictures.
        string[] run = ["--stage", "comeback", "--recording", take, "--capture", Platform.DataFolder, "--every", "9999"];
        // The recording is made without naming a format and played back as a square, so it must
        // not depend on the shape of the picture.
        string[] playback = [.. run, "--mode", "playback", "--format", "square"];

        Assert.Equal(0, Stage(data, [.. run, "--mode", "record"]).Code);
        Assert.Equal(0, Stage(data, playback).Code);
        // The file stays readable but names another action, so the playback itself has to notice
        // that something is missing.
        File.WriteAllText(take, File.ReadAllText(take).Replace("anvil.spoil", "anvil.gone"));
        var (code, text) = Stage(data, playback);

        Assert.Equal(1, code);
        Assert.Contains("Failed: Actions=", text);
        // Only the number behind the name is replaced: "timeSeconds": 1.25 becomes "timeSeconds":
        // -1. This is refused when the file is read, with the name of the field.
        File.WriteAllText(take, Regex.Replace(File.ReadAllText(take), @"(?<=""timeSeconds"": )[\d.]+", "-1"));
        Assert.Contains("timeSeconds: It takes seconds, 0 or more.", Stage(data, playback).Text);
        // None of the four runs has so much as created the player's folder.
        Assert.False(Directory.Exists(data));
    }

    [Fact]
    public void A_film_in_its_window_ends_in_good_order_when_it_is_ended_from_outside()
    {
        // env gives HUP its usual effect again, in case the tests themselves run where it is
        // ignored.
        var start = new ProcessStartInfo("env", ["--default-signal=HUP", "dotnet", Program, "--stage", "skills", "--mode", "manual"])
        {
            RedirectStandardError = true, RedirectStandardOutput = true, WorkingDirectory = Path.GetTempPath(),
        };
        using var program = Process.Start(start)!;
        // The signal is sent only when there is a window, so that it meets a film that is running.
        Eventually(() => program.HasExited || HasWindow());
        Process.Start("sh", ["-c", $"kill -HUP {program.Id}"]).WaitForExit();

        Assert.Equal(0, End(program).Code);
        // The output is one short line, so it can wait in the pipe until the program has ended.
        Assert.Equal("Stopped before the end.", program.StandardOutput.ReadToEnd().Trim());

        bool HasWindow() => Succeeds($"xdotool search --pid {program.Id} >/dev/null");
    }

    /// <summary>
    /// The whole text is compared, so nothing may be said beside the sentence, such as a stack
    /// trace. An option in the place of a value counts as a missing value: --capture doesn't take
    /// --every for its folder. The options are split at spaces, so no value here can contain one.
    /// </summary>
    [Theory]
    [InlineData("--stage trailer", "There is no stage 'trailer': choose comeback or skills.")]
    [InlineData("--stage comeback --formt square",
        "There is no option '--formt': choose --data, --stage, --format, --mode, --recording, --capture or --every.")]
    [InlineData("--stage comeback -format square",
        "There is no option '-format': choose --data, --stage, --format, --mode, --recording, --capture or --every.")]
    [InlineData("--dta elsewhere",
        "There is no option '--dta': choose --data, --stage, --format, --mode, --recording, --capture or --every.")]
    [InlineData("--stage skills --format wide", "There is no format 'wide': choose portrait, landscape or square.")]
    [InlineData("--format square", "The option --stage is missing: choose comeback or skills.")]
    [InlineData("--stage skills --mode manual --capture film", "'skills' has no plan, so only its playback can be captured.")]
    [InlineData("--stage skills --recording /none/take.json", "/none/take.json: There is no such file.")]
    [InlineData("--stage comeback --capture --every 9999", "The option --capture needs a value.")]
    [InlineData("--stage skills --mode record --recording /dev/null/take.json",
        "A recording can't be saved as '/dev/null/take.json': choose another file with --recording <file>.")]
    public void The_staging_tool_says_in_a_sentence_what_it_can_not_do(string options, string sentence) =>
        Assert.Equal((1, sentence), Stage(Platform.DataFolder, options.Split(' ')));

    /// <summary>
    /// For commands that answer with their exit code, as grep and xdotool do: 0 is yes, anything
    /// else no.
    /// </summary>
    private static bool Succeeds(string command)
    {
        using var shell = Process.Start("sh", ["-c", command]);
        shell.WaitForExit();
        return shell.ExitCode == 0;
    }

    /// <summary>Runs the staging tool where there is no display. The text is all that it says.</summary>
    private static (int Code, string Text) Stage(string data, params string[] options)
    {
        using var program = Process.Start(new ProcessStartInfo("dotnet", [Program, .. options])
        {
            RedirectStandardError = true, RedirectStandardOutput = true, WorkingDirectory = Path.GetTempPath(),
            Environment = { [DataFolder.Variable] = data, ["DISPLAY"] = ":9999" },
        })!;
        // Output and errors are read at the same time. If one waited for the other, a full pipe
        // could stop the program and the test with it.
        var said = program.StandardOutput.ReadToEndAsync();
        var (code, errors) = End(program);
        // Errors come first, whatever the order in which they were written.
        return (code, (errors + said.Result).Trim());
    }

    /// <summary>
    /// This also returns when the program has ended without a save, so the caller has to check what
    /// came of it. The process is the caller's to dispose.
    /// </summary>
    private static Process StartAndWaitForASave(params (string Name, string Value)[] variables)
    {
        var program = StartProgram(Platform.DataFolder, variables);
        Eventually(() => File.Exists(Path.Combine(Platform.DataFolder, "preferences")) || program.HasExited);
        return program;
    }

    /// <summary>
    /// env becomes the program that it starts and keeps its process number, so a signal sent to the
    /// returned process reaches the game itself. Only the errors are redirected, for End to read.
    /// </summary>
    private static Process StartProgram(string data, params (string Name, string Value)[] variables)
    {
        // Tests that run under nohup would hand that on.
        var start = new ProcessStartInfo("env",
            ["--default-signal=HUP", "dotnet", Program, DataFolder.Option, data])
        {
            RedirectStandardError = true,
            WorkingDirectory = Path.GetTempPath(),
        };
        foreach (var (name, value) in variables) start.Environment[name] = value;
        return Process.Start(start)!;
    }

    /// <summary>
    /// Waits for the end and returns the exit code with the trimmed errors, which must have been
    /// redirected. A program that outlasts Patience is killed, and its code is then not 0 or 1, so
    /// the comparisons fail instead of hanging.
    /// </summary>
    private static (int Code, string Text) End(Process program)
    {
        // Reading begins before the wait, or a program with much to say would block on a full pipe
        // and never end.
        var text = program.StandardError.ReadToEndAsync();
        if (!program.WaitForExit(Patience)) program.Kill();
        // Kill doesn't wait, and the exit code can't be read before the process is gone.
        program.WaitForExit();
        return (program.ExitCode, text.Result.Trim());
    }
}
