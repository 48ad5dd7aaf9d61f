namespace Dunmere;

/// <summary>Puts an arena together, anew for each run.</summary>
public partial class GameRND : Component
{
    /// <summary>The places for walls, and the doors, in the order in which the arena draws them.</summary>
    public WallRND[] wallRNDs = [];
    public SceneObject[] doors = [];
}
