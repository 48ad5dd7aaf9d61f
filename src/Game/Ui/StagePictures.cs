namespace Dunmere;

/// <summary>Small pictures of the worlds that the stages lie in.</summary>
public static class StagePictures
{
    /// <summary>The picture of a stage, counted from 1.</summary>
    public static Sprite? Of(int stage) =>
        StageFiles.Find(StageFiles.Clamp(stage - 1) + 1) is { } file ? new($"stage {stage}", file.World.Picture) : null;
}
