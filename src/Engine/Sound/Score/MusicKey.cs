namespace Engine;

/// <summary>A keynote with the seven steps of its scale. Step 0 is the keynote, step 7 the same an octave higher.</summary>
public sealed record MusicKey(int Tonic, IReadOnlyList<int> Scale)
{
    private static readonly Dictionary<string, int[]> Modes = new()
    {
        ["major"] = [0, 2, 4, 5, 7, 9, 11],
        ["minor"] = [0, 2, 3, 5, 7, 8, 10],
        ["harmonic"] = [0, 2, 3, 5, 7, 8, 11],
        ["dorian"] = [0, 2, 3, 5, 7, 9, 10],
        ["phrygian"] = [0, 1, 3, 5, 7, 8, 10],
        ["lydian"] = [0, 2, 4, 6, 7, 9, 11],
        ["mixolydian"] = [0, 2, 4, 5, 7, 9, 10],
    };

    /// <summary>Reads a keynote and a mode, such as "F# minor".</summary>
    internal static MusicKey Read(SoundLine line)
    {
        if (line.Words.Length != 3 || Engine.Pitch.TryParse(line.Words[1] + "4") is not { } tonic)
            throw line.Error("A key is a keynote and a mode, such as 'F# minor'.");
        return Modes.TryGetValue(line.Words[2], out var scale)
            ? new MusicKey(tonic, scale)
            : throw line.Error($"There is no mode '{line.Words[2]}'. There are {string.Join(", ", Modes.Keys)}.");
    }

    /// <summary>The note of a step, which may lie beyond one octave or below the keynote.</summary>
    public int Pitch(int step) => Tonic + Scale[Mod(step, 7)] + 12 * Floor(step, 7);

    /// <summary>The step next to a note from below, and the semitones between them.</summary>
    public (int Step, int Shift) Spell(int pitch)
    {
        var octave = Floor(pitch - Tonic, 12);
        var rest = Mod(pitch - Tonic, 12);
        var step = 6;
        while (Scale[step] > rest) step--;
        return (step + octave * 7, rest - Scale[step]);
    }

    internal static int Mod(int value, int by) => (value % by + by) % by;
    internal static int Floor(int value, int by) => (value - Mod(value, by)) / by;
}
