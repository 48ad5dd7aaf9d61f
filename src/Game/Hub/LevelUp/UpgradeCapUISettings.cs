namespace Dunmere;

public enum UpgradeCapMode { Normal, CapWithLocks }

/// <summary>How far one of the hero's stats may run ahead of the others.</summary>
public sealed class UpgradeCapUISettings
{
    public UpgradeCapMode mode = UpgradeCapMode.CapWithLocks;
    public int capLimit = 3;
    public float closeMenuDelay = 0.4f;
}
