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

    /// <summary>Where it is in its clip.</summary>
    public double Seconds => Live?.Seconds ?? 0;

    /// <summary>The passage of its score that music keeps to; empty for all of it.</summary>
    public string Passage => Live?.Passage ?? "";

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

    /// <summary>
    /// Lets music go to a passage of its score and repeat that; without one of that name it plays as a whole. Either goes on
    /// where it was left the last time.
    /// </summary>
    public void KeepTo(string passage)
    {
        if (Live is { } voice) SoundManager.KeepTo(voice, passage);
    }

    /// <summary>Ends the sound, after some real seconds of growing quieter, and gives its id free at once.</summary>
    public void Stop(float fade = 0)
    {
        // The device's thread ends fades, and would take this one for the last.
        lock (SoundManager.Gate) Live?.FadeOut(fade);
    }

    private Voice? Live => _voice is { Clip: not null, IsEnding: false } && _voice.Generation == _generation ? _voice : null;
}
