namespace Engine;

/// <summary>What the host knows of the program and where it runs.</summary>
public static class Platform
{
    /// <summary>The program's version, such as "1.4.0".</summary>
    public static string Version { get; set; } = BuiltVersion;

    /// <summary>Where the program keeps the player's files. Until it says so, a folder that nobody else uses.</summary>
    public static string DataFolder { get; set; } = FreshFolder();

    /// <summary>The game runs in a web page, where loading takes long.</summary>
    public static bool IsWeb { get; set; }

    /// <summary>What the device has; 0 for what the host does not know.</summary>
    public static (int MemoryMb, int GraphicsMemoryMb, int Cores) Hardware { get; set; }

    /// <summary>Everything is built with the program's version, also for a test.</summary>
    private static string BuiltVersion => typeof(Platform).Assembly.GetName().Version!.ToString(3);

    internal static void Reset() => (Version, DataFolder, IsWeb, Hardware) = (BuiltVersion, FreshFolder(), false, default);

    private static string FreshFolder() => Path.Combine(Path.GetTempPath(), $"data-{Guid.NewGuid():N}");
}
