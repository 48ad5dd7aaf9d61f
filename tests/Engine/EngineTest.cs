using System.Diagnostics;

namespace Engine.Tests;

/// <summary>A fresh engine for each test, and a log of what happened in it.</summary>
public abstract class EngineTest : IDisposable
{
    protected readonly List<string> Seen = [];
    protected readonly List<LogLine> Lines = [];

    /// <summary>How long another thread or program may take. Only a failing test waits it out, so a busy machine fails none.</summary>
    protected static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    protected EngineTest()
    {
        GameLoop.Reset();
        // Each run of a test meets the same luck, on the same day.
        Chance.Source = new SeededChance(1);
        Clock.Wall = new ManualClock(new DateTime(2026, 1, 5, 12, 0, 0));
        Log.ToConsole = false;
        Log.Written += Lines.Add;
    }

    public void Dispose()
    {
        DurableFile.WaitForDisk();
        if (Directory.Exists(Platform.DataFolder)) Directory.Delete(Platform.DataFolder, recursive: true);
        GameLoop.Reset();
        GC.SuppressFinalize(this);
    }

    protected static void Frames(int count, double seconds = 0.02)
    {
        for (var i = 0; i < count; i++) GameLoop.Step(seconds);
    }

    /// <summary>Waits for what happens outside the game's own clocks, and does <paramref name="meanwhile"/> again and again.</summary>
    protected static void Eventually(Func<bool> holds, Action? meanwhile = null)
    {
        var since = Stopwatch.GetTimestamp();
        while (!holds())
        {
            Assert.True(Stopwatch.GetElapsedTime(since) < Patience, "It never came true.");
            meanwhile?.Invoke();
            Thread.Sleep(1);
        }
    }

    /// <summary>Loads a scene alone, made of the given roots, and steps the frame in which it arrives.</summary>
    protected static Scene Open(params SceneObject[] roots)
    {
        Scenes.Define("Test", scene => scene.Roots.Add(roots));
        var load = Scenes.Load("Test");
        Frames(1);
        return load.Scene!;
    }

    protected SceneObject Probe(string name) => new(name) { Components = { new Probe(name, Seen) } };
}

/// <summary>Writes down each callback it gets.</summary>
public class Probe(string name, List<string> seen) : Component
{
    public Action? Created;
    public Action? FrameRuns;

    protected override void OnCreated() { seen.Add($"{name} created"); Created?.Invoke(); }
    protected override void OnEnabled() => seen.Add($"{name} enabled");
    protected override void OnStart() => seen.Add($"{name} start");
    protected override void OnPhysicsStep() => seen.Add($"{name} step");
    protected override void OnFrame() { seen.Add($"{name} frame"); FrameRuns?.Invoke(); }
    protected override void OnLateFrame() => seen.Add($"{name} late");
    protected override void OnDisabled() => seen.Add($"{name} disabled");
    protected override void OnDestroyed() => seen.Add($"{name} destroyed");
}
