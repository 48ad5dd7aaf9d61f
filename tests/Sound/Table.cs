namespace Dunmere.Sound;

/// <summary>One figure of each recording, and between what it should lie.</summary>
public sealed record Mark(string Title, Func<Recording, double> Measure, double Least = double.NegativeInfinity,
    double Most = double.PositiveInfinity)
{
    public string Target => (double.IsFinite(Least), double.IsFinite(Most)) switch
    {
        (true, true) => Invariant($"{Least}..{Most}"),
        (true, false) => Invariant($"≥ {Least}"),
        (false, true) => Invariant($"≤ {Most}"),
        _ => "",
    };
}

/// <summary>Recordings of one kind, a line for each, under the targets of that kind.</summary>
public sealed class Table(string title, params Mark[] marks)
{
    private const int Name = 24, Width = 9;

    /// <summary>Prints the table. False when a figure misses its target; an exclamation mark stands behind it.</summary>
    public bool Write(IEnumerable<Recording> recordings)
    {
        var missed = 0;
        Console.WriteLine();
        Console.WriteLine(title.PadRight(Name) + string.Concat(marks.Select(mark => mark.Title.PadLeft(Width))));
        Console.WriteLine("".PadRight(Name) + string.Concat(marks.Select(mark => mark.Target.PadLeft(Width))));
        foreach (var recording in recordings)
        {
            Console.Write(recording.Name.PadRight(Name));
            foreach (var mark in marks)
            {
                var value = Math.Round(mark.Measure(recording), 1) + 0.0;
                var holds = value >= mark.Least && value <= mark.Most;
                if (!holds) missed++;
                Console.Write((Invariant($"{value:0.#}") + (holds ? " " : "!")).PadLeft(Width));
            }
            Console.WriteLine();
        }
        return missed == 0;
    }
}
