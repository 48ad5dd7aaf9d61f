namespace Dunmere;

/// <summary>Small pictures of the worlds that the stages lie in.</summary>
public static class StagePictures
{
    /// <summary>The picture of a stage, counted from 1. One that has no file yet shows the last land that is known.</summary>
    public static Sprite Of(int stage) =>
        StageFiles.Exists(stage) || stage <= 1 ? new Sprite($"stage {stage}", StageFiles.Read(stage).World.Picture) : Of(stage - 1);
}
