namespace AdDirector;

public enum DunmereAdProgressMarkerType { Normal, Boss, Elite, Chest, Secret }

/// <summary>A place on the hero's way that the progress bar shows a marker for.</summary>
public sealed class DunmereAdLevelProgressPoint : Component
{
    public DunmereAdProgressMarkerType markerType;
}
