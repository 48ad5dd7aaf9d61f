namespace Dunmere;

/// <summary>Runs routines that belong to no screen and must outlive every scene.</summary>
public sealed class RoutineRunner : Component
{
    private static RoutineRunner? _instance;

    public static RoutineRunner Instance
    {
        get
        {
            if (!_instance.Exists())
                Scenes.Keep(new SceneObject(nameof(RoutineRunner)) { Components = { (_instance = new RoutineRunner()) } });
            return _instance;
        }
    }
}
