namespace Engine;

/// <summary>The player's own programs for web and mail addresses. The host says how to start them; without it nothing opens.</summary>
public static class Browser
{
    private const double SecondsToOpen = 1;

    private static string? _last;
    private static double _lastAt;

    /// <summary>Shows an address and tells whether that worked.</summary>
    public static Func<string, bool> Show { get; set; } = Nothing;

    /// <summary>Sends the player to an address. The game pauses when he leaves for it, as it would on a phone.</summary>
    public static bool Visit(string address)
    {
        // The second half of a double click asks for the page that is just opening.
        if (address == _last && Clock.SeenTime - _lastAt < SecondsToOpen) return true;
        if (!Show(address)) return false;
        (_last, _lastAt) = (address, Clock.SeenTime);
        AppState.ExpectDeparture();
        return true;
    }

    internal static void Reset() => (Show, _last) = (Nothing, null);

    private static bool Nothing(string address) => false;
}
