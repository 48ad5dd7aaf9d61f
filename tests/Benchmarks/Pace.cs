namespace Dunmere.Benchmarks;

/// <summary>How some hundred frames went.</summary>
/// <param name="Slowest">Milliseconds of the slowest frame in a hundred.</param>
/// <param name="Work">Milliseconds of all cores for a frame. Unlike the rate, this says something on a busy machine too.</param>
internal readonly record struct Pace(double Rate, double Slowest, double Work, double Garbage, Memory Memory)
{
    private const double MostGarbage = 2;

    public Figure[] OfBattle(string what) => [RateFigure(what, 120), new("  slowest of 100 frames", Slowest, 20, "ms"), .. Costs];

    public Figure[] OfScreen(string what) => [RateFigure(what, 100), .. Costs];

    private Figure[] Costs =>
    [
        new("  time of all cores for a frame", Work, null, "ms"),
        new("  garbage in a frame", Garbage, MostGarbage, "KB"),
        .. Memory.Figures("  private memory"),
    ];

    private Figure RateFigure(string what, double least) => new(what, Rate, least, "fps", IsLeast: true);
}
