using System.Diagnostics;
using System.Globalization;
using Dunmere.Balance;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

// The game's state is static, so each career has a process of its own: this program again, which answers with the record.
// With the number of a stage behind them, it is a short one that ends there.
if (args is ["--career", var seed, var habits, .. var end])
{
    var career = new Career(int.Parse(seed), Json.Read<Habits>(habits));
    if (end is [var stage]) career.Play(int.Parse(stage));
    else career.PlayToTheEnd();
    Console.WriteLine(Json.Write(career.Record));
    DurableFile.WaitForDisk();
    if (Directory.Exists(Platform.DataFolder)) Directory.Delete(Platform.DataFolder, recursive: true);
    return 0;
}

// Arguments: how many players of each kind, how many play at once, and the seed of the first.
var players = args.Length > 0 ? int.Parse(args[0]) : 4;
var atOnce = args.Length > 1 ? int.Parse(args[1]) : Environment.ProcessorCount;
var firstSeed = args.Length > 2 ? int.Parse(args[2]) : 1;

var report = new Report(Play(
[
    .. Report.Kinds,
    .. Enum.GetValues<Feature>().Where(feature => feature != Feature.None).Select(feature => new Habits { Unused = feature }),
]));
report.Write(Console.Out);
return report.Figures().All(figure => figure.Holds) ? 0 : 1;

Dictionary<Habits, CareerRecord[]> Play(Habits[] kinds)
{
    var records = kinds.ToDictionary(kind => kind, _ => new CareerRecord[players]);
    Parallel.For(0, kinds.Length * players, new() { MaxDegreeOfParallelism = atOnce }, i =>
    {
        var (kind, player) = (kinds[i / players], i % players);
        string[] arguments = [typeof(Career).Assembly.Location, "--career", $"{firstSeed + player}", Json.Write(kind)];
        using var career = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        var answer = career.StandardOutput.ReadToEnd();
        career.WaitForExit();
        if (career.ExitCode != 0) throw new InvalidOperationException($"The career has failed: {string.Join(' ', arguments[1..])}");
        records[kind][player] = Json.Read<CareerRecord>(answer)!;
    });
    return records;
}
