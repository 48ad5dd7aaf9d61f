namespace Dunmere.Benchmarks;

/// <summary>One thing to measure. Every class of this kind in the project is run; a new one needs no other line.</summary>
internal abstract class Measure
{
    /// <summary>Later ones come further down; what takes minutes comes last.</summary>
    public virtual int Order => 0;

    public abstract IEnumerable<Figure> Run();
}

/// <summary>A measured number beside the one that it has to keep.</summary>
internal readonly record struct Figure(string What, double Measured, double Target, string Unit, bool IsLeast = false)
{
    public bool Holds => IsLeast ? Measured >= Target : Measured <= Target;
}
