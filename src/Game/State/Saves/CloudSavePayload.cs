namespace Dunmere;

/// <summary>The document that leaves the device: the progress of all slots, and what travels beside it.</summary>
public sealed class CloudSavePayload
{
    /// <summary>0 for a copy that was text of the old format.</summary>
    public int version;

    /// <summary>Progress in the old format; never written any more.</summary>
    public string legacyData = "";

    /// <summary>The text of a <see cref="SaveState"/>.</summary>
    public string structuredData = "";

    public List<CloudSaveEntry> extras = [];
}

public enum CloudSaveEntryType { String, Int, Float }

public sealed class CloudSaveEntry
{
    public string key = "";
    public string value = "";
    public CloudSaveEntryType valueType;
}
