using System.Xml;
using SkiaSharp;

namespace Engine;

/// <summary>
/// The drawings of assets/art by name: "icons/coin" is the file icons/coin.svg, "hero#torso" the group "torso" of
/// hero.svg, alone and in its own coordinates. A drawing that is missing or broken is told once and shown as a mark.
/// </summary>
public static class ArtLibrary
{
    private static readonly DrawingCache<string, Art> Drawings = new(LoadOrMark);
    private static readonly DrawingCache<string, SvgFile> Files = new(SvgFile.Read);

    /// <summary>The drawing of that name, loaded the first time it is asked for.</summary>
    public static Art Get(string name) => Drawings[name];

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

    /// <summary>Forgets all files, so that changed ones are read again.</summary>
    public static void Reload()
    {
        Drawings.Clear();
        Files.Clear();
        RigDrawing.Forget();
        RigSettings.Forget();
    }

    private static Art LoadOrMark(string name)
    {
        var file = FileOf(name);
        try
        {
            var svg = Open(file);
            return name.Length == file.Length ? svg.Whole() : svg.Group(name[(file.Length + 1)..]);
        }
        catch (Exception error) when (IsMistake(error))
        {
            Report(file, error);
            return Missing;
        }
    }

    internal static SvgFile Open(string file) => Files[file];

    private static string FileOf(string name) => name.IndexOf('#') is var at and > 0 ? name[..at] : name;

    internal static bool IsMistake(Exception error) =>
        error is IOException or UnauthorizedAccessException or InvalidDataException or XmlException;

    internal static void Report(string file, Exception error) => AssetFiles.Report(AssetFiles.Describe($"assets/art/{file}.svg", error));
}
