/*
 * Builds a bare stage for each world, loads it as a scene and runs a camera along it twice, timing
 * only the second pass. One window serves all the worlds, and each figure is yielded before the
 * next world is loaded.
 */
using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>What each world costs by itself while the camera runs through it, in a real window.</summary>
internal sealed class Scenery : Measure
{
    private const int Frames = 60;

    public override IEnumerable<Figure> Run()
    {
        using var window = new WindowHost("Benchmark", 1280, 720, waitForScreen: false);
        foreach (var world in World.All)
        {
            // The camera gets no further than 59 * 1.5 = 88.5, so the ground from -20 to 200
            // reaches beyond both ends of its way.
            var stage = new Stage { world = world.Name, finish = new(150, 0), ground = [new() { left = -20, right = 200 }] };
            var camera = new SceneObject("Camera") { Components = { new Camera { ClearColour = world.Horizon } } };
            Scenes.Define(world.Name, scene => scene.Roots.Add([camera, StageScenery.Create(stage), StageGroundObjects.Create(stage)]));
            Scenes.Load(world.Name);
            // The first pass rasterises what the second one shows.
            Pass();
            var start = Stopwatch.GetTimestamp();
            Pass();
            yield return new($"A frame of the world {world.Name}", Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames, 6, "ms");

            void Pass()
            {
                for (var i = 0; i < Frames; i++)
                {
                    camera.Position = new(i * 1.5f, 4);
                    window.RunFrame();
                }
            }
        }
    }
}
