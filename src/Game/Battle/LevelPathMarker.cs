namespace Dunmere;

public enum LevelPathMarkerType { Normal, Boss, Elite, Chest, Secret }

/// <summary>A point worth telling on a stage's way.</summary>
public partial class LevelPathMarker : Component
{
    public LevelPathMarkerType markerType = LevelPathMarkerType.Boss;
}
