/*
 * Answers remote config requests from a template file, which is read anew at each request. Values
 * arrive after the delay the template sets, and GetRemoteConfig gives the caller's fallback until
 * then.
 */
using vendrel.bytebrew;

namespace Dunmere.StandIns;

/// <summary>The vendor's remote configs over a template file.</summary>
public sealed class LocalByteBrew(string templatePath) : IByteBrewRemoteConfig
{
    /// <summary>
    /// Null until a request succeeds. A later request that fails leaves the earlier values in
    /// place.
    /// </summary>
    private Dictionary<string, string>? _values;

    public bool IsPresent => File.Exists(templatePath);
    public bool IsInitialized { get; private set; }
    public bool HasRemoteConfigs => _values is not null;

    public async void Initialize()
    {
        await GameLoop.Delay(0.05);
        IsInitialized = true;
    }

    /// <summary>
    /// The caller can't await this or catch its errors, so file errors end here in a warning. The
    /// callback runs only when values came.
    /// </summary>
    public async void RequestRemoteConfigs(Action updated)
    {
        try
        {
            var template = RemoteTemplate.Read(templatePath);
            await GameLoop.Delay(template.fetchSeconds);
            if (template.answer != RemoteAnswer.Values) return;
            _values = template.Texts();
            updated();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"The remote configs could not be fetched: {error.Message}");
        }
    }

    public string? GetRemoteConfig(string key, string fallback) => _values?.GetValueOrDefault(key) ?? fallback;
}
