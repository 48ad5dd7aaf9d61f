namespace Engine;

public static partial class SoundManager
{
    private static double _silentFrames;

    /// <summary>Opens the machine's sound device. Without one the game runs on in silence, with one line in the log.</summary>
    public static void Open()
    {
        IsAudible = SoundDevice.Open();
        AppState.Quitting += Close;
    }

    public static void Close()
    {
        SoundDevice.Close();
        IsAudible = false;
    }

    /// <summary>Fills a buffer of interleaved stereo samples with what is heard next. Runs on the device's thread.</summary>
    public static void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (Gate)
            for (var at = 0; at < stereo.Length; at += Voice.Block * 2)
            {
                var part = stereo.Slice(at, Math.Min(Voice.Block * 2, stereo.Length - at));
                foreach (var voice in Voices)
                    if (voice.Clip is not null) voice.Play(part, part.Length / 2, Loudness(voice.Track));
            }
        foreach (ref var x in stereo) x = Limit(x);
    }

    /// <summary>Leaves quiet samples as they are and bends loud ones, so that many sounds together never crack.</summary>
    private static float Limit(float x)
    {
        const float knee = 0.75f;
        var size = MathF.Abs(x);
        return size <= knee ? x : MathF.CopySign(knee + (1 - knee) * MathF.Tanh((size - knee) / (1 - knee)), x);
    }

    /// <summary>Lets sounds grow older while nobody listens.</summary>
    public static void Step(double realSeconds)
    {
        if (IsAudible) return;
        for (_silentFrames += realSeconds * SoundData.Rate; _silentFrames >= Voice.Block; _silentFrames -= Voice.Block)
            foreach (var voice in Voices)
                if (voice.Clip is not null) voice.Play([], Voice.Block, 0);
    }
}
