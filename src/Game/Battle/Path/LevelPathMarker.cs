namespace Dunmere;

public enum LevelPathMarkerType { Normal, Boss, Elite, Chest, Secret }

/// <summary>Gives a point of a path its place on the progress bar.</summary>
public sealed class LevelPathMarker : Component
{
    public LevelPathMarkerType markerType = LevelPathMarkerType.Boss;
}
