namespace Dunmere.Desktop;

/// <summary>
/// Where the player's data lies: the folder after the option --data, else the one that the variable DUNMERE_DATA names,
/// else the system's place for the data of programs.
/// </summary>
public static class DataFolder
{
    public const string Option = "--data";
    public const string Variable = "DUNMERE_DATA";

    /// <summary>The folder, ready to be written to. Throws a <see cref="HostException"/> with a sentence for the player.</summary>
    public static string Open(string[] arguments)
    {
        var folder = Choose(arguments);
        try
        {
            Directory.CreateDirectory(folder);
            var probe = Path.Combine(folder, $".probe-{Environment.ProcessId}");
            File.WriteAllText(probe, "");
            File.Delete(probe);
            return folder;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            throw new HostException(
                $"The game can't save in '{folder}'. Please make this folder writable, or choose another one: {Option} <folder>.");
        }
    }

    private static string Choose(string[] arguments)
    {
        var at = Array.IndexOf(arguments, Option);
        if (at >= 0)
            return at + 1 < arguments.Length ? arguments[at + 1] : throw new HostException($"The option {Option} needs a folder.");
        if (Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } named) return named;
        var local = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        return Path.Combine(local.Length > 0 ? local : AppContext.BaseDirectory, "Dunmere");
    }
}
