/*
 * Judges the music in two ways: by the notes of a score, for repetition, harmony and movement, and
 * by its rendered samples, for loudness and the loop. Tracks gives a row for each catalogued track
 * except None, and Score finds the score for its address. The rendered samples alternate between
 * two channels, which is why the indexes here go in twos.
 */
namespace Dunmere.Tests;

/// <summary>What can be said of the music without ears: its form, its harmony, its loudness.</summary>
public class MusicTests
{
    private const double ShortestReturn = 45;

    public static TheoryData<string> Tracks =>
        [.. Enum.GetValues<MusicTrackId>().Where(track => track != MusicTrackId.None).Select(MusicAddressableCatalog.GetAddress)];

    /// <summary>
    /// A missing sound and one that is no score both end in the same exception.
    /// </summary>
    private static MusicScore Score(string name) =>
        SoundBank.Find(name) as MusicScore ?? throw new InvalidDataException($"{name} has no score.");

    [Theory]
    [MemberData(nameof(Tracks))]
    public void No_bar_comes_back_within_45_seconds(string name)
    {
        var score = Score(name);
        // A track that serves several places is the sum of their passages.
        Assert.InRange(score.Seconds, 60, 165);
        // What the drums do makes no new bar, and neither does an accompaniment under the same melody.
        Assert.None(Returns(score, n => n.Part.Kind != PartKind.Drums));
        Assert.None(Returns(score, n => n.Part.Kind == PartKind.Melody));
    }

    /// <summary>
    /// Stages are grouped by track and passage together, so two that enter the same track at
    /// different passages do not count as alike.
    /// </summary>
    [Fact]
    public void At_most_three_stages_begin_with_the_same_music() =>
        Assert.All(Enumerable.Range(1, StageFiles.Count).Select(StageFiles.Read).GroupBy(stage => (stage.music, stage.passage)),
            stages => Assert.True(stages.Count() <= 3, $"{stages.Key} begins {stages.Count()} stages"));

    /// <summary>
    /// Writes a bar as sorted pairs of position and pitch, such as "0.00:60 1.50:64", and compares
    /// these texts. The lengths of notes make no difference, and a bar without heard notes is not
    /// in the dictionary, so silence never counts as a return.
    /// </summary>
    private static List<string> Returns(MusicScore score, Func<ScoreNote, bool> heard)
    {
        // The small addition keeps a note that rounding has put just before a bar line in the bar
        // it belongs to.
        var bars = score.Notes.Where(heard)
            .GroupBy(n => (int)Math.Floor((n.Start + 0.001) / score.BeatsPerBar))
            .ToDictionary(b => b.Key, b => string.Join(' ', b.Select(n => $"{n.Start % score.BeatsPerBar:0.00}:{n.Pitch}").Order()));
        var count = (int)Math.Round(score.Length / score.BeatsPerBar);
        var seconds = score.Seconds / count;
        var returns = new List<string>();
        foreach (var (bar, notes) in bars)
            for (var later = 1; later < count && later * seconds < ShortestReturn; later++)
                if (bars.TryGetValue((bar + later) % count, out var other) && other == notes)
                    returns.Add($"bar {bar + 1} again in bar {(bar + later) % count + 1}");
        return returns;
    }

    [Theory]
    [MemberData(nameof(Tracks))]
    public void Melodies_agree_with_the_chords_and_move_as_voices_do(string name)
    {
        var score = Score(name);
        Assert.Contains(score.Notes, n => n.Part.Kind == PartKind.Bass);
        Assert.Contains(score.Notes, n => n.Part.Kind == PartKind.Chords);
        Assert.Contains(score.Notes, n => n.Part.Kind == PartKind.Drums);
        foreach (var part in score.Notes.Where(n => n.Part.Kind == PartKind.Melody).GroupBy(n => n.Part))
        {
            var notes = part.OrderBy(n => n.Start).ToList();
            // Strong are the notes that begin on an even beat, counted from zero, or last longer
            // than 0.9 beats.
            var strong = notes.Where(n => n.Start % 2 == 0 || n.Length > 0.9).ToList();
            // Without strong notes this is zero by zero, NaN, which fails the comparison below.
            var agree = strong.Count(n => score.ChordAt(n.Start).Contains(n.Pitch)) / (double)strong.Count;
            Assert.True(agree > 0.9, $"{part.Key.Name}: only {agree:P0} of the strong notes belong to their chord");
            Assert.All(notes, n => Assert.InRange(n.Pitch, 40, 86));

            // Only notes less than 0.6 beats apart form a step, so a leap over a longer rest is
            // free. A note from 4 to 5 and one at 5.5 count; one at 6 does not.
            var steps = notes.Zip(notes.Skip(1)).Where(p => p.Second.Start - p.First.Start - p.First.Length < 0.6)
                .Select(p => (At: p.Second.Start / score.BeatsPerBar + 1, Leap: Math.Abs(p.Second.Pitch - p.First.Pitch))).ToList();
            Assert.DoesNotContain(steps, s => s.Leap > 12);
            // Of 100 steps, at most 4 may be wider than 9.
            Assert.True(steps.Count(s => s.Leap > 9) <= steps.Count * 0.04, $"{part.Key.Name} leaps too often");
        }
    }

    [Theory]
    [MemberData(nameof(Tracks))]
    public void All_tracks_are_equally_loud_and_loop_without_a_seam(string name)
    {
        var sound = Score(name).Render()[0];
        Assert.Equal(MusicScore.CommonLoudness, Loudness.Integrated(sound), 0.5f);
        Assert.InRange(Loudness.Peak(sound), 0.2f, 0.81f);
        // The step over the seam is no larger than those around it.
        var around = 0f;
        // Comparing with the sample two places back stays within one channel. The largest change
        // near the start is then the limit for the seam, where the last pair meets the first.
        for (var i = 2; i < 4000; i++) around = Math.Max(around, Math.Abs(sound[i] - sound[i - 2]));
        Assert.True(Math.Abs(sound[0] - sound[^2]) <= around && Math.Abs(sound[1] - sound[^1]) <= around);
    }

    [Fact]
    public void The_dread_before_a_master_is_quieter_than_his_fight_and_grows()
    {
        var score = Score("music-boss");
        var sound = score.Render()[0];
        var dread = score.Passages["dread"];
        Assert.All(Master.Passages, fight => Assert.InRange(From(score.Passages[fight].From) - From(dread.From), 3, 12));
        Assert.True(From(dread.To - 10) > From(dread.From) + 3, $"{From(dread.From)} and {From(dread.To - 10)} dB");

        // Measures ten seconds. The start is cut to a whole second before it is multiplied, so the
        // span always begins with the first channel.
        float From(double second) => Loudness.Integrated(sound.AsSpan((int)second * SoundData.Rate * 2, 10 * SoundData.Rate * 2));
    }
}
