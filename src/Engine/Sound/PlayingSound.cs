namespace Engine;

/// <summary>A sound that plays or has played. Once it is over, every operation on it is without effect.</summary>
public readonly struct PlayingSound
{
    private readonly Voice? _voice;
    private readonly int _generation;

    internal PlayingSound(Voice voice)
    {
        _voice = voice;
        _generation = voice.Generation;
    }

    public bool IsPlaying => Live is not null;
    public SoundClip? Clip => Live?.Clip;

    /// <summary>Goes to a new volume within a moment, so that no step is heard.</summary>
    public float Volume
    {
        get => Live?.Volume ?? 0;
        set
        {
            if (Live is { } voice) voice.Volume = Math.Max(value, 0);
        }
    }

    /// <summary>Speed of the playback: 2 is an octave higher and half as long.</summary>
    public float Pitch
    {
        get => Live?.Pitch ?? 0;
        set
        {
            if (Live is { } voice) voice.Pitch = Math.Clamp(value, Voice.LowestPitch, Voice.HighestPitch);
        }
    }

    /// <summary>Lets music go to a passage of its score and repeat that. Without one of that name it plays as a whole.</summary>
    public void KeepTo(string passage)
    {
        if (Live is not { } voice) return;
        var seconds = (voice.Clip?.Recipe as MusicScore)?.Passage(passage);
        lock (SoundManager.Gate) voice.Passage = seconds is var (from, to) ? (from * SoundData.Rate, to * SoundData.Rate) : null;
    }

    /// <summary>Ends the sound, after some real seconds of growing quieter, and gives its id free at once.</summary>
    public void Stop(float fade = 0) => Live?.FadeOut(fade);

    private Voice? Live => _voice is { Clip: not null, IsEnding: false } && _voice.Generation == _generation ? _voice : null;
}
