namespace Dunmere;

/// <summary>The player's state at one moment, in a file that a tester can send on.</summary>
public sealed class DebugSaveSnapshot
{
    public int formatVersion = 1;
    public string id = "";
    public string label = "";
    public int stage = 1;
    public int prestige;
    public long createdUtcTicks;
    public string buildVersion = "";

    /// <summary>A cloud document in Base64, after its mark.</summary>
    public string payload = "";
}
