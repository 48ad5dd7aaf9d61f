/*
 * Renders effect recipes written as text and measures the samples. Render gives the first variant
 * of a single recipe, and Strength tells how much of one frequency is in it, so tuning and false
 * tones are judged by comparing two strengths. The other tests look at the mean, the loudness, the
 * messages for mistakes and whether rendering can be repeated.
 */
namespace Engine.Tests;

public class SynthTests : EngineTest
{
    private static float[] Render(string recipe) =>
        EffectRecipe.Read("test.txt", recipe, _ => null).Single().Render()[0];

    /// <summary>How strongly a frequency sounds in a recording.</summary>
    private static double Strength(ReadOnlySpan<float> stereo, double frequency)
    {
        // Sums the left channel against a cosine and a sine; the root of both squares doesn't
        // depend on the phase. A full sine measures about 0.5, whatever the length.
        double re = 0, im = 0;
        var frames = stereo.Length / 2;
        for (var i = 0; i < frames; i++)
        {
            // Fades the stretch in and out, so that its cut ends don't spread a tone over its
            // neighbours. Its mean is 1, which keeps the scale.
            var window = 1 - Math.Cos(Math.Tau * i / frames);
            re += stereo[i * 2] * window * Math.Cos(Math.Tau * frequency * i / SoundData.Rate);
            im += stereo[i * 2] * window * Math.Sin(Math.Tau * frequency * i / SoundData.Rate);
        }
        return Math.Sqrt(re * re + im * im) / frames;
    }

    [Theory]
    [InlineData("sine")]
    [InlineData("triangle")]
    [InlineData("saw")]
    [InlineData("pulse width .3")]
    [InlineData("pluck decay 3")]
    [InlineData("struck modes 1 3.9")]
    [InlineData("saw unison 3 8 low 4x")]
    public void Every_wave_is_in_tune(string layer)
    {
        foreach (var note in new[] { "C3", "A3", "E6" })
        {
            var right = Pitch.Frequency(Pitch.TryParse(note)!.Value);
            var sound = Render($"tone\n {layer} pitch {note} decay 2 hold 1");
            var heard = sound.AsSpan(0, Math.Min(sound.Length, SoundData.Rate * 2));
            // Three percent is about half a half-tone. The right pitch must be three times as
            // strong as the places just above and below it.
            Assert.True(Strength(heard, right) > 3 * Strength(heard, right * 1.03), $"{layer} at {note} is too low");
            Assert.True(Strength(heard, right) > 3 * Strength(heard, right / 1.03), $"{layer} at {note} is too high");
        }
    }

    [Fact]
    public void A_narrow_pulse_does_not_push_the_speaker_out()
    {
        var sound = Render("tone\n pulse width .2 pitch 200 decay 1 hold 1");
        // At width .2, a wave between 1 and -1 would average .2 - .8 = -.6 if its offset weren't
        // taken out.
        Assert.Equal(0, sound.Take(SoundData.Rate).Average(), 0.001);
    }

    [Fact]
    public void A_high_saw_brings_no_false_tones()
    {
        var sound = Render("tone\n saw pitch 3000 decay 1 hold 1");
        // The true partials of this saw are multiples of 3000, so whatever is found at 2100 is
        // false. It must stay under a hundredth of the tone.
        var heard = sound.AsSpan(0, SoundData.Rate);
        // The 14th overtone and up would be mirrored at half the rate, to places such as 2100.
        Assert.True(Strength(heard, 2100) < Strength(heard, 3000) * 0.01);
    }

    [Theory]
    [InlineData("blow\n  sin pitch 200", 2, "There is no wave 'sin'")]
    [InlineData("# A blow\n\nblow\n  sine pitch 200 lowd 3", 4, "There is no setting 'lowd'")]
    [InlineData("blow\n  sine pitch 2oo", 2, "'2oo' is no value for 'pitch'")]
    [InlineData("blow volume 1>2", 1, "'volume' needs a single number")]
    [InlineData("blow track sea", 1, "There is no track 'sea'")]
    [InlineData("  sine", 1, "begins with a line that isn't indented")]
    public void A_mistake_names_its_line(string recipe, int line, string message)
    {
        var error = Assert.Throws<InvalidDataException>(() => EffectRecipe.Read("blows.txt", recipe, _ => null));
        Assert.StartsWith($"blows.txt, line {line}: ", error.Message);
        Assert.Contains(message, error.Message);
    }

    [Fact]
    public void Loudness_is_that_of_the_standard()
    {
        // A tone of 997 Hz at full scale in one channel measures -3.01.
        var tone = new float[SoundData.Rate * 4];
        // Steps by two and so fills just the left channel. The whole-number division i / 2 gives
        // the frame, here over two seconds.
        for (var i = 0; i < tone.Length; i += 2) tone[i] = MathF.Sin(MathF.Tau * 997 * (i / 2) / SoundData.Rate);
        Assert.Equal(-3.01f, Loudness.Integrated(tone), 0.05f);
    }

    [Fact]
    public void Equal_recipes_give_equal_sounds_and_variants_differ()
    {
        // Noise is the hard case: it comes out the same twice only if its random numbers begin
        // from the same point for each rendering.
        var recipe = EffectRecipe.Read("test.txt", "step variants 3 .1\n noise decay .05\n sine decay .05", _ => null).Single();
        var first = recipe.Render();
        Assert.Equal(first, recipe.Render());
        Assert.Equal(3, first.Length);
        Assert.NotEqual(first[0], first[1]);
    }
}
