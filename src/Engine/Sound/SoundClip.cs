namespace Engine;

/// <summary>Where the audio data of a clip is.</summary>
public enum AudioDataState { NotLoaded, Loading, Loaded, Failed }

/// <summary>What a test lets go wrong with the audio data of a clip.</summary>
public enum AudioDataFault { None, Refuse, Hang, Fail }

/// <summary>
/// A sound by the name of its recipe. Its audio data is loaded on demand on another thread and arrives on the frame loop.
/// </summary>
public sealed class SoundClip(string name)
{
    private SoundRecipe? _recipe;
    private int _lastVariant;

    public string Name { get; } = name;

    public AudioDataState State { get; private set; }

    /// <summary>Seconds; 0 while the audio data is not there.</summary>
    public float Length => Data?.Length ?? 0;

    internal SoundData? Data { get; private set; }

    internal SoundRecipe Recipe => _recipe ??= SoundBank.Find(Name);

    /// <summary>Starts loading the audio data unless that has been done. False when it can't be started.</summary>
    public bool Load() => State is AudioDataState.Loading or AudioDataState.Loaded || StartLoading();

    private bool StartLoading()
    {
        var fault = SoundManager.Fault?.Invoke(this) ?? AudioDataFault.None;
        if (fault == AudioDataFault.Refuse) return false;
        State = AudioDataState.Loading;
        SoundManager.Remember(this);
        if (fault == AudioDataFault.Hang) return true;
        // When nobody listens, there is nothing to render.
        if (fault == AudioDataFault.Fail || !SoundManager.IsAudible) GameLoop.RunOnFrame(() => Finish(null, fault == AudioDataFault.None));
        else _ = LoadInBackground();
        return true;
    }

    /// <summary>Gives the audio data up. What is playing plays on.</summary>
    public void Unload()
    {
        State = AudioDataState.NotLoaded;
        Data = null;
        _recipe = null;
    }

    /// <summary>Another variant than the last time, when there are several.</summary>
    internal int NextVariant()
    {
        if (Data is not { Variants: > 1 } data) return 0;
        return _lastVariant = (_lastVariant + 1 + SoundManager.Dice.Next(0, data.Variants - 1)) % data.Variants;
    }

    private async Task LoadInBackground()
    {
        var recipe = Recipe;
        // A track takes seconds to render the first time. Nobody waits for that: it counts as there and is heard once it is.
        if (recipe.Track == SoundTrack.Music) GameLoop.RunOnFrame(() => Finish(null, true));
        try
        {
            var data = await Task.Run(() => SoundCache.Get(recipe)).ConfigureAwait(false);
            GameLoop.RunOnFrame(() => Finish(data, true));
        }
        catch (Exception error)
        {
            GameLoop.RunOnFrame(() =>
            {
                Log.Error($"Sound '{Name}': {error.Message}", error);
                Finish(null, false);
            });
        }
    }

    private void Finish(SoundData? data, bool succeeded)
    {
        if (State is AudioDataState.NotLoaded or AudioDataState.Failed) return;
        Data = data;
        State = succeeded ? AudioDataState.Loaded : AudioDataState.Failed;
    }

    public override string ToString() => Name;
}
