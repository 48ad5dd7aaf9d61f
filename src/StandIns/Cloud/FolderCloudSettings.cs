namespace Dunmere.StandIns;

/// <summary>How a device reaches the folder that plays the cloud: the file "cloud.json" among the player's data, if there is one.</summary>
public sealed class FolderCloudSettings
{
    public const string FileName = "cloud.json";

    /// <summary>From the player's data folder on. Data folders that name the same one are devices of one player.</summary>
    public string folder = "Cloud";

    /// <summary>Real seconds until a request is answered; at least one frame passes.</summary>
    public double delaySeconds;

    /// <summary>Every request fails.</summary>
    public bool offline;

    /// <summary>
    /// Reads the file anew, so that the line can be cut while the game runs. A damaged one counts as offline: to go on with
    /// another folder than the one it meant would part the device from its copy.
    /// </summary>
    public static FolderCloudSettings Read(string dataFolder)
    {
        var file = Path.GetFullPath(Path.Combine(dataFolder, FileName));
        try
        {
            var settings = AssetFiles.ReadOwn<FolderCloudSettings>(file);
            settings.folder = Path.GetFullPath(Path.Combine(dataFolder, settings.folder));
            return settings;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException or ArgumentException)
        {
            Log.Warning($"The cloud is out of reach: {error.Message}");
            return new() { offline = true };
        }
    }
}
