using System.Collections;

namespace Dunmere.Tests;

/// <summary>A fresh game for each test: static services in their first state, and a way to run a routine to its end.</summary>
public abstract class GameTest : EngineTest
{
    private sealed class Runner : Component;

    protected GameTest()
    {
        Phone.Reset();
        Events = new SentEvents();
    }

    protected SentEvents Events { get; }

    /// <summary>Messages logged as errors so far.</summary>
    protected string[] Errors => [.. Lines.Where(l => l.Level == LogLevel.Error).Select(l => l.Message)];

    /// <summary>Starts the whole game without a window, on what the store holds, and steps until the player can use it.</summary>
    protected static HeadlessHost StartGame(int width = 1920, int height = 1080)
    {
        var game = new HeadlessHost(width, height);
        Phone.StartGame();
        return game.Until(() => MenuManager.IsFirstInteractiveReady, what: "The end of the start");
    }

    /// <summary>The same for a player who has seen the story: he comes to the hub at once.</summary>
    protected static HeadlessHost StartGameInHub(int width = 1920, int height = 1080)
    {
        if (Logic.Level == 0) MenuManager.GiveFirstValues();
        Logic.FirstTime = true;
        return StartGame(width, height);
    }

    /// <summary>Starts a routine on an object of its own.</summary>
    protected static Routine Start(IEnumerator routine)
    {
        if (Scenes.Active is null) Open();
        var runner = new Runner();
        Scenes.Active!.Add(new SceneObject("Runner") { Components = { runner } });
        return runner.StartRoutine(routine);
    }

    /// <summary>Steps frames until the routine ends, and tells how many seconds that took.</summary>
    protected static double Run(IEnumerator routine, double limit = 300)
    {
        var start = Clock.RealTime;
        var running = Start(routine);
        while (!running.IsDone && Clock.RealTime - start < limit) Frames(1, 0.05);
        Assert.True(running.IsDone, $"The routine still runs after {limit} seconds.");
        return Clock.RealTime - start;
    }

    /// <summary>Steps frames until something holds.</summary>
    protected static void Until(Func<bool> holds, double limit = 60)
    {
        var start = Clock.RealTime;
        while (!holds() && Clock.RealTime - start < limit) Frames(1, 0.05);
        Assert.True(holds(), $"It does not hold after {limit} seconds.");
    }
}
