using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Dunmere.Desktop.Tests;

/// <summary>
/// The program from outside, as a player starts it: the published one where PUBLISHED names its folder, else the built one.
/// </summary>
public sealed class ProgramTests : EngineTest, IClassFixture<VirtualDisplay>
{
    private static string Program => Environment.GetEnvironmentVariable("PUBLISHED") is { Length: > 0 } folder
        ? Path.Combine(folder, "Dunmere.Desktop.dll")
        : typeof(DataFolder).Assembly.Location;

    [Fact]
    public void The_program_is_played_into_a_battle_with_the_mouse_and_misses_no_file()
    {
        Prefs.Store = new FilePreferenceStore(Path.Combine(Platform.DataFolder, "preferences"));
        MenuManager.GiveFirstValues();
        Logic.FirstTime = true;
        Prefs.Save();
        DurableFile.WaitForDisk();

        using var program = StartProgram(Platform.DataFolder);
        Eventually(() => program.HasExited || HasLogged("progression_step"), ClickOnPlay);
        Eventually(() => program.HasExited || File.ReadLines(Path.Combine(Platform.DataFolder, "preferences")).Any(CountsAKill));
        Process.Start("sh", ["-c", $"kill {program.Id}"]).WaitForExit();
        var (code, text) = End(program);
        Assert.Equal(0, code);
        Assert.DoesNotContain("error", text);

        static bool CountsAKill(string entry) => Regex.IsMatch(entry, "^i\tKilled\t[1-9]");
        static bool HasLogged(string name) =>
            Directory.GetFiles(Platform.DataFolder, "*.log").Any(log => File.ReadAllText(log).Contains(name));
        static void ClickOnPlay() =>
            Process.Start("xdotool", "search --name Dunmere mousemove --window %1 1060 660 sleep 0.2 click 1 sleep 0.3").WaitForExit();
    }

    [Fact]
    public void The_program_says_that_its_assets_are_missing()
    {
        var copy = Directory.CreateDirectory(Path.Combine(Platform.DataFolder, "game")).FullName;
        foreach (var file in Directory.GetFiles(Path.GetDirectoryName(Program)!))
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        var start = new ProcessStartInfo("dotnet", [Path.Combine(copy, Path.GetFileName(Program)), DataFolder.Option, Platform.DataFolder]);
        start.RedirectStandardError = true;
        using var program = Process.Start(start)!;
        Assert.Equal((1, $"The game's files are missing: there is no folder 'assets' in '{copy}/'."), End(program));
    }

    [Theory]
    [InlineData("ALSA_CONFIG_PATH", "/dev/null", @"^(?!.*(ALSA|error))")]
    [InlineData("MESA_GL_VERSION_OVERRIDE", "2.1", "warning: There is no OpenGL 3.3")]
    [InlineData("LIBGL_DRIVERS_PATH", "/dev/null", @"^(?!.*X Error)")]
    public void The_program_runs_without_sound_or_OpenGL_and_saves_when_it_is_ended(string variable, string spoilt, string said)
    {
        var preferences = Path.Combine(Platform.DataFolder, "preferences");
        using var program = StartProgram(Platform.DataFolder, ("SDL_AUDIO_DRIVER", "alsa"),
            ("ALSA_CONFIG_PATH", "/dev/null"), (variable, spoilt));
        Eventually(() => File.Exists(preferences) || program.HasExited);
        Process.Start("sh", ["-c", $"kill {program.Id}"]).WaitForExit();
        var (code, text) = End(program);
        Assert.Equal(0, code);
        Assert.Matches(new Regex(said, RegexOptions.Singleline), text);
        Assert.NotEmpty(new FilePreferenceStore(preferences).Entries);
    }

    [Fact]
    public void A_folder_serves_one_game_at_a_time_and_a_killed_one_leaves_no_lock()
    {
        using var first = StartAndWaitForASave();
        using var second = StartProgram(Platform.DataFolder);
        Assert.Equal((1, $"The game is running already with the folder '{Platform.DataFolder}'."), End(second));
        first.Kill();
        first.WaitForExit();
        DataFolder.Open([DataFolder.Option, Platform.DataFolder]).Dispose();
    }

    [Theory]
    [InlineData("terminal")]
    [InlineData("display")]
    public void The_program_saves_when_it_loses_its(string lost)
    {
        var display = new VirtualDisplay(isDefault: false);
        using var program = StartAndWaitForASave(("DISPLAY", display.Name));
        var preferences = Path.Combine(Platform.DataFolder, "preferences");
        // The seconds played count on, so there is something new to be saved a little later.
        var saved = File.ReadAllText(preferences);
        Eventually(() => saved != File.ReadAllText(preferences) && File.ReadAllText(preferences).Contains("TimeSeconds"));
        Thread.Sleep(1500);
        saved = File.ReadAllText(preferences);
        if (lost == "display") display.Dispose();
        else Process.Start("sh", ["-c", $"kill -HUP {program.Id}"]).WaitForExit();
        var (code, _) = End(program);
        if (lost != "display") display.Dispose();
        Assert.Equal(lost == "display" ? 1 : 0, code);
        Assert.NotEqual(saved, File.ReadAllText(preferences));
    }

    [Fact]
    public void The_program_says_in_a_sentence_that_it_can_not_save()
    {
        using var program = StartProgram("/dev/null/data");
        Assert.Equal((1,
            "The game can't save in '/dev/null/data'. Please make this folder writable, or choose another one: --data <folder>."),
            End(program));
    }

    [Fact]
    public void The_program_says_that_it_has_no_display_instead_of_running_unseen()
    {
        using var program = StartProgram(Platform.DataFolder, ("DISPLAY", ":9999"), ("WAYLAND_DISPLAY", "none"));
        var (code, text) = End(program);
        Assert.Equal(1, code);
        Assert.Contains("No window can be opened", text);
    }

    private static Process StartAndWaitForASave(params (string Name, string Value)[] variables)
    {
        var program = StartProgram(Platform.DataFolder, variables);
        Eventually(() => File.Exists(Path.Combine(Platform.DataFolder, "preferences")) || program.HasExited);
        return program;
    }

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

    private static (int Code, string Text) End(Process program)
    {
        var text = program.StandardError.ReadToEndAsync();
        if (!program.WaitForExit(Patience)) program.Kill();
        program.WaitForExit();
        return (program.ExitCode, text.Result.Trim());
    }
}
