namespace Dunmere;

/// <summary>How often the player must have been reborn before a skill may reach a level. Upgrade 1 leads to level 2.</summary>
public sealed class SkillUpgradePrestigeSettingsSO
{
    public List<UpgradePrestigeRequirement> requirements = [new(1, 1), new(2, 2), new(3, 5), new(4, 8)];

    /// <summary>An upgrade without a row of its own takes the highest requirement of those before it.</summary>
    public int GetRequiredPrestigeForUpgrade(int upgradeOrdinal)
    {
        var highest = 0;
        foreach (var row in requirements)
        {
            if (row.upgradeOrdinal <= 0) continue;
            if (row.upgradeOrdinal == upgradeOrdinal) return Math.Max(row.requiredPrestige, 0);
            if (row.upgradeOrdinal < upgradeOrdinal) highest = Math.Max(highest, row.requiredPrestige);
        }
        return highest;
    }

    public static int GetFallbackRequiredPrestigeForUpgrade(int upgradeOrdinal) =>
        upgradeOrdinal switch { < 1 => 0, 1 => 1, 2 => 2, 3 => 5, _ => 8 };
}

public record struct UpgradePrestigeRequirement(int upgradeOrdinal, int requiredPrestige)
{
    public int upgradeOrdinal = upgradeOrdinal;
    public int requiredPrestige = requiredPrestige;
}
