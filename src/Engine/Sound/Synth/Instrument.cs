namespace Engine;

/// <summary>A set of layers that plays notes.</summary>
public sealed class Instrument
{
    private readonly List<ToneLayer> _layers = [];
    private float _level = 1;
    private int _transpose;

    private Instrument(string name) => Name = name;

    public string Name { get; }

    /// <summary>The lines it was read from.</summary>
    public string Text { get; private set; } = "";

    /// <summary>Reads the instruments of a file: a line with the name and settings, then an indented line for each layer.</summary>
    public static List<Instrument> Read(string file, string text)
    {
        var instruments = new List<Instrument>();
        foreach (var line in SoundLine.Read(file, text))
        {
            if (!line.IsIndented)
            {
                var instrument = new Instrument(line.Words[0]);
                foreach (var setting in line.Settings(1))
                    switch (setting.Name)
                    {
                        case "level": instrument._level = setting.Number; break;
                        case "transpose": instrument._transpose = (int)setting.Number; break;
                        default: throw setting.Unknown();
                    }
                instruments.Add(instrument);
            }
            else if (instruments.Count == 0)
            {
                throw line.Error("An instrument begins with a line that isn't indented.");
            }
            else
            {
                instruments[^1]._layers.Add(ToneLayer.Read(line));
            }
            instruments[^1].Text += string.Join(' ', line.Words) + "\n";
        }
        return instruments;
    }

    /// <summary>Plays a note of some seconds. Rings on by itself when <paramref name="seconds"/> is without end.</summary>
    internal void Play(MixChannel channel, float start, float note, float seconds, float velocity, uint seed)
    {
        var frequency = Pitch.Frequency(note + _transpose);
        foreach (var layer in _layers) layer.Play(channel, start, frequency, seconds, velocity, _level, seed = seed * 31 + 7);
    }
}
