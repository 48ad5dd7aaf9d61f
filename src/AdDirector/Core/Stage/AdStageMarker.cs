namespace AdDirector.Core;

public enum AdStageMarkerType { HeroSpawn, EnemySpawn, LootDrop, Camera, Focus, Vfx, UiPin, Path }

/// <summary>A named place on a stage. All but its id is a note of its author.</summary>
public sealed class AdStageMarker : Component
{
    public string? markerId;
    public AdStageMarkerType markerType;
    public string[] tags = [];
    public bool faceRight = true;
}
