using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Dunmere.Balance;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

// The game's state is static, so those who play at once have a process each: this program again. It reads a seed and a player's
// habits from each line, and answers with the record of his career. With the number of a stage, he plays one that ends there.
if (args is ["--careers"] or ["--career", _, _, _])
{
    if (args is [_, var only, var who, var stage])
    {
        var career = new Career(int.Parse(only), Json.Read<Habits>(who));
        career.Play(int.Parse(stage));
        Console.WriteLine(Json.Write(career.Record));
    }
    else
    {
        while (Console.ReadLine()?.Split(' ', 2) is [var seed, var habits])
            Console.WriteLine(Json.Write(new Career(int.Parse(seed), Json.Read<Habits>(habits)).PlayToTheEnd()));
    }
    DurableFile.WaitForDisk();
    if (Directory.Exists(Platform.DataFolder)) Directory.Delete(Platform.DataFolder, recursive: true);
    return 0;
}

// Arguments: how many players of each kind, how many play at once, and the seed of the first.
var players = args.Length > 0 ? int.Parse(args[0]) : Report.EnoughPlayers;
var atOnce = args.Length > 1 ? int.Parse(args[1]) : Environment.ProcessorCount;
var firstSeed = args.Length > 2 ? int.Parse(args[2]) : 1;

var report = new Report(Play(
[
    .. Report.Kinds,
    .. Enum.GetValues<Feature>().Where(feature => feature != Feature.None).Select(feature => new Habits { Unused = feature }),
]));
report.Write(Console.Out);
if (players < Report.EnoughPlayers)
{
    Console.WriteLine($"With fewer than {Report.EnoughPlayers} players of each kind, luck alone misses a row: this is no judgement.");
    return 2;
}
return report.Figures().All(figure => figure.Holds) ? 0 : 1;

Dictionary<Habits, CareerRecord[]> Play(Habits[] kinds)
{
    var records = kinds.ToDictionary(kind => kind, _ => new CareerRecord[players]);
    var waiting = new ConcurrentQueue<(Habits Kind, int Player)>(
        kinds.SelectMany(kind => Enumerable.Range(0, players).Select(player => (kind, player))));
    Parallel.For(0, atOnce, new() { MaxDegreeOfParallelism = atOnce }, _ =>
    {
        using var process = Process.Start(new ProcessStartInfo("dotnet", [typeof(Career).Assembly.Location, "--careers"])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true,
        })!;
        while (waiting.TryDequeue(out var next))
        {
            var order = $"{firstSeed + next.Player} {Json.Write(next.Kind)}";
            process.StandardInput.WriteLine(order);
            records[next.Kind][next.Player] = Json.Read<CareerRecord>(process.StandardOutput.ReadLine())
                ?? throw new InvalidOperationException($"The career has failed: {order}");
        }
        process.StandardInput.Close();
        process.WaitForExit();
    });
    return records;
}
