using System.Text.Json;

namespace Dunmere.StandIns;

public enum RemoteAnswer { Values, Throttled, Error }

/// <summary>
/// A file in the player's data folder that plays the remote configuration service: what it answers, how long it takes and
/// how it fails. Documents may be written as they are, without quotes around them.
/// </summary>
public sealed class RemoteTemplate
{
    private const int LargestFile = 4_000_000;

    /// <summary>Which vendor's service the game asks.</summary>
    public string provider = "firebase";
    public int minimumFetchIntervalSeconds;
    public float fetchSeconds = 0.3f;
    public int mostFetchesAnHour = 60;
    public RemoteAnswer answer;

    /// <summary>Whether the vendor's packages can run at all.</summary>
    public bool available = true;

    /// <summary>How long the dependency check takes.</summary>
    public double checkSeconds = 0.05;
    public Dictionary<string, JsonElement> values = [];

    /// <summary>Reads the file anew. An error says what is wrong with it.</summary>
    public static RemoteTemplate Read(string path)
    {
        if (new FileInfo(path).Length > LargestFile) throw new InvalidDataException($"'{path}' is too large.");
        // Any but a full path would be looked for among the assets.
        return AssetFiles.ReadOwn<RemoteTemplate>(Path.GetFullPath(path));
    }

    /// <summary>For questions that come before a fetch: a damaged file is left for the fetch to report.</summary>
    public static RemoteTemplate ReadOrDefault(string path)
    {
        try
        {
            return Read(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return new();
        }
    }

    /// <summary>As a service would send them, without the comments within.</summary>
    public Dictionary<string, string> Texts() =>
        values.ToDictionary(v => v.Key, v => v.Value.ValueKind == JsonValueKind.String ? v.Value.GetString()! : Json.Write(v.Value));
}
