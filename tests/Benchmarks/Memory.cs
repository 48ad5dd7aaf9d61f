using System.Text.RegularExpressions;

namespace Dunmere.Benchmarks;

/// <summary>What the program takes of the machine's memory, in megabytes.</summary>
/// <param name="Resident">All that is there for it. A good part are copies of files, which the system drops when it needs room.</param>
/// <param name="Private">What nobody else can have while the program runs.</param>
internal readonly record struct Memory(double Resident, double Private)
{
    public static Memory Now
    {
        get
        {
            var kilobytes = Regex.Matches(File.ReadAllText("/proc/self/status"), @"^Rss(\w+):\s+(\d+) kB", RegexOptions.Multiline)
                .ToDictionary(line => line.Groups[1].Value, line => double.Parse(line.Groups[2].Value));
            return new(kilobytes.Values.Sum() / 1024, (kilobytes["Anon"] + kilobytes["Shmem"]) / 1024);
        }
    }

    public static Figure ResidentFigure(string what, double megabytes) => new(what, megabytes, 300, "MB");
    public static Figure PrivateFigure(string what, double megabytes) => new(what, megabytes, 200, "MB");
}
