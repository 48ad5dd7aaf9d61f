namespace Dunmere.Sound;

/// <summary>A piece of music as the mixer plays it, with the steps that are heard where it begins and where it repeats.</summary>
public sealed class Performance
{
    /// <summary>What is heard around a jump, in seconds: longer than anything fades there.</summary>
    private const double Moment = 0.08;

    private readonly MusicScore _score;
    private readonly SoundClip _clip;
    private readonly float[] _track;

    public Performance(MusicScore score)
    {
        (_score, _clip) = (score, new SoundClip(score.Name));
        SoundManager.IsAudible = true;
        _clip.Load();
        while (_clip.Length == 0 && _clip.State != AudioDataState.Failed)
        {
            GameLoop.Step(0);
            Thread.Sleep(1);
        }
        var song = SoundManager.Play(_clip, loop: true);
        _track = Hear(score.Seconds);
        End(song);
    }

    /// <summary>The whole track and each of its passages.</summary>
    public IEnumerable<Recording> Recordings() =>
        [Record("", 0, _score.Seconds), .. _score.Passages.Select(passage => Record(passage.Key, passage.Value.From, passage.Value.To))];

    private Recording Record(string passage, double from, double to)
    {
        var (begun, start) = (new HashSet<double>(), 0.0);
        var song = Begin(passage);
        // Left at once, music goes on with the next section, until each has been the first.
        for (; begun.Add(Math.Round(song.Seconds, 2)); song = Begin(passage))
        {
            // A drum's stroke is sharp, too: only what the track itself doesn't have is a step.
            var own = Sharpest(Track(song.Seconds, Moment));
            start = Math.Max(start, Sharpest([0, 0, .. Hear(Moment)]) - own);
            End(song);
        }
        Hear(to - from - Moment);
        var around = new[] { Track(to - Moment, Moment), Track(to, Moment), Track(from, Moment) };
        var seam = Math.Max(0, Sharpest(Hear(2 * Moment)) - around.Max(Sharpest));
        End(song);
        return new Recording(passage == "" ? _score.Name : $"  {passage}", Track(from, to - from)) { Start = start, Seam = seam };
    }

    private PlayingSound Begin(string passage)
    {
        var song = SoundManager.Play(_clip, SoundTrack.Music, loop: true);
        song.KeepTo(passage);
        return song;
    }

    private static void End(PlayingSound song)
    {
        song.Stop();
        Hear(Moment);
    }

    private static float[] Hear(double seconds)
    {
        var heard = new float[(int)(seconds * SoundData.Rate) * 2];
        SoundManager.Mix(heard);
        return heard;
    }

    /// <summary>A stretch of the track. Behind its end it begins again.</summary>
    private float[] Track(double from, double seconds)
    {
        var first = (int)(from * SoundData.Rate) * 2;
        var stretch = new float[(int)(seconds * SoundData.Rate) * 2];
        for (var i = 0; i < stretch.Length; i++) stretch[i] = _track[(first + i) % _track.Length];
        return stretch;
    }

    /// <summary>By how much a change from one frame to the next stands out from those around it, in thousandths of full scale.</summary>
    private static double Sharpest(float[] stereo)
    {
        const int around = 16;
        var most = 0f;
        for (var ear = 0; ear < 2; ear++)
        {
            // Before the first frame nothing changes.
            var changes = new float[around + stereo.Length / 2];
            for (var i = 1; i < stereo.Length / 2; i++) changes[around + i] = Math.Abs(stereo[i * 2 + ear] - stereo[i * 2 - 2 + ear]);
            for (var i = around; i < changes.Length - around; i++)
            {
                var others = 0f;
                for (var k = 1; k <= around; k++) others = Math.Max(others, Math.Max(changes[i - k], changes[i + k]));
                most = Math.Max(most, changes[i] - others);
            }
        }
        return 1000 * most;
    }
}
