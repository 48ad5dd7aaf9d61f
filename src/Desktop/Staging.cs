using AdDirector;
using AdDirector.Core;

namespace Dunmere.Desktop;

/// <summary>The program as the staging tool. It opens no data folder: preferences stay in memory, and no save is touched.</summary>
public static class Staging
{
    private const float LongestWidth = 1280, LongestHeight = 900;

    /// <returns>The program's exit code: 0 unless the run has failed.</returns>
    public static int Run(StagingOptions options)
    {
        try
        {
            if (options is { Mode: AdSequencePlayer.RunMode.Record, Recording: { } file }) MakeRoomFor(file);
            return (options.Capture is { } folder ? Capture(options, folder) : Show(options)) ? 0 : 1;
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            throw new HostException(error.Message);
        }
    }

    private static AdShoot Begin(StagingOptions options) => new(options.Film, options.Format, options.Mode, options.Recording);

    private static bool Capture(StagingOptions options, string folder)
    {
        using var host = AdCapture.OpenHost(options.Format);
        var shoot = Begin(options);
        shoot.Sequence.StageStarted += (stage, index) =>
            Console.WriteLine($"Stage {index + 1} of {shoot.Sequence.StepCount}: {stage.Name}");
        var isValid = AdCapture.Run(host, shoot, folder, options.Every, out var verdict);
        Console.WriteLine(verdict);
        SaveRecording(options, shoot);
        return isValid;
    }

    private static bool Show(StagingOptions options)
    {
        var shoot = Begin(options);
        var (width, height) = AdScreen.SizeOf(options.Format);
        var scale = Math.Min(LongestWidth / width, LongestHeight / height);
        // A take that is ended from the terminal is saved too.
        using var signals = new QuitSignals();
        using var window = new WindowHost("Dunmere", (int)(width * scale), (int)(height * scale));
        window.FixPicture(width, height);
        SoundManager.Open();
        SoundManager.Preload([.. Sounds.Effects, .. shoot.Music]);
        while (!shoot.IsOver && !AppState.QuitRequested) window.RunFrame();
        // Who closes the window early has asked for no verdict.
        var (isValid, verdict) = (true, "Stopped before the end.");
        if (shoot.IsOver) isValid = shoot.Validate(out _, out verdict);
        SaveRecording(options, shoot);
        Console.WriteLine(verdict);
        AppState.Quit();
        return isValid;
    }

    /// <summary>Told only after the run, a wrong path would cost the operator his take. An older take stays as it is.</summary>
    private static void MakeRoomFor(string recording)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(recording) ?? recording);
            var isNew = !File.Exists(recording);
            File.OpenWrite(recording).Dispose();
            if (isNew) File.Delete(recording);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new HostException($"A recording can't be saved as '{recording}': choose another file with --recording <file>.");
        }
    }

    private static void SaveRecording(StagingOptions options, AdShoot shoot)
    {
        if (options is not { Mode: AdSequencePlayer.RunMode.Record, Recording: { } file } || !shoot.HasBegun) return;
        // The stage that is open gets its duration.
        shoot.Sequence.Stop();
        File.WriteAllText(file, Json.Write(shoot.Sequence.recording, indented: true));
        Console.WriteLine($"The recording is saved in '{file}'.");
    }
}
