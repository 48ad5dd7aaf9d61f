/*
 * Draws each stage from end to end into one picture and fails if an error was reported on the way.
 * Stages gives one case for each file, and the test then fits camera and window to the size of
 * that stage.
 */
namespace Dunmere.Tests.Battle;

public sealed class StagePictureTests : BattleTest
{
    public static TheoryData<string, int> Stages
    {
        get
        {
            var stages = new TheoryData<string, int>();
            // Stops at the first number without a file, so stages behind a gap would not be drawn.
            for (var number = 1; StageFiles.Exists(number); number++) stages.Add(Path.GetFileName(StageFiles.PathOf(number)), number);
            return stages;
        }
    }

    [Theory]
    [MemberData(nameof(Stages))]
    public void A_stage_can_be_seen_whole(string file, int number)
    {
        using var host = new HeadlessHost();
        var stage = StageFiles.Read(number);
        BattleRun.Load(number - 1);
        host.Step(3);
        var top = stage.ground.Max(g => g.top);
        var camera = Scenes.Find<Camera>()!;
        // Switched off so that it does not overrule the zoom and position set below.
        camera.Get<CameraController>()!.Enabled = false;
        // Zoom is half the visible height, so the lower edge stays at -4.5. With top 0 and finish
        // 90, zoom is 6.5 and the window 2508 by 286.
        camera.Zoom = 6.5f + top / 2;
        camera.Object.Position = new(stage.finish.X / 2, camera.Zoom - 4.5f);
        const float scale = 22;
        host.Resize((int)((stage.finish.X + 24) * scale), (int)(camera.Zoom * 2 * scale));
        host.Picture($"stage-{Path.GetFileNameWithoutExtension(file)}");
        Assert.None(Errors);
    }
}
