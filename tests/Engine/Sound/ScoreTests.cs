/*
 * Reads scores from text and checks the notes, chords, error messages and rendered sound that come
 * of them. Read puts one line under a fixed head, and Notes turns the result into a short string,
 * so a table row shows notation beside outcome. Scores that need other sections are written out in
 * full. Instruments don't matter to the notes, so one stands in for any name.
 */
namespace Engine.Tests;

public class ScoreTests : EngineTest
{
    private static readonly Instrument Any = Instrument.Read("instruments.txt", "any\n sine").Single();

    private const string Head = """
        key C major
        form A
        melody lead any
        chords harp any tones 3
        bass low any
        drums beat k=any s=any
        phrase call 5 6 | 5:3 1
        section A
          harmony I | V
        """;

    private static MusicScore Read(string line) => MusicScore.Read("test", "test.txt", $"{Head}\n  {line}", _ => Any);

    /// <summary>Notes as "pitch@beat".</summary>
    private static string Notes(string line) => string.Join(' ', Read(line).Notes
        .Select(n => n.Pitch + (n.Start == 0 ? "" : $"@{n.Start:0.##}")));

    /// <summary>
    /// A bar's four beats are divided by shares. In "1 (2 (3 4)):3" the 1 gets one beat and the
    /// group three: 2 sounds at 1 for 1.5 beats, 3 at 2.5 and 4 at 3.25. "up 2" counts steps of the
    /// scale, so 5 6 becomes 7 8, or 71 72. The bass sign "&gt;" plays the scale note below the
    /// next root: 41 before 43, and 35 before the 36 of the repeat.
    /// </summary>
    [Theory]
    [InlineData("lead 1 2 3 4", "60 62@1 64@2 65@3 60@4 62@5 64@6 65@7")]
    [InlineData("lead 1:3 (2 3) | . #4 b7, 1'", "60 62@3 64@3.5 66@5 58@6 72@7")]
    [InlineData("lead 1 (2 (3 4)):3 | 5", "60 62@1 64@2.5 65@3.25 67@4")]
    [InlineData("lead [call]", "67 69@2 67@4 60@7")]
    [InlineData("lead [call up 2]", "71 72@2 71@4 64@7")]
    [InlineData("lead [call flip]", "67 65@2 67@4 74@7")]
    [InlineData("lead [call back]", "60 67@1 69@4 67@6")]
    [InlineData("lead [call end 7]", "67 69@2 67@4 59@7")]
    [InlineData("lead [call last 1] | [call first 1 down 7]", "67 60@3 55@4 57@6")]
    [InlineData("lead [call fit]", "67 67@2 67@4 59@7")]
    [InlineData("lead [call first 1 times 2 under]", "64 64@2 62@4 62@6")]
    [InlineData("harp * | 1 3 2 12", "55 60 64 55@4 62@5 59@6 55@7 59@7")]
    [InlineData("low 1 5 8 >", "36 43@1 48@2 41@3 43@4 50@5 55@6 35@7")]
    [InlineData("beat k s ks .", "60 60@1 60@2 60@2 60@4 60@5 60@6 60@6")]
    public void A_line_is_played_as_it_is_written(string line, string notes) => Assert.Equal(notes, Notes(line));

    [Fact]
    public void A_track_that_is_mixed_on_the_disk_sounds_as_in_memory_and_replaces_one_that_was_cut_short()
    {
        var score = Read("lead [call]");
        var folder = Directory.CreateTempSubdirectory("sounds");
        // Looks like the remains of a write that was broken off. Its extension is ".77", so the
        // single ".pcm" file expected at the end proves that it was removed.
        File.WriteAllText(Path.Combine(folder.FullName, "test-0123456789abcdef.pcm.77"), "the program ended here");
        SoundCache.Folder = folder.FullName;
        try
        {
            var (kept, rendered) = (Samples(SoundCache.Get(score)), Samples(SoundData.From(score.Render())));

            // Two samples per frame, one for each channel; the tolerance of 2 is a single frame.
            Assert.Equal(score.Seconds * SoundData.Rate * 2, kept.Length, 2.0);
            // Notes are added up in any order.
            Assert.InRange(kept.Zip(rendered, (a, b) => Math.Abs(a - b)).Max(), 0, 1);
            Assert.Equal(".pcm", Assert.Single(folder.GetFiles()).Extension);
        }
        finally
        {
            SoundCache.Folder = null;
        }

        static short[] Samples(SoundData data)
        {
            var samples = new short[data.Frames(0) * 2];
            data.Read(0, 0, samples, loop: false);
            return samples;
        }
    }

    /// <summary>
    /// NaN and 1e300 are numbers to the parser of .NET, so they have to be refused on purpose. The
    /// limits on nesting and repetition keep a short line from growing without bound.
    /// </summary>
    [Theory]
    [InlineData("lead 1 2 x 4", "'lead' can't play 'x'")]
    [InlineData("lead 1 (2 3", "A ')' is missing")]
    [InlineData("lead [cal up 2]", "There is no phrase 'cal'")]
    [InlineData("lead [call upp 2]", "can't be changed by 'upp'")]
    [InlineData("lead [call up]", "'up' needs a whole number")]
    [InlineData("lead 1 | 2 | 3", "is 3 bars long, the section 2")]
    [InlineData("led 1 2", "There is no part 'led'")]
    [InlineData("harmony I | H", "'H' is no chord")]
    [InlineData("lead ((((((((((((((((((1))))))))))))))))))", "nested too deeply")]
    [InlineData("lead [call times 2000000000]", "64 at most")]
    [InlineData("lead 1 b2:NaN", "':NaN' is no number of shares")]
    [InlineData("lead 1:1e300 2", "':1e300' is no number of shares")]
    [InlineData("lead - 1", "nothing before '-'")]
    [InlineData("lead 1 !", "a '!' with nothing before it")]
    public void A_mistake_names_its_line(string line, string message)
    {
        var error = Assert.Throws<InvalidDataException>(() => Read(line));
        Assert.StartsWith("test.txt, line 10: ", error.Message);
        Assert.Contains(message, error.Message);
    }

    [Fact]
    public void A_section_may_take_over_another_and_a_held_note_crosses_the_bar()
    {
        var score = MusicScore.Read("test", "test.txt",
            $"{Head.Replace("form A", "form A B")}\n  lead 1 | 5\nsection B like A\n  lead 3 | - 2", _ => Any);
        // Four bars of four beats. In B the 3 begins at 8, "-" holds it through the first half of
        // the next bar, and 2 follows at 14. The V at 12 comes from A's harmony.
        Assert.Equal(16, score.Length);
        Assert.Equal([60, 67, 64, 62], score.Notes.Select(n => n.Pitch));
        Assert.Equal([0, 4, 8, 14], score.Notes.Select(n => n.Start));
        Assert.Equal("V", score.ChordAt(12).Name);
    }

    [Fact]
    public void A_held_chord_follows_the_harmony_and_a_bass_leads_into_the_next_section()
    {
        const string score = """
            key C major
            form A B
            chords pad any tones 3
            bass low any
            section A
              harmony I V
              pad *
              low 1:3 >
            section B
              harmony IV
            """;
        Assert.Equal([(0, 55), (0, 60), (0, 64), (2, 55), (2, 59), (2, 62), (0, 36), (3, 40)],
            MusicScore.Read("test", "test.txt", score, _ => Any).Notes.Select(n => (n.Start, n.Pitch)));
    }

    [Fact]
    public void Chords_move_no_more_than_they_must()
    {
        var notes = MusicScore.Read("test", "test.txt",
            "form A\nchords pad any tones 3\nsection A\n harmony I | IV | V | vi | ii | V7 | I\n pad *", _ => Any).Notes;
        // Compares the chords voice by voice, three notes at a time. From 55 60 64 to 55 59 62 the
        // voices move 0 + 1 + 2 = 3 half-tones.
        foreach (var (now, next) in notes.Chunk(3).Zip(notes.Chunk(3).Skip(1)))
            Assert.True(now.Zip(next).Sum(p => Math.Abs(p.First.Pitch - p.Second.Pitch)) <= 7);
    }
}
