namespace Engine;

public sealed partial class MusicScore
{
    /// <summary>All tracks are equally loud; the effects stand above them.</summary>
    public const float CommonLoudness = -20;

    private const float HighestPeak = 0.8f;

    /// <summary>A track is made in stretches of so many frames, and is never in memory as a whole.</summary>
    private const int Stretch = SoundData.Rate;

    private int Frames => (int)((float)Seconds * SoundData.Rate);

    public override float[][] Render()
    {
        var samples = new float[Frames * 2];
        Record(new LoopTape(new MemoryStream(), 0, Frames), (frame, stretch) => stretch.CopyTo(samples.AsSpan(frame * 2)));
        return [samples];
    }

    internal override void Write(Stream file)
    {
        SoundData.WriteHeader(file, [Frames]);
        var start = file.Position;
        var end = start + (long)Frames * SoundData.FrameSize;
        // The raw mix lies behind the place of the finished sound, and is cut off when that is there.
        Record(new LoopTape(file, end, Frames), (frame, stretch) =>
        {
            file.Position = start + (long)frame * SoundData.FrameSize;
            SoundData.WriteSamples(file, stretch);
        });
        file.SetLength(end);
    }

    private void Record(LoopTape tape, Action<int, ReadOnlySpan<float>> finished)
    {
        Mix(tape);
        Master(tape, finished);
    }

    /// <summary>What sounds beyond the end goes on at the beginning, so that the seam can't be heard.</summary>
    private void Mix(LoopTape tape)
    {
        // Longer than any note: whatever grows while the game runs would have the whole heap collected.
        StereoMix dry = new(10), room = new(10);
        var channels = _parts.ToDictionary(p => p, p => new MixChannel(dry, room, p.Level, p.Pan, p.Room));
        var reverb = new Reverb(1, _room);
        // The others are for the game that runs meanwhile.
        var someCores = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(Environment.ProcessorCount / 2, 1) };
        var stretches = Enumerable.Range(0, _notes.Count).Select(Perform).ToLookup(stroke => stroke.Frame / Stretch);
        for (var first = 0; first < tape.Frames + dry.Frames + _room * SoundData.Rate; first += Stretch)
        {
            Parallel.ForEach(stretches[first / Stretch], someCores, stroke => stroke.Note.Instrument.Play(channels[stroke.Note.Part],
                (float)(stroke.Frame % Stretch) / SoundData.Rate, stroke.Note.Pitch, stroke.Seconds, stroke.Velocity, stroke.Seed));
            reverb.Add(room.Samples.AsSpan(0, Stretch * 2), dry.Samples);
            tape.Add(first, dry.Samples.AsSpan(0, Stretch * 2));
            dry.Advance(Stretch);
            room.Advance(Stretch);
        }
    }

    private readonly record struct Stroke(ScoreNote Note, int Frame, float Seconds, float Velocity, uint Seed);

    private Stroke Perform(int index)
    {
        var note = _notes[index];
        var dice = new Noise((uint)index);
        dice.Next();
        var start = SecondsAt(note.Start);
        var isDrum = note.Part.Kind == PartKind.Drums;
        var length = isDrum ? float.PositiveInfinity : SecondsAt(note.Start + note.Length) - start;
        // Nobody plays exactly on time and always equally strong. But any section may be the first that is heard, with all its notes.
        var late = dice.Next() * (isDrum ? 0.002f : 0.005f);
        if (_order.Exists(section => section.Start == note.Start)) late = Math.Abs(late);
        start += late + StrumOf(index);
        var frame = ((int)MathF.Round(start * SoundData.Rate) + Frames) % Frames;
        return new(note, frame, length, note.Velocity * (1 + 0.05f * dice.Next()), (uint)index * 101 + 17);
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
    private static void Master(LoopTape tape, Action<int, ReadOnlySpan<float>> finished)
    {
        // Down quickly before a peak, up again slowly behind it: no peak is felt farther away than that takes.
        const int falling = SoundData.Rate * 4 / 1000, rising = SoundData.Rate * 120 / 1000;
        var holds = new float[rising + Stretch + falling];
        var samples = new float[holds.Length * 2];
        var meter = new Loudness.Meter();
        for (var first = 0; first < tape.Frames; first += Stretch)
        {
            tape.Read(first, samples);
            meter.Hear(samples.AsSpan(0, SamplesFrom(first)));
        }
        var gain = Loudness.Gain(CommonLoudness - meter.Integrated());
        for (var first = 0; first < tape.Frames; first += Stretch)
        {
            tape.Read(first - rising, samples);
            for (var i = 0; i < holds.Length; i++)
                holds[i] = Math.Min(1, HighestPeak / (gain * Math.Max(Math.Abs(samples[i * 2]), Math.Abs(samples[i * 2 + 1]))));
            for (var i = holds.Length - 1; i > 0; i--) holds[i - 1] = Math.Min(holds[i - 1], holds[i] + 1f / falling);
            for (var i = 1; i < holds.Length; i++) holds[i] = Math.Min(holds[i], holds[i - 1] + 1f / rising);
            for (var i = 0; i < samples.Length; i++) samples[i] *= gain * holds[i / 2];
            finished(first, samples.AsSpan(rising * 2, SamplesFrom(first)));
        }

        int SamplesFrom(int first) => Math.Min(Stretch, tape.Frames - first) * 2;
    }
}
