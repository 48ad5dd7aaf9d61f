using System.Collections;

namespace Dunmere;

/// <summary>Puts an arena together. The same number and tier always give the same place and the same enemies.</summary>
public sealed partial class GameRND : Component
{
    public const int WallVariants = 11;

    private const float BindSeconds = 10;

    public static GameRND? instance { get; private set; }

    /// <summary>The arena stands, and its enemies are in it.</summary>
    public static bool IsReady { get; private set; }

    public static bool HasFailed { get; private set; }
    public static bool IsPreparingContent { get; private set; }

    /// <summary>These two come with the scene's art.</summary>
    public WallRND[] wallRNDs = [];
    public SceneObject[] doors = [];

    public SceneObject[] ground = [];
    public AreanEnemyRavo[] enemies = [];
    public ArenaHiddenEnemy[] enemiesRun = [];

    public SceneObject? currentDoor { get; private set; }
    public SceneObject? currentGround { get; private set; }

    public static void FailArenaContent(string message)
    {
        HasFailed = true;
        Log.Error("[GameRND] " + message);
    }

    internal static void ResetStatics() => (instance, IsReady, HasFailed, IsPreparingContent) = (null, false, false, false);

    protected override void OnCreated()
    {
        ResetStatics();
        instance = this;
    }

    protected override void OnStart() => StartRoutine(BuildOrFail());

    protected override void OnDestroyed()
    {
        if (instance == this) ResetStatics();
    }

    private IEnumerator BuildOrFail()
    {
        try
        {
            yield return Build();
        }
        finally
        {
            // An error on the way must not leave the player under the cover.
            if (instance == this) (IsPreparingContent, HasFailed) = (false, !IsReady);
        }
    }

    private IEnumerator Build()
    {
        yield return ContentLoadPolicy.WaitUntil(() => SceneArtAddressableRuntime.IsSceneBound(Object.Scene), BindSeconds);
        if (!SceneArtAddressableRuntime.IsSceneBound(Object.Scene))
        {
            FailArenaContent("Arena scene art was not bound before gameplay initialization. " + SceneArtAddressableRuntime.LastError);
            yield break;
        }
        if (Logic.atkArena == 0) Logic.NewArena = true;
        var door = LayOut();
        ConfigureArenaProgress();
        if (Logic.NewArena) TakeStatSnapshot();
        yield return Populate(door.WorldPosition.X);
        if (HasFailed) yield break;
        Logic.NewArena = false;
        IsReady = true;
    }

    /// <summary>Returns the door.</summary>
    private SceneObject LayOut()
    {
        foreach (var (wall, number) in wallRNDs.Zip(ShuffleNumbers("walls", WallVariants)))
            wall.Object.Send<INumbered>(part => part.ManualUpdate(number));

        foreach (var unused in ground.Concat(doors)) unused.Active = false;
        // The later doors lie farther away: the arenas grow with their number.
        var choices = Number switch { < 5 => 1, < 10 => 2, < 20 => 3, _ => doors.Length };
        currentDoor = doors[GetRandom("doors", 0, choices)];

        // The hall leaves room for its door.
        currentGround = ground[DrawGround(ground.Length)];
        currentGround.Active = true;
        currentDoor.SetParent(currentGround);
        currentDoor.Active = true;
        return currentDoor;
    }
}
