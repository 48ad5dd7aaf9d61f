namespace Engine;

/// <summary>The system's clipboard. Without a window it is one of the game's own.</summary>
public static class Clipboard
{
    private static string _own = "";

    public static string Text
    {
        get => System?.Read() ?? _own;
        set
        {
            _own = value;
            System?.Write(value);
        }
    }

    /// <summary>Set by a host that has one.</summary>
    internal static (Func<string?> Read, Action<string> Write)? System { get; set; }

    internal static void Reset() => (_own, System) = ("", null);
}
