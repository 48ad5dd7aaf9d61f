/*
 * Plays a remote configuration service in two steps: FetchAsync brings values from the template
 * into the store, and ActivateAsync makes them the ones GetValue answers with. The store is read
 * from a file beside the template at construction and saved after a fetch or a changed activation,
 * so both sets of values outlast the run. Info tells how the last fetch went, and defaults stand
 * in for keys that have no active value.
 */
using vendrel.firebase;

namespace Dunmere.StandIns;

/// <summary>
/// The vendor's remote configuration over a template file. Like the real one it answers from what it fetched last while
/// that is young enough, refuses too many fetches, and keeps the activated values for the next run.
/// </summary>
public sealed class LocalFirebase(string templatePath) : IFirebaseApp, IFirebaseRemoteConfig
{
    /// <summary>
    /// For "remote_config.json" this is "remote_config.kept.json". A field initializer can't use
    /// another instance field, so the next line derives the path again; both must agree.
    /// </summary>
    private readonly string _storePath = Path.ChangeExtension(templatePath, ".kept.json");
    private readonly Store _store = Load(Path.ChangeExtension(templatePath, ".kept.json"));
    private IReadOnlyDictionary<string, string> _defaults = new Dictionary<string, string>();

    public FirebaseFetchInfo Info { get; private set; } = new(default, FirebaseFetchStatus.Pending, FirebaseFetchFailure.Invalid);

    public bool HasDefaultApp => true;

    public void SetLogLevel(LogLevel level) => EventLog.Write("firebase", "log_level", ("level", level));

    public async Task<FirebaseDependencyStatus> CheckAndFixDependenciesAsync()
    {
        // Without a file the template's own defaults apply: available, after 0.05 seconds.
        var template = File.Exists(templatePath) ? RemoteTemplate.ReadOrDefault(templatePath) : new();
        await GameLoop.Delay(template.checkSeconds);
        return template.available ? FirebaseDependencyStatus.Available : FirebaseDependencyStatus.Unavailable;
    }

    public Task SetDefaultsAsync(IReadOnlyDictionary<string, string> defaults)
    {
        _defaults = defaults;
        // Only the time is taken from the store, so the game sees the age of values fetched in an
        // earlier run. The status stays as it was.
        Info = Info with { FetchTime = _store.fetchTime };
        return Task.CompletedTask;
    }

    public async Task FetchAsync(TimeSpan minimumInterval)
    {
        // Taken once, before the delay, so the age check, the hourly count and the stored time
        // share one moment.
        var now = Clock.UtcNow;
        // What was fetched while the clock ran fast is of no known age.
        _store.fetches.RemoveAll(time => time > now);
        // With an interval of an hour, values fetched 20 minutes ago are answered from the store
        // without reading the template, and values exactly an hour old are fetched again. An
        // interval of zero makes each call go on to the fetch.
        if (_store.fetched.Count > 0 && _store.fetchTime <= now && now - _store.fetchTime < minimumInterval)
        {
            Info = new(_store.fetchTime, FirebaseFetchStatus.Success, FirebaseFetchFailure.Invalid);
            return;
        }
        try
        {
            var template = RemoteTemplate.Read(templatePath);
            await GameLoop.Delay(template.fetchSeconds);
            // Counts over a sliding hour. With a limit of 2 and fetches at 10:00 and 10:30, one at
            // 10:50 is refused; at 11:00 the first is a full hour old and drops out, so that one
            // passes. Refused fetches are not counted.
            _store.fetches.RemoveAll(t => now - t >= TimeSpan.FromHours(1));
            if (template.answer == RemoteAnswer.Throttled || _store.fetches.Count >= template.mostFetchesAnHour)
            {
                // Throttling returns normally, so a caller learns of it from Info alone; other
                // failures are thrown.
                Info = new(_store.fetchTime, FirebaseFetchStatus.Failure, FirebaseFetchFailure.Throttled);
                return;
            }
            // Thrown into the catch below, so a failure on request takes the same path as a real
            // one.
            if (template.answer == RemoteAnswer.Error) throw new IOException("The template asks for a failure.");
            _store.fetches.Add(now);
            _store.fetchTime = now;
            _store.fetched = template.Texts();
            Save();
            Info = new(now, FirebaseFetchStatus.Success, FirebaseFetchFailure.Invalid);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"The remote configuration could not be fetched: {error.Message}");
            Info = new(_store.fetchTime, FirebaseFetchStatus.Failure, FirebaseFetchFailure.Error);
            // Info is set before this, so a caller that catches the error can already read the
            // failure there.
            throw;
        }
    }

    public Task<bool> ActivateAsync()
    {
        // A dictionary promises no order, so both sides are sorted by key before their pairs are
        // compared.
        var changed = !_store.fetched.OrderBy(v => v.Key).SequenceEqual(_store.active.OrderBy(v => v.Key));
        // Both fields now hold the same dictionary. That works because a fetch puts a new one in
        // place of fetched and doesn't alter the old one.
        _store.active = _store.fetched;
        if (changed) Save();
        return Task.FromResult(changed);
    }

    public (string? Text, FirebaseValueSource Source) GetValue(string key) =>
        _store.active.TryGetValue(key, out var text) ? (text, FirebaseValueSource.Remote)
        : _defaults.TryGetValue(key, out text) ? (text, FirebaseValueSource.Default)
        : (null, FirebaseValueSource.Static);

    private void Save() => File.WriteAllText(_storePath, Json.Write(_store));

    /// <summary>
    /// A missing or unreadable file gives an empty store, so the first fetch isn't held back by an
    /// age.
    /// </summary>
    private static Store Load(string path)
    {
        try
        {
            return File.Exists(path) ? Json.TryRead<Store>(File.ReadAllText(path), path) ?? new() : new();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The kept remote values can't be read: {error.Message}");
            return new();
        }
    }

    private sealed class Store
    {
        public DateTime fetchTime;
        public List<DateTime> fetches = [];
        public Dictionary<string, string> fetched = [];
        public Dictionary<string, string> active = [];
    }
}
