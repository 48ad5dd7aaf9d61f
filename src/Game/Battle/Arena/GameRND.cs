namespace Dunmere;

/// <summary>Puts an arena together, anew for each run.</summary>
public partial class GameRND : Component
{
    public static GameRND? instance { get; private set; }

    /// <summary>The arena stands, or its enemies did not come.</summary>
    public static bool IsReady { get; private set; }
    public static bool HasFailed { get; private set; }

    /// <summary>The places for walls, and the doors, in the order in which the arena draws them.</summary>
    public WallRND[] wallRNDs = [];
    public SceneObject[] doors = [];

    protected override void OnCreated()
    {
        instance = this;
        IsReady = HasFailed = false;
    }

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }
}
