namespace Dunmere;

/// <summary>
/// A remote JSON document that is parsed once for each distinct text. Blank, damaged and invalid texts count as absent, so
/// that the local values hold.
/// </summary>
/// <param name="complete">Fills in what depends on the text itself, before the record is checked.</param>
public sealed class RemoteDocument<T>(string name, RemoteDocument<T>.Normalizer? normalize = null, Action<T, string>? complete = null)
    where T : class
{
    /// <summary>Brings a parsed document into its bounds, or says what is wrong with it.</summary>
    public delegate bool Normalizer(T? config, out string error);

    private string _text = "";
    private T? _config;

    /// <summary>Hears why a text could not be read.</summary>
    public Action<string> Damaged { get; init; } = error => Log.Warning($"{name} is damaged and counts as absent: {error}");

    /// <summary>Hears why a document that could be read is set aside.</summary>
    public Action<string> Rejected { get; init; } = error => Log.Warning($"{name} is invalid and counts as absent: {error}");

    /// <summary>This text was the last one read.</summary>
    public bool Knows(string? text) => (text ?? "") == _text;

    public T? Read(string? text)
    {
        if (Knows(text)) return _config;
        _text = text ??= "";
        _config = null;
        if (Json.TryRead<T>(text, Damaged) is not { } config) return null;
        complete?.Invoke(config, text);
        if (normalize is null || normalize(config, out var error)) _config = config;
        else Rejected(error);
        return _config;
    }
}
