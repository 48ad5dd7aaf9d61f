namespace Dunmere;

/// <summary>The board of perks that rebirths pay for.</summary>
public sealed partial class PrestigeManager : Component
{
    public static PrestigeManager? Instance { get; private set; }

    public PrestigeSettingsSO? settings;

    protected override void OnCreated() => Instance = this;
}
