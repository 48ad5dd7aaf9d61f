using AdDirector;
using AdDirector.Core;
using static AdDirector.Core.AdSequencePlayer;

namespace Dunmere.Desktop;

/// <summary>What the options ask of the staging tool.</summary>
/// <param name="Recording">The file that is played back, or into which a recording is saved.</param>
/// <param name="Capture">The folder for a capture; none for a window.</param>
/// <param name="Every">One of so many frames of a capture becomes a picture.</param>
public sealed record StagingOptions(AdFilm Film, AdLayoutFormat Format, RunMode Mode, string? Recording, string? Capture, int Every)
{
    private const string StageOption = "--stage";

    private static readonly string[] Others = ["--format", "--mode", "--recording", "--capture", "--every"];
    private static readonly string[] Formats = ["portrait", "landscape", "square"], Modes = ["manual", "record", "playback"];

    /// <summary>
    /// None when the game is wanted. The first to read the options, it also tells of one that nobody knows. Throws a
    /// <see cref="HostException"/> with a sentence for what can't be done.
    /// </summary>
    public static StagingOptions? Read(string[] arguments)
    {
        string[] known = [DataFolder.Option, StageOption, .. Others];
        // What follows an option is its value.
        foreach (var (i, argument) in arguments.Index())
            if (!known.Contains(argument) && (i == 0 || !known.Contains(arguments[i - 1])))
                throw new HostException($"There is no option '{argument}': {Listed(known)}.");
        if (!arguments.Contains(StageOption) && !arguments.Intersect(Others).Any()) return null;
        string[] films = [.. AdFilm.All.Select(film => film.Name)];
        var film = AdFilm.All[Choice(StageOption, films)
            ?? throw new HostException($"The option {StageOption} is missing: {Listed(films)}.")];
        var mode = (RunMode?)Choice("--mode", Modes) ?? (film.PlanFile is null ? RunMode.Playback : RunMode.Manual);
        var (recording, capture) = (Value("--recording"), Value("--capture"));
        if (!int.TryParse(Value("--every") ?? "1", out var every) || every < 1)
            throw new HostException("The option --every needs a count.");
        if (mode == RunMode.Playback && (recording ?? film.RecordingFile) is null)
            throw new HostException($"'{film.Name}' has no recording of its own: name one with --recording <file>.");
        if (capture is not null && mode != RunMode.Playback && film.PlanFile is null)
            throw new HostException($"'{film.Name}' has no plan, so only its playback can be captured.");
        if (mode == RunMode.Record) recording ??= $"{film.Name}.recording.json";
        var format = (AdLayoutFormat)(Choice("--format", Formats) ?? 0);
        return new(film, format, mode, recording is null ? null : Path.GetFullPath(recording), capture, every);

        string? Value(string option) => Array.IndexOf(arguments, option) is var at && at < 0 ? null
            : arguments.ElementAtOrDefault(at + 1) is { Length: > 0 } value and not ['-', '-', ..] ? value
            : throw new HostException($"The option {option} needs a value.");

        int? Choice(string option, string[] known) => Value(option) is not { } chosen ? null
            : known.Contains(chosen) ? Array.IndexOf(known, chosen)
            : throw new HostException($"There is no {option[2..]} '{chosen}': {Listed(known)}.");
    }

    private static string Listed(string[] names) => $"choose {string.Join(", ", names[..^1])} or {names[^1]}";
}
