namespace Engine;

public sealed partial class MusicScore
{
    /// <summary>All tracks are equally loud; the effects stand above them.</summary>
    public const float CommonLoudness = -20;

    private const float HighestPeak = 0.8f;

    public override float[][] Render()
    {
        var samples = Mix();
        Master(samples);
        return [samples];
    }

    private float[] Mix()
    {
        StereoMix dry = new((float)Seconds, isLoop: true), room = new((float)Seconds, isLoop: true);
        var channels = _parts.ToDictionary(p => p, p => new MixChannel(dry, room, p.Level, p.Pan, p.Room));
        Parallel.For(0, _notes.Count, i =>
        {
            var note = _notes[i];
            var dice = new Noise((uint)i);
            dice.Next();
            var start = SecondsAt(note.Start);
            var isDrum = note.Part.Kind == PartKind.Drums;
            var length = isDrum ? float.PositiveInfinity : SecondsAt(note.Start + note.Length) - start;
            // Nobody plays exactly on time and always equally strong.
            start += dice.Next() * (isDrum ? 0.002f : 0.005f) + StrumOf(i);
            note.Instrument.Play(channels[note.Part], start, note.Pitch, length, note.Velocity * (1 + 0.05f * dice.Next()),
                (uint)i * 101 + 17);
        });
        Reverb.Add(room.Samples, dry.Samples, 1, _room, isLoop: true);
        return dry.Samples;
    }

    private float SecondsAt(double beat)
    {
        var part = beat - Math.Floor(beat);
        // Swing lets the second half of a beat come late.
        var half = 0.5 + _swing / 2;
        part = part < 0.5 ? part / 0.5 * half : half + (part - 0.5) / 0.5 * (1 - half);
        return (float)((Math.Floor(beat) + part) * 60 / _tempo);
    }

    private float StrumOf(int index)
    {
        var tone = 0;
        while (index > tone && _notes[index - tone - 1] is var below && below.Part == _notes[index].Part
            && below.Start == _notes[index].Start)
            tone++;
        return tone * _notes[index].Part.Strum;
    }

    /// <summary>Brings the recording to the common loudness and holds its peaks down, without a step at the loop's seam.</summary>
    private static void Master(float[] samples)
    {
        var gain = Loudness.Gain(CommonLoudness - Loudness.Integrated(samples));
        foreach (ref var x in samples.AsSpan()) x *= gain;
        if (Loudness.Peak(samples) <= HighestPeak) return;

        var frames = samples.Length / 2;
        var holds = new float[frames];
        for (var i = 0; i < frames; i++)
            holds[i] = Math.Min(1, HighestPeak / Math.Max(Math.Abs(samples[i * 2]), Math.Abs(samples[i * 2 + 1])));
        // Twice around in each direction: down quickly before a peak, up again slowly behind it.
        const float down = 1 / (0.004f * SoundData.Rate), up = 1 / (0.12f * SoundData.Rate);
        for (var i = frames * 2 - 1; i > 0; i--) holds[(i - 1) % frames] = Math.Min(holds[(i - 1) % frames], holds[i % frames] + down);
        for (var i = 1; i < frames * 2; i++) holds[i % frames] = Math.Min(holds[i % frames], holds[(i - 1) % frames] + up);
        for (var i = 0; i < samples.Length; i++) samples[i] *= holds[i / 2];
    }
}
