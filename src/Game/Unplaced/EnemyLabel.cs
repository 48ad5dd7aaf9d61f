namespace Dunmere;

/// <summary>A mark on enemies for other tools; the battle does not read it.</summary>
public sealed class EnemyLabel : Component
{
    public float shieldArea = 5;
}
