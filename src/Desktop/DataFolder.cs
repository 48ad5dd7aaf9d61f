namespace Dunmere.Desktop;

/// <summary>
/// Where the player's data lies: the folder after the option --data, else the one that the variable DUNMERE_DATA names,
/// else the system's place for the data of programs. One game at a time has it: two would overwrite each other.
/// </summary>
public sealed class DataFolder : IDisposable
{
    public const string Option = "--data";
    public const string Variable = "DUNMERE_DATA";

    private const int LockedOnLinux = 11, LockedOnMac = 35, LockedOnWindows = unchecked((int)0x80070020);

    /// <summary>The system locks the file while it is open, and lets go of it however the program ends.</summary>
    private readonly FileStream _lock;

    private DataFolder(string path)
    {
        Location = path;
        var file = Path.Combine(path, "lock");
        try
        {
            _lock = new FileStream(file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (UnauthorizedAccessException)
        {
            AskOwner(file);
            throw new HostException($"The game can't write to '{file}'. Please make this file writable, or remove it.");
        }
    }

    public string Location { get; }

    /// <summary>The folder, ready to be written to. Throws a <see cref="HostException"/> with a sentence for the player.</summary>
    public static DataFolder Open(string[] arguments)
    {
        var folder = Choose(arguments);
        try
        {
            Directory.CreateDirectory(folder);
            if (FindLink(new DirectoryInfo(folder)) is { } link)
                throw new HostException(
                    $"'{link}' is a link to another place, or may hide one, and the game would write there. Please remove it first.");
            Probe(Path.Combine(folder, $".probe-{Guid.NewGuid():N}"));
            return new DataFolder(folder);
        }
        catch (IOException error) when (error.HResult is LockedOnLinux or LockedOnMac or LockedOnWindows)
        {
            throw new HostException($"The game is running already with the folder '{folder}'.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            throw new HostException(
                $"The game can't save in '{folder}'. Please make this folder writable, or choose another one: {Option} <folder>.");
        }
    }

    public void Dispose() => _lock.Dispose();

    /// <summary>Another user's lock can only be read. That tells as well, by an <see cref="IOException"/>, that his game runs.</summary>
    private static void AskOwner(string file)
    {
        try
        {
            new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read).Dispose();
        }
        catch (UnauthorizedAccessException)
        {
            // Nor can it be read.
        }
    }

    /// <summary>The folder may be a link itself. What lies in it may come from somebody else.</summary>
    private static string? FindLink(DirectoryInfo folder)
    {
        // The files of a folder can be written to without the right to list them.
        if ((folder.UnixFileMode & (UnixFileMode.UserRead | UnixFileMode.UserExecute)) == UnixFileMode.UserExecute) return folder.FullName;
        foreach (var entry in folder.EnumerateFileSystemInfos("*", new EnumerationOptions { AttributesToSkip = 0 }))
        {
            if (entry.LinkTarget is not null) return entry.FullName;
            if (entry is DirectoryInfo inner && FindLink(inner) is { } link) return link;
        }
        return null;
    }

    /// <summary>A full disk still takes an empty file, so this one has some weight.</summary>
    private static void Probe(string file)
    {
        try
        {
            File.WriteAllBytes(file, new byte[16_384]);
        }
        finally
        {
            File.Delete(file);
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
