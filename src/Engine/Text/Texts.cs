using System.Globalization;

namespace Engine;

/// <summary>Anything that shows a text which others may write.</summary>
public interface ITextTarget
{
    string Text { get; set; }
}

/// <summary>Where the interface's texts come from. The game's localisation plugs in here.</summary>
public static class Texts
{
    private static int _version;

    /// <summary>Gives the text of a key in the current language; the key itself when there is none.</summary>
    public static Func<string, string> Translate { get; set; } = static key => key;

    /// <summary>Writes a whole number as the current language does.</summary>
    public static Func<long, string> WriteNumber { get; set; } = static n => n.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>Decides which capitals belong to which letters.</summary>
    public static CultureInfo Culture { get; set; } = CultureInfo.InvariantCulture;

    /// <summary>Raised after the language, its fonts or its texts have changed.</summary>
    public static event Action? Changed;

    /// <summary>Labels compare this number instead of listening, so that none is kept alive by an event.</summary>
    public static int Version => _version;

    /// <summary>Lets every label take its text and its font again.</summary>
    public static void RaiseChanged()
    {
        _version++;
        Listeners.Tell(Changed);
    }

    internal static void Reset()
    {
        Translate = static key => key;
        WriteNumber = static n => n.ToString("N0", CultureInfo.InvariantCulture);
        Culture = CultureInfo.InvariantCulture;
        Changed = null;
        _version++;
        Fonts.Reset();
    }
}
