using System.Numerics;

namespace Dunmere;

/// <summary>The line that the hero follows through a stage.</summary>
public partial class LevelPath : Component
{
    public float TotalLength => 0;

    /// <summary>How far along the line its point nearest to a place lies.</summary>
    public float GetDistanceAlongPath(Vector2 place) => 0;
}
