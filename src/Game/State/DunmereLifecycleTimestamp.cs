namespace Dunmere;

/// <summary>Moments kept as text while the game is away, to tell how long that was.</summary>
public static class DunmereLifecycleTimestamp
{
    public static string Serialize(DateTime utcNow) =>
        utcNow.ToUniversalTime().ToString("O", CultureInfo.InvariantCulture);

    /// <summary>Seconds since the stored moment, below 0 when it lies ahead. Old saves hold the culture's own format.</summary>
    public static bool TryGetElapsedSeconds(string? raw, DateTime utcNow, out double seconds)
    {
        seconds = 0;
        if (string.IsNullOrWhiteSpace(raw)) return false;
        if (!DateTime.TryParseExact(raw, "O", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var then)
            && !DateTime.TryParse(raw, CultureInfo.CurrentCulture, DateTimeStyles.AssumeLocal, out then)) return false;
        seconds = (utcNow.ToUniversalTime() - then.ToUniversalTime()).TotalSeconds;
        return true;
    }
}
