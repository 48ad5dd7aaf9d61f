namespace Engine;

/// <summary>How a sound is made and how it may be played.</summary>
public abstract class SoundRecipe
{
    public string Name { get; init; } = "";

    /// <summary>The track it plays on unless the caller names another.</summary>
    public SoundTrack Track { get; set; } = SoundTrack.Effects;

    public float Volume { get; set; } = 1;

    /// <summary>How many of it may sound together; one more ends the oldest.</summary>
    public int Voices { get; set; } = 4;

    /// <summary>Largest random change of pitch either way, as a share.</summary>
    public float PitchSpread { get; set; }

    /// <summary>Everything that the rendered sound depends on: the same text gives the same sound.</summary>
    public abstract string Text { get; }

    /// <summary>Makes the sound: one or more variants of interleaved stereo samples. Runs on any thread.</summary>
    public abstract float[][] Render();

    /// <summary>Makes the sound into an empty file, as <see cref="SoundData.Open"/> reads it.</summary>
    internal virtual void Write(Stream file)
    {
        var variants = Render();
        SoundData.WriteHeader(file, [.. variants.Select(variant => variant.Length / 2)]);
        foreach (var variant in variants) SoundData.WriteSamples(file, variant);
    }
}
