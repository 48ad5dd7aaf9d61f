namespace Dunmere;

/// <summary>The board of perks that rebirths pay for.</summary>
public sealed partial class PrestigeManager : Component
{
    public static PrestigeManager? Instance { get; private set; }

    public PrestigeSettingsSO? settings;

    /// <summary>Heard when something valuable was bought, here and on other screens.</summary>
    public SoundClip? perkPurchaseSound;

    protected override void OnCreated() => Instance = this;
}
