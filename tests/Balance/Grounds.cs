namespace Dunmere.Balance;

/// <summary>
/// Where the stages are fought. One whose ground is not laid yet borrows the last that is, and keeps its own enemies' strength.
/// </summary>
public static class Grounds
{
    public const int Stages = 18;

    /// <summary>The stage whose file gives the ground of a stage, both counted from 1.</summary>
    public static int Of(int number) => StageFiles.Exists(number) ? number : Of(number - 1);

    public static void Define()
    {
        Scenes.Define(BattleRun.SceneName, scene => BattleScenes.Build(scene, Read(Logic.LevelItemActive + 1)));
        foreach (var number in Enumerable.Range(1, Stages))
            Assets.Define(EnemyAddressableRuntime.GetManifestAddress(number - 1), () => EnemyKinds.ManifestOf(Read(number)));
    }

    private static Stage Read(int number)
    {
        var stage = StageFiles.Read(Of(number));
        stage.number = number;
        return stage;
    }
}
