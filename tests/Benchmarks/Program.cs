using Dunmere.Benchmarks;
using Dunmere.Desktop.Tests;

if (args.Length > 0 && args[0] == Startup.Argument)
{
    Startup.Play(args);
    return 0;
}

// Prints what the game has to hold beside what it does on this machine. Names of measures as arguments run only those.
using var display = new VirtualDisplay();
AppDomain.CurrentDomain.UnhandledException += (_, _) => display.Dispose();
var all = typeof(Measure).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Measure))).OrderBy(t => t.Name)
    .Where(t => args.Length == 0 || args.Contains(t.Name, StringComparer.OrdinalIgnoreCase))
    .Select(t => (Measure)Activator.CreateInstance(t)!).OrderBy(m => m.Order).ToArray();

var holds = true;
Console.WriteLine($"{"",-50}{"measured",16}{"target",16}");
foreach (var measure in all)
{
    GameLoop.Reset();
    Log.Threshold = LogLevel.Error;
    foreach (var figure in measure.Run())
    {
        holds &= figure.Holds;
        var target = $"{(figure.IsLeast ? "≥" : "≤")} {figure.Target:0.##} {figure.Unit}";
        Console.WriteLine($"{figure.What,-50}{$"{figure.Measured:0.##} {figure.Unit}",16}{target,16}{(figure.Holds ? "" : "  missed")}");
    }
}
return holds ? 0 : 1;
