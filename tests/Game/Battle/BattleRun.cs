using System.Collections;

namespace Dunmere.Tests.Battle;

/// <summary>How a battle went.</summary>
/// <param name="Won">The hero has reached the end.</param>
/// <param name="Seconds">Game time from his first step to the end.</param>
/// <param name="Progress">The share of the way that he has made.</param>
/// <param name="HealthShare">What is left of his health.</param>
public readonly record struct BattleReport(bool Won, float Seconds, float Progress, float HealthShare, int Kills, int Experience);

/// <summary>
/// Plays a real battle as fast as the machine can. It fights with the player's state as it stands, and leaves in it what the
/// battle has earned.
/// </summary>
public static class BattleRun
{
    internal const double Frame = 0.02;

    /// <summary>Every campaign scene is built from the stage that is active.</summary>
    private const string SceneName = "Level 1";

    private sealed class Loader : Component;

    /// <param name="stage">The stage, counted from 0.</param>
    /// <param name="player">Called in each frame, to do what a player would: shoot, freeze, protect.</param>
    /// <param name="limit">Seconds of game time after which the battle is given up.</param>
    public static BattleReport Play(int stage, Action? player = null, float limit = 240)
    {
        var (kills, experience) = (Logic.Killed, Logic.XP);
        var scene = Load(stage);
        var start = Clock.Time;
        while (!IsOver && Clock.Time - start < limit)
        {
            player?.Invoke();
            GameLoop.Step(Frame);
        }
        var hero = Universe.instance?.player?.Get<FighterHealth>();
        var report = new BattleReport(Universe.instance is { IsWon: true },
            (float)(Clock.Time - start), LevelProgressTracker.Instance?.Progress01 ?? 0,
            hero is { Maximum: > 0 } ? (float)hero.Current / hero.Maximum : 0, Logic.Killed - kills, Logic.XP - experience);
        Unload(scene);
        return report;
    }

    private static bool IsOver => Universe.instance is not { IsWon: false } || DataManager.RuntimePlayerLost || EnemiesBalancer.HasFailed;

    /// <summary>Loads the battle of a stage, counted from 0, with its enemies and its music. The next frame is its first one.</summary>
    public static Scene Load(int stage)
    {
        Logic.LevelItemActive = stage;
        DataManager.RuntimePlayerLost = false;
        if (Scenes.Active is null)
        {
            Scenes.Define("Battle run", static scene => scene.Add(new SceneObject("Battle run")));
            Wait(Scenes.Load("Battle run"));
        }
        var loader = new Loader();
        Scenes.Active!.Add(new SceneObject("Loader") { Components = { loader } });
        Wait(loader.StartRoutine(EnemyAddressableRuntime.PrepareStage(stage)));
        if (!EnemyAddressableRuntime.IsPreparedOrCurrent(stage) || !EnemyAddressableRuntime.ActivatePreparedStage(stage))
            throw new InvalidOperationException(
                $"Stage {stage + 1}: {string.Join(" ", [EnemyAddressableRuntime.LastError, .. AssetFiles.Mistakes])}");
        var tracks = MenuManager.ResolveCampaignSceneName(stage);
        Wait(loader.StartRoutine(MusicAddressableRuntime.PrepareBattle(tracks)));
        if (MusicAddressableRuntime.ActivatePreparedBattle(tracks)) MusicAddressableRuntime.CommitActivatedBattle(tracks);
        var load = Scenes.LoadAdditive(SceneName);
        Wait(load);
        EnemyAddressableRuntime.CommitActivatedStage(stage);
        loader.Object.Destroy();
        return load.Scene!;
    }

    public static void Unload(Scene scene) => Wait(Scenes.Unload(scene));

    private static void Wait(IOperation operation)
    {
        while (!operation.IsDone) GameLoop.Step(Frame);
    }
}
