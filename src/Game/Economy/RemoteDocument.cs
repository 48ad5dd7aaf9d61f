namespace Dunmere;

/// <summary>
/// A remote JSON document that is parsed once for each distinct text. Blank, damaged and invalid texts count as absent, so
/// that the local values hold.
/// </summary>
/// <param name="complete">Fills in what depends on the text itself, before the record is checked.</param>
public sealed class RemoteDocument<T>(string name, RemoteDocument<T>.Normalizer normalize, Action<T, string>? complete = null)
    where T : class
{
    /// <summary>Brings a parsed document into its bounds, or says what is wrong with it.</summary>
    public delegate bool Normalizer(T? config, out string error);

    private string _text = "";
    private T? _config;

    public T? Read(string? text)
    {
        text ??= "";
        if (text == _text) return _config;
        _text = text;
        _config = null;
        if (Json.TryRead<T>(text, name) is not { } config) return null;
        complete?.Invoke(config, text);
        if (normalize(config, out var error)) _config = config;
        else Log.Warning($"{name} is invalid and counts as absent: {error}");
        return _config;
    }
}
