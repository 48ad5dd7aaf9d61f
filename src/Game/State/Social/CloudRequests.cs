namespace Dunmere;

/// <summary>
/// Saves and loads of the cloud copy, one after the other: a save asked for during a load waits until the newer copy has
/// been taken over. Each request ends exactly once.
/// </summary>
public sealed class CloudRequests(IGameServicesClient client, bool isVerbose)
{
    private const string SavedGameName = "mysavedata";

    private readonly Queue<(Action<SavedGame> Run, Action<bool> End)> _waiting = [];

    /// <summary>What lies in the cloud has been looked at in this run.</summary>
    private bool _hasRead;

    /// <summary>
    /// Never writes over a copy unread: after a start without a line it may hold far more than this device knows. Then a load
    /// comes first, and the save fails if that does.
    /// </summary>
    public void Save(Action<bool>? callback)
    {
        if (!_hasRead && SocialManager.instance is not { IsCloudLoadInProgress: true }) Load();
        Add(game =>
        {
            if (_hasRead) Write(game);
            else End(false);
        }, success => callback?.Invoke(success));
    }

    /// <summary>Replaces the copy, whatever it holds.</summary>
    public void Overwrite(Action<bool>? callback) => Add(Write, success => callback?.Invoke(success));

    public void Load()
    {
        SocialManager.instance?.NotifyCloudLoadStarted();
        Add(Read, applied => SocialManager.instance?.NotifyCloudLoadFinished(applied));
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
        var bytes = CloudSaveSerializer.BuildSaveBytes(Logic.ConvertToString, extras, isVerbose);
        // By the played time the services choose between copies that two devices made at once.
        var played = TimeSpan.FromSeconds(Logic.KnownProgressSlots.Sum(slot => (long)Logic.LogTime(slot)));
        client.CommitSavedGame(game, $"Saved game at {Clock.Now}", played, bytes, status =>
        {
            var isSaved = Succeeded(status, "save");
            if (isSaved && isVerbose) Log.Info("SavedGame is saved");
            End(isSaved);
        });
    }

    private void Read(SavedGame game)
    {
        if (isVerbose) Log.Info("Loading GameData..");
        client.ReadSavedGame(game, (status, bytes) => End(Succeeded(status, "load") && Apply(bytes)));
    }

    /// <summary>Takes over the copy; true when it held newer progress.</summary>
    private bool Apply(byte[] bytes)
    {
        _hasRead = true;
        // A player who has never saved is no reason to warn.
        if (bytes.Length == 0) return false;
        if (!CloudSaveSerializer.TryApply(bytes, isVerbose, out var isApplied, out _))
            Log.Warning("SavedGame load failed: unable to parse payload.");
        return isApplied;
    }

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
