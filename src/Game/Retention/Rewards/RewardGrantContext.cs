namespace Dunmere;

/// <summary>Names where the rewards come from that are being granted, so that they reach the right ledger.</summary>
public static class RewardGrantContext
{
    public const string Quest = "quest", Daily = "daily";

    private static string? _currentSource;

    public static string CurrentSource => _currentSource ?? "";

    public static Scope Use(string? source) => new(source);

    /// <summary>Puts back the source that it found.</summary>
    public readonly struct Scope : IDisposable
    {
        private readonly string? _previousSource;

        internal Scope(string? source) => (_previousSource, _currentSource) = (_currentSource, source);

        public void Dispose() => _currentSource = _previousSource;
    }
}
