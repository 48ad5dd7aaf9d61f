namespace Engine;

/// <summary>
/// The recipes of all sounds by name, read from the assets when the first is asked for: instruments from
/// music/instruments, effects from sounds, and each score in music under its own name.
/// </summary>
public static class SoundBank
{
    private static readonly Dictionary<string, SoundRecipe> Recipes = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, Instrument> Instruments = new(StringComparer.Ordinal);
    private static bool _isRead, _hasMistake;

    public static IReadOnlyCollection<SoundRecipe> All
    {
        get
        {
            ReadAssets();
            return Recipes.Values;
        }
    }

    public static void Add(SoundRecipe recipe) => Recipes[recipe.Name] = recipe;

    /// <summary>The recipe of that name; silence, when there is none, with an error unless a broken file has explained it.</summary>
    public static SoundRecipe Find(string name)
    {
        if (Recipes.TryGetValue(name, out var recipe)) return recipe;
        ReadAssets();
        if (Recipes.TryGetValue(name, out recipe)) return recipe;
        if (!_hasMistake) Log.Error($"There is no sound '{name}'.");
        Add(recipe = new Silence { Name = name });
        return recipe;
    }

    private static void ReadAssets()
    {
        if (_isRead) return;
        _isRead = true;
        ReadFolder("music/instruments", (file, text) =>
        {
            foreach (var instrument in Instrument.Read(file, text)) Instruments[instrument.Name] = instrument;
        });
        ReadFolder("sounds", (file, text) =>
        {
            foreach (var effect in EffectRecipe.Read(file, text, Instruments.GetValueOrDefault)) Add(effect);
        });
        ReadFolder("music", (file, text) =>
            Add(MusicScore.Read($"music-{Path.GetFileNameWithoutExtension(file)}", file, text, Instruments.GetValueOrDefault)));
    }

    /// <summary>Reads the text files of a folder. One with a mistake is left out.</summary>
    private static void ReadFolder(string folder, Action<string, string> read)
    {
        if (!Directory.Exists(AssetFiles.PathOf(folder))) return;
        foreach (var file in AssetFiles.List(folder, "*.txt", SearchOption.TopDirectoryOnly))
            try
            {
                read($"assets/{file}", AssetFiles.ReadText(file));
            }
            catch (InvalidDataException error)
            {
                // Files use each other's instruments: the later mistakes may only follow from the first.
                if (!_hasMistake) AssetFiles.Report(error.Message);
                _hasMistake = true;
            }
    }

    internal static void Reset()
    {
        Recipes.Clear();
        Instruments.Clear();
        _isRead = _hasMistake = false;
    }

    private sealed class Silence : SoundRecipe
    {
        public override string Text => "";
        public override float[][] Render() => [[0, 0]];
    }
}
