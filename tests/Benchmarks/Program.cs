using System.Diagnostics;
using Dunmere.Benchmarks;
using Dunmere.Desktop.Tests;

// Prints what the game has to hold beside what it does on this machine. Names of measures as arguments run only those,
// and --list tells which there are.
const string Alone = "--alone", List = "--list";

if (args is [Startup.Argument, ..])
{
    Startup.Play(args);
    return 0;
}

Log.Threshold = LogLevel.Error;
var measures = typeof(Measure).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Measure)) && !t.IsAbstract).OrderBy(t => t.Name)
    .Select(t => (Measure)Activator.CreateInstance(t)!).OrderBy(m => m.Order).ToArray();
string[] names = [.. measures.Select(m => m.GetType().Name)], wanted = args is [Alone, ..] ? args[1..] : args;
if (args is [List])
{
    Console.WriteLine(string.Join('\n', names));
    return 0;
}
if (wanted.Except(names, StringComparer.OrdinalIgnoreCase).FirstOrDefault() is { } unknown)
{
    Console.Error.WriteLine($"There is no measure '{unknown}': {List} tells which there are.");
    return 1;
}
if (wanted.Length > 0) measures = [.. measures.Where(m => wanted.Contains(m.GetType().Name, StringComparer.OrdinalIgnoreCase))];

var holds = true;
if (args is [Alone, _])
{
    foreach (var figure in measures.Single().Run())
    {
        holds &= figure.Holds;
        Console.WriteLine(figure);
    }
    return holds ? 0 : 1;
}

using var display = new VirtualDisplay();
AppDomain.CurrentDomain.UnhandledException += (_, _) => display.Dispose();
// Everything is mixed as for a loudspeaker, and nothing is heard.
VirtualDisplay.SetVariable("SDL_AUDIO_DRIVER", "dummy");
RealGame.RenderSounds();
Console.WriteLine($"{"",-50}{"measured",16}{"target",16}");
foreach (var measure in measures)
{
    // Each in a process of its own, so that none is charged with the memory of another.
    using var process = Process.Start(Environment.ProcessPath!, [Alone, measure.GetType().Name]);
    process.WaitForExit();
    holds &= process.ExitCode == 0;
}
return holds ? 0 : 1;
