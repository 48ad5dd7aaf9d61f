namespace Dunmere;

public sealed partial class UpgraderMenu
{
    /// <summary>Enough level-ups wait: enemies are worth less experience until the player takes them.</summary>
    public bool IsEnemyXpCapped => false;

    /// <summary>The share of the experience that is left then.</summary>
    public int GetEnemyXpCapPercent => 100;
}
