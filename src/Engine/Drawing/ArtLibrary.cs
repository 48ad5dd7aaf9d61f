using System.Xml;
using SkiaSharp;

namespace Engine;

/// <summary>
/// The drawings of assets/art by name: "icons/coin" is the file icons/coin.svg, "hero#torso" the group "torso" of
/// hero.svg, alone and in its own coordinates. A drawing that is missing or broken is told once and shown as a mark.
/// </summary>
public static class ArtLibrary
{
    private static readonly Dictionary<string, Art> Loaded = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, WeakReference<Art>> Released = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, SvgFile> Files = new(StringComparer.Ordinal);

    /// <summary>The drawing of that name, loaded the first time it is asked for.</summary>
    public static Art Get(string name)
    {
        if (Loaded.TryGetValue(name, out var art)) return art;
        if (Released.Remove(name, out var released) && released.TryGetTarget(out art)) return Loaded[name] = art;
        try
        {
            art = Load(name);
        }
        catch (Exception error) when (IsMistake(error))
        {
            Report(FileOf(name), error);
            art = Missing;
        }
        return Loaded[name] = art;
    }

    /// <summary>A new sprite with the drawing of that name.</summary>
    public static Sprite Sprite(string name) => new(name, Get(name));

    /// <summary>Whether there is such a drawing. A broken file has all of them, so that its mark is shown.</summary>
    public static bool Has(string name)
    {
        var file = FileOf(name);
        try
        {
            return AssetFiles.Exists($"art/{file}.svg") && (file.Length == name.Length || Open(file).HasGroup(name[(file.Length + 1)..]));
        }
        catch (Exception error) when (IsMistake(error))
        {
            return true;
        }
    }

    internal static SKColor MissingColour => Palette.Hex(0xFF3FD0);

    /// <summary>Stands in the place of a drawing that can't be shown.</summary>
    public static Art Missing { get; } = Art.Draw(112, 112, canvas =>
    {
        canvas.Fill(Shape.Rounded(6, 6, 100, 100, 18), MissingColour);
        canvas.Line(Shape.Rounded(6, 6, 100, 100, 18), Palette.Ink, 7);
        canvas.Line(Shape.Path("M38 44Q38 26 56 26Q74 26 74 43Q74 54 56 62V70M56 86V86.1"), SKColors.White, 11);
    });

    /// <summary>Lets go of all files and drawings. One that is still in use somewhere stays the same one when it is asked for.</summary>
    public static void Release()
    {
        foreach (var (name, art) in Loaded) Released[name] = new(art);
        Loaded.Clear();
        Files.Clear();
    }

    /// <summary>Forgets all files, so that changed ones are read again.</summary>
    public static void Reload()
    {
        Loaded.Clear();
        Released.Clear();
        Files.Clear();
        RigDrawing.Forget();
        RigSettings.Forget();
    }

    private static Art Load(string name)
    {
        var file = FileOf(name);
        var svg = Open(file);
        return name.Length == file.Length ? svg.Whole() : svg.Group(name[(file.Length + 1)..]);
    }

    internal static SvgFile Open(string file)
    {
        if (!Files.TryGetValue(file, out var svg)) Files[file] = svg = SvgFile.Read(file);
        return svg;
    }

    private static string FileOf(string name) => name.IndexOf('#') is var at and > 0 ? name[..at] : name;

    internal static bool IsMistake(Exception error) =>
        error is IOException or UnauthorizedAccessException or InvalidDataException or XmlException;

    internal static void Report(string file, Exception error) => AssetFiles.Report(AssetFiles.Describe($"assets/art/{file}.svg", error));
}
