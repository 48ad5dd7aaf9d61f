namespace Dunmere.Tests.Battle;

public sealed class StagePictureTests : BattleTest
{
    [Fact]
    public void Every_stage_can_be_seen_whole()
    {
        using var host = new HeadlessHost();
        for (var number = 1; StageFiles.Exists(number); number++)
        {
            var stage = StageFiles.Read(number);
            var scene = BattleRun.Load(number - 1);
            host.Step(3);
            var top = stage.ground.Max(g => g.top);
            var camera = Scenes.Find<Camera>()!;
            camera.Get<CameraController>()!.Enabled = false;
            camera.Zoom = 6.5f + top / 2;
            camera.Object.Position = new(stage.finish.X / 2, camera.Zoom - 4.5f);
            const float scale = 22;
            host.Resize((int)((stage.finish.X + 24) * scale), (int)(camera.Zoom * 2 * scale));
            host.Picture($"stage-{number:00}");
            BattleRun.Unload(scene);
        }
        Assert.Empty(Errors);
    }
}
