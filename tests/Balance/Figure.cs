namespace Dunmere.Balance;

/// <summary>Something measured, beside its target. It holds when every one of its values does.</summary>
public sealed record Figure(string Name, double Least, double Most, IEnumerable<double> Values)
{
    public bool Holds => Values.Any() && Values.All(value => value >= Least && value <= Most);

    private string Target => double.IsInfinity(Most) ? $"at least {Least:0.##}"
        : Least == 0 ? $"at most {Most:0.##}"
        : $"{Least:0.##} to {Most:0.##}";

    private string Found => Values.Any() ? $"{Values.Average():0.0#} ({Values.Min():0.0#} to {Values.Max():0.0#})" : "never seen";

    public override string ToString() => $"{Name,-70}{Target,-14}{Found,-26}{(Holds ? "holds" : "MISSED")}";
}
