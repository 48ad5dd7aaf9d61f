using System.Text.RegularExpressions;

namespace Dunmere.Benchmarks;

/// <summary>What the program takes of the machine's memory, in megabytes.</summary>
/// <param name="Private">What nobody else can have while the program runs.</param>
/// <param name="Resident">The same with the copies of files, libraries above all, which the system drops when it needs room.</param>
internal readonly record struct Memory(double Private, double Resident)
{
    private const double MostPrivate = 200;

    public static Memory Now
    {
        get
        {
            var kilobytes = Regex.Matches(File.ReadAllText("/proc/self/status"), @"^Rss(\w+):\s+(\d+) kB", RegexOptions.Multiline)
                .ToDictionary(line => line.Groups[1].Value, line => double.Parse(line.Groups[2].Value));
            return new((kilobytes["Anon"] + kilobytes["Shmem"]) / 1024, kilobytes.Values.Sum() / 1024);
        }
    }

    public static Memory Most(Memory a, Memory b) => new(Math.Max(a.Private, b.Private), Math.Max(a.Resident, b.Resident));

    /// <param name="slack">What a long game may take beyond a single scene.</param>
    public Figure[] Figures(string what, double slack = 0) =>
        [new(what, Private, MostPrivate + slack, "MB"), new("  the same with copies of files", Resident, null, "MB")];
}
