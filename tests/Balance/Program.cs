using System.Diagnostics;
using System.Globalization;
using Dunmere.Balance;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

// The game's state is static, so each career has a process of its own: this program again, which answers with the record.
if (args is ["--career", var seed, var purse, var onlyWatches])
{
    var career = new Career(int.Parse(seed), Enum.Parse<Purse>(purse)) { OnlyWatches = bool.Parse(onlyWatches) };
    Console.WriteLine(Json.Write(career.PlayToTheEnd()));
    DurableFile.WaitForDisk();
    if (Directory.Exists(Platform.DataFolder)) Directory.Delete(Platform.DataFolder, recursive: true);
    return 0;
}

// Arguments: how many players of each kind, how many play at once, and the seed of the first.
var players = args.Length > 0 ? int.Parse(args[0]) : 4;
var atOnce = args.Length > 1 ? int.Parse(args[1]) : Environment.ProcessorCount;
var firstSeed = args.Length > 2 ? int.Parse(args[2]) : 1;

var report = new Report(Play(Purse.Nothing), Play(Purse.Ads), Play(Purse.Money), Play(Purse.Nothing, onlyWatches: true));
report.Write(Console.Out);
return report.Figures().All(figure => figure.Holds) ? 0 : 1;

CareerRecord[] Play(Purse purse, bool onlyWatches = false)
{
    var records = new CareerRecord[players];
    Parallel.For(0, players, new() { MaxDegreeOfParallelism = atOnce }, i =>
    {
        string[] arguments = [typeof(Career).Assembly.Location, "--career", $"{firstSeed + i}", $"{purse}", $"{onlyWatches}"];
        using var player = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        var answer = player.StandardOutput.ReadToEnd();
        player.WaitForExit();
        if (player.ExitCode != 0) throw new InvalidOperationException($"The career has failed: {string.Join(' ', arguments[1..])}");
        records[i] = Json.Read<CareerRecord>(answer)!;
    });
    return records;
}
