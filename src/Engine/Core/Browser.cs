namespace Engine;

/// <summary>The player's own programs for web and mail addresses. The host says how to start them; without it nothing opens.</summary>
public static class Browser
{
    /// <summary>Shows an address and tells whether that worked.</summary>
    public static Func<string, bool> Show { get; set; } = Nothing;

    /// <summary>Sends the player to an address. The game pauses when he leaves for it, as it would on a phone.</summary>
    public static bool Visit(string address)
    {
        if (!Show(address)) return false;
        AppState.ExpectDeparture();
        return true;
    }

    internal static void Reset() => Show = Nothing;

    private static bool Nothing(string address) => false;
}
