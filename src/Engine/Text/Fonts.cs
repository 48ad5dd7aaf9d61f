using SkiaSharp;

namespace Engine;

/// <summary>
/// The fonts that texts are written in: first the label's own, then the default one, then the fall-back list in order,
/// and when none of them has a sign, whatever the system has.
/// </summary>
public static class Fonts
{
    /// <summary>The fonts that lie beside the program, in the order in which they are searched unless the game says otherwise.</summary>
    private static readonly string[] Shipped =
        [
            "Baloo2_800ExtraBold", "Rubik_800ExtraBold", "MPLUSRounded1c_900Black", "NotoSansSC_900Black",
            "NotoSansTC_900Black", "NotoSansKR_900Black", "NotoSansThai_900Black",
        ];

    private static readonly Dictionary<string, Font?> Known = [];
    private static readonly Dictionary<int, Font?> OfSystem = [];
    private static Font? _default;
    private static IReadOnlyList<Font>? _fallbacks;
    private static bool _warned;

    /// <summary>What labels use that name no font of their own.</summary>
    public static Font Default { get => _default ??= Find(Shipped[0]) ?? System(); set => _default = value; }

    /// <summary>Tried in order for signs that a font lacks.</summary>
    public static IReadOnlyList<Font> Fallbacks
    {
        get => _fallbacks ??= [.. Shipped.Skip(1).Select(Find).OfType<Font>()];
        set => _fallbacks = value;
    }

    /// <summary>Every font that lies beside the program, by name.</summary>
    public static IEnumerable<string> Names => Shipped;

    /// <summary>A font beside the program by its name, or none. Its file stays open once found.</summary>
    public static Font? Find(string name)
    {
        if (Known.TryGetValue(name, out var font)) return font;
        var file = Path.Combine(AppContext.BaseDirectory, "fonts", name + ".ttf");
        var typeface = File.Exists(file) ? SKTypeface.FromFile(file) : null;
        if (typeface is null && !_warned)
        {
            _warned = true;
            Log.Warning($"The font '{name}' is missing: the system's fonts are used instead.");
        }
        return Known[name] = typeface is null ? null : new Font(name, typeface);
    }

    /// <summary>Line breaks, joiners, break marks and variation marks: they steer the shaping and have no picture.</summary>
    internal static bool IsInvisible(int sign) =>
        sign is < 0x20 or >= 0x7F and <= 0x9F or >= 0x200B and <= 0x200F or >= 0xFE00 and <= 0xFE0F or 0x2060 or 0xFEFF;

    /// <summary>The first font that has a sign. What has no picture takes none, though a symbol font may well have one for it.</summary>
    internal static Font For(int codepoint, Font? own)
    {
        if (IsInvisible(codepoint)) return own ?? Default;
        if (own is not null && own.Has(codepoint)) return own;
        if (Default.Has(codepoint)) return Default;
        var fallbacks = Fallbacks;
        for (var i = 0; i < fallbacks.Count; i++)
            if (fallbacks[i].Has(codepoint)) return fallbacks[i];
        if (!OfSystem.TryGetValue(codepoint, out var font))
        {
            var typeface = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, codepoint);
            OfSystem[codepoint] = font = typeface is null ? null : new Font(typeface.FamilyName, typeface);
        }
        return font ?? own ?? Default;
    }

    private static Font System() => SKFontManager.Default.FontFamilyCount == 0
        ? throw new HostException("There is no font to write with, neither beside the program nor on this system: please install one.")
        : new("System", SKTypeface.FromFamilyName(null, SKFontStyle.Bold) ?? SKTypeface.Default);

    internal static void Reset()
    {
        _default = null;
        _fallbacks = null;
    }
}
