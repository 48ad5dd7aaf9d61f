namespace Dunmere.Benchmarks;

/// <summary>One thing to measure. Every class of this kind in the project is run; a new one needs no other line.</summary>
internal abstract class Measure
{
    /// <summary>Later ones come further down; what takes minutes comes last.</summary>
    public virtual int Order => 0;

    public abstract IEnumerable<Figure> Run();
}

/// <summary>A measured number beside the one that it has to keep. One without a target only explains the others.</summary>
internal readonly record struct Figure(string What, double Measured, double? Target, string Unit, bool IsLeast = false)
{
    public bool Holds => Target is null || (IsLeast ? Measured >= Target : Measured <= Target);

    public override string ToString()
    {
        var target = Target is null ? "" : $"{(IsLeast ? "≥" : "≤")} {Target:0.##} {Unit}";
        return $"{What,-50}{$"{Measured:0.##} {Unit}",16}{target,16}{(Holds ? "" : "  missed")}";
    }
}
