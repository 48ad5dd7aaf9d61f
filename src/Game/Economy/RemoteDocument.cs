namespace Dunmere;

/// <summary>
/// A remote JSON document that is parsed once for each distinct text. Blank, damaged and invalid texts count as absent, so
/// that the local values hold.
/// </summary>
public sealed class RemoteDocument<T>(string name, RemoteDocument<T>.Normalizer normalize) where T : class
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
        if (normalize(config, out var error)) _config = config;
        else Log.Warning($"{name} is invalid and counts as absent: {error}");
        return _config;
    }
}
