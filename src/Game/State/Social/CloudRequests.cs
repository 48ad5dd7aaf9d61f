namespace Dunmere;

/// <summary>
/// Saves and loads of the cloud copy, one after the other: a save asked for during a load waits until the newer copy has
/// been taken over. Each request ends exactly once.
/// </summary>
public sealed class CloudRequests(IGameServicesClient client, bool isVerbose)
{
    private const string SavedGameName = "mysavedata";

    private readonly Queue<(Action<SavedGame> Run, Action<bool> End)> _waiting = [];

    /// <summary>The version of the copy that this device has read or written last.</summary>
    private string? _known;

    /// <summary>The copy that was taken over last brought only other heroes than the one at play.</summary>
    private bool _hasHeroStayed;

    /// <summary>
    /// Never writes over a copy unread: another device may have played on since this one was here. What is ahead is taken over
    /// first, and the save fails if it can't be read.
    /// </summary>
    public void Save(Action<bool>? callback) => Add(game =>
    {
        if (game.Version == _known)
        {
            Write(game);
            return;
        }
        SocialManager.instance?.NotifyCloudLoadStarted();
        Read(game, (isRead, isApplied) =>
        {
            Finish(isApplied);
            if (isRead) Write(game);
            else End(false);
        });
    }, success => callback?.Invoke(success));

    /// <summary>Replaces the copy, whatever it holds.</summary>
    public void Overwrite(Action<bool>? callback) => Add(Write, success => callback?.Invoke(success));

    public void Load()
    {
        SocialManager.instance?.NotifyCloudLoadStarted();
        Add(game => Read(game, (_, isApplied) => End(isApplied)), Finish);
    }

    private void Add(Action<SavedGame> run, Action<bool> end)
    {
        _waiting.Enqueue((run, end));
        if (_waiting.Count == 1) Open();
    }

    private void Open() => client.OpenSavedGame(SavedGameName, (status, game) =>
    {
        if (Succeeded(status, "open") && game is not null) _waiting.Peek().Run(game);
        else End(false);
    });

    private void Write(SavedGame game)
    {
        if (isVerbose) Log.Info("Saving GameData..");
        var extras = CloudSaveExtrasRegistry.CollectEntries(isVerbose);
        var state = SaveState.CaptureFromPreferences();
        var bytes = CloudSaveSerializer.BuildSaveBytes(Logic.ConvertToString, extras, isVerbose);
        // By the played time the services choose between copies that two devices made at once.
        var played = TimeSpan.FromSeconds(Logic.KnownProgressSlots.Sum(slot => (long)Logic.LogTime(slot)));
        client.CommitSavedGame(game, $"Saved game at {Clock.Now}", played, bytes, (status, saved) =>
        {
            var isSaved = Succeeded(status, "save");
            if (isSaved) _known = saved?.Version;
            if (isSaved) state.NoteInCloud();
            if (isSaved && isVerbose) Log.Info("SavedGame is saved");
            End(isSaved);
        });
    }

    /// <param name="game">The copy that was opened.</param>
    /// <param name="done">Hears whether it was read, and whether it held newer progress, which was taken over.</param>
    private void Read(SavedGame game, Action<bool, bool> done)
    {
        if (isVerbose) Log.Info("Loading GameData..");
        client.ReadSavedGame(game, (status, bytes) =>
        {
            var isRead = Succeeded(status, "load");
            if (isRead) _known = game.Version;
            done(isRead, isRead && Apply(bytes));
        });
    }

    private bool Apply(byte[] bytes)
    {
        // A player who has never saved is no reason to warn.
        if (bytes.Length == 0) return false;
        var (played, heroes) = (Logic.progressSlot, new HashSet<string>());
        if (!CloudSaveSerializer.TryApply(bytes, isVerbose, out var isApplied, out _, heroes))
            Log.Warning("SavedGame load failed: unable to parse payload.");
        _hasHeroStayed = !heroes.Contains(played);
        return isApplied;
    }

    private void Finish(bool isApplied) => SocialManager.instance?.NotifyCloudLoadFinished(isApplied, isApplied && _hasHeroStayed);

    private void End(bool success)
    {
        var (_, end) = _waiting.Dequeue();
        if (_waiting.Count > 0) Open();
        end(success);
    }

    private static bool Succeeded(GameServicesStatus status, string what)
    {
        if (status != GameServicesStatus.Success) Log.Info($"Can't {what} SavedGame, status: {status}");
        return status == GameServicesStatus.Success;
    }
}
