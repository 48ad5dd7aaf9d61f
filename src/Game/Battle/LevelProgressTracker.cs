namespace Dunmere;

/// <summary>Tells how far the hero has come on his stage.</summary>
public partial class LevelProgressTracker : Component
{
    /// <summary>The share of the way, 0 to 1, and the path it was measured on.</summary>
    public static event Action<float, LevelPath>? ProgressChanged;

    protected static void Notify(float progress01, LevelPath path) => ProgressChanged?.Invoke(progress01, path);
}
