/*
 * Renders the game's sounds from their recipes and measures the samples without playing them. The
 * first test walks through all effects and gathers every complaint in one list, so a single run
 * names each clip that fails. The second weighs how much of a fight sound lies in the bass.
 * Samples of both channels alternate in one array, which is why lengths are doubled and the filter
 * steps by two.
 */
using Engine;

namespace Dunmere.Tests;

public class SoundsTests
{
    [Fact]
    public void Every_effect_has_a_recipe_begins_promptly_and_stays_in_range()
    {
        GameLoop.Reset();
        var errors = new List<string>();
        // Whatever the engine logs while rendering counts as a failure too.
        Log.Written += line => errors.Add(line.Message);
        foreach (var clip in Sounds.Effects)
            foreach (var sound in SoundBank.Find(clip.Name).Render())
            {
                var peak = Loudness.Peak(sound);
                if (peak is < 0.2f or > 0.9f) errors.Add($"{clip}: peak {peak}");
                if (sound.Length > 4 * 2 * SoundData.Rate) errors.Add($"{clip} is longer than four seconds");
                // Finds the first sample above a twentieth of the clip's own peak; it must come
                // within 0.06 seconds.
                if (Array.FindIndex(sound, x => Math.Abs(x) > peak * 0.05f) > 0.06f * 2 * SoundData.Rate) errors.Add($"{clip} begins late");
                if (Math.Abs(sound[^1]) > 0.01f) errors.Add($"{clip} ends with a click");
            }
        Assert.None(errors);
        GameLoop.Reset();
    }

    [Theory]
    [InlineData("sword-hit")]
    [InlineData("hit-wood")]
    [InlineData("hit-metal")]
    [InlineData("crit-hit")]
    [InlineData("arrow-hit")]
    [InlineData("shield-block")]
    [InlineData("hurt")]
    [InlineData("slam")]
    [InlineData("boss-roar")]
    public void What_a_fight_sounds_like_carries_on_speakers_that_play_nothing_below_200_hertz(string name)
    {
        var sound = SoundBank.Find(name).Render()[0];
        // The share by which a one-pole low-pass at 200 hertz follows each sample. The loop sums
        // the energy of the filtered and of the whole signal, and the bass may hold at most 35
        // percent.
        var pull = 1 - Math.Exp(-Math.Tau * 200 / SoundData.Rate);
        double low = 0, below = 0, all = 0;
        for (var i = 0; i < sound.Length; i += 2)
        {
            low += (sound[i] - low) * pull;
            (below, all) = (below + low * low, all + sound[i] * sound[i]);
        }
        Assert.InRange(below / all, 0, 0.35);
    }
}
