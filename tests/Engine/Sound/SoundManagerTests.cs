/*
 * Plays clips of known level or simple tunes and reads the mix as numbers. With IsAudible set, the
 * test takes the place of the device: calling Mix, through Hear, both fetches samples and moves
 * the sounds on. Without it, frames carry the time. Recipes must be in SoundBank before their
 * clips are loaded, and loading finishes on the frame loop, so the helpers run frames while they
 * wait.
 */
using System.Numerics;

namespace Engine.Tests;

public class SoundManagerTests : EngineTest
{
    private const int Rate = SoundData.Rate;

    /// <summary>A clip of one steady level for one second, so that the mix can be read off as a number.</summary>
    private static SoundClip Level(string name, float level, Action<SoundRecipe>? change = null)
    {
        // The recipe is changed before it is added. Without a device the clip stays unloaded,
        // which the test of loading faults needs.
        var recipe = new Steady(level) { Name = name };
        change?.Invoke(recipe);
        SoundBank.Add(recipe);
        var clip = new SoundClip(name);
        if (SoundManager.IsAudible) Load(clip);
        return clip;
    }

    private static void Load(SoundClip clip)
    {
        Assert.True(clip.Load());
        // Frames of zero seconds let the loading finish without moving the game's clock.
        Eventually(() => clip.State != AudioDataState.Loading, () => Frames(1, 0));
        Assert.Equal(AudioDataState.Loaded, clip.State);
    }

    private static float[] Hear(double seconds)
    {
        // Two samples per frame, left then right. Listening moves the sounds on by the same time,
        // so the order of calls matters in the tests.
        var buffer = new float[(int)(seconds * Rate) * 2];
        SoundManager.Mix(buffer);
        return buffer;
    }

    private static (float Left, float Right) HearNow()
    {
        // Takes the last frame of 0.05 s, so that short fades after a change are over before the
        // level is read.
        var buffer = Hear(0.05);
        return (buffer[^2], buffer[^1]);
    }

    /// <summary>
    /// A tune of sections of two seconds, in two bars each. Every bar of the first one begins with a short stroke, and the last
    /// one hums.
    /// </summary>
    private static SoundClip Tune(string form, int tempo = 240)
    {
        // At tempo 240 a beat takes 60 / 240 = 0.25 s, so a bar of four lasts one second and a
        // section two.
        var text = $"""
            tempo {tempo}
            room .1
            form {form}
            bass low tick room 0
            bass deep hum room 0
            section A
              harmony I | I
              low 1 . . .
            section B
              harmony I | I
            section C like B
            section D
              harmony I | I
              deep 1
            """;
        var instruments = Instrument.Read("instruments.txt", "tick\n sine decay .1\nhum\n sine attack .1 sustain 1 release .1");
        SoundBank.Add(MusicScore.Read("song", "song.txt", text, name => instruments.Find(instrument => instrument.Name == name)));
        var clip = new SoundClip("song");
        // Music counts as loaded before it is rendered, so audible tests also wait until Length is
        // above zero.
        if (SoundManager.IsAudible) Load(clip);
        return clip;
    }

    [Fact]
    public void Music_repeats_its_passage_in_time_and_goes_to_another_at_once()
    {
        SoundManager.IsAudible = true;
        var clip = Tune("silent: B C loud: A");
        Eventually(() => clip.Length > 0, () => Frames(1, 0));
        var song = SoundManager.Play(clip, SoundTrack.Music, loop: true);

        song.KeepTo("loud");
        // Two bars of a second each, four times over: a stroke comes as late in its bar as the first time.
        var strokes = Hear(8).Chunk(Rate * 2).Select(bar => Array.FindIndex(bar, x => x > bar.Max() / 2)).ToArray();
        // The passage has two bars, so Skip(2) pairs a bar with the same bar one round later. A
        // difference of 20 samples is 10 frames.
        Assert.All(strokes.Zip(strokes.Skip(2)), pair => Assert.InRange(pair.Second - pair.First, -20, 20));
        song.KeepTo("silent");
        // Lets the last stroke die away. The silent passage lasts 4 s, so the 0.3 + 3.5 s heard
        // stay inside it even without a repeat.
        Hear(0.3);
        Assert.True(Hear(3.5).Max() < 0.01f);
    }

    [Theory]
    [InlineData("")]
    [InlineData("first")]
    [InlineData("last")]
    public void Music_begins_and_repeats_without_a_step(string passage)
    {
        SoundManager.IsAudible = true;
        var clip = Tune("first: D D last: D D");
        Eventually(() => clip.Length > 0, () => Frames(1, 0));
        var heard = new List<float>();
        // A passage goes on with its second section when it is played again.
        foreach (var seconds in new[] { 0.5, 9 })
        {
            var song = SoundManager.Play(clip, SoundTrack.Music, loop: true);
            song.KeepTo(passage);
            heard.AddRange(Hear(seconds));
            song.Stop();
            heard.AddRange(Hear(0.1));
        }
        var left = heard.Where((_, i) => i % 2 == 0).ToArray();
        // Makes sure that the hum is there at all, as silence would pass the next check too.
        Assert.InRange(left.Max(), 0.1f, 0.9f);
        Assert.InRange(left.Zip(left.Skip(1), (now, next) => Math.Abs(next - now)).Max(), 0, 0.002f);
    }

    [Fact]
    public void Music_keeps_to_the_last_passage_also_when_the_device_stops_listening_just_before_its_end()
    {
        SoundManager.IsAudible = true;
        var clip = Tune("first: B last: A", tempo: 230);
        Eventually(() => clip.Length > 0, () => Frames(1, 0));
        var song = SoundManager.Play(clip, SoundTrack.Music, loop: true);
        song.KeepTo("last");
        var from = song.Seconds;
        // The cast in Hear drops the part of a frame, so listening stops at the last whole frame
        // before the end. The next 0.1 s must then begin the passage again and not run past it.
        Hear(clip.Length - from + 0.1 / Rate);
        Hear(0.1);
        Assert.InRange(song.Seconds, from, from + 0.2);
    }

    /// <summary>
    /// One play lasts 81 frames of 1/30 s, or 2.7 s. In "fight", 0 to 6 s, the next play takes the
    /// section after the one broken off: 2.7 leads to 4, and 4 + 2.7 wraps to 0.7 and leads to 2.
    /// Without a passage it returns to the beginning of the broken one: 2.7 to 2, then 4.7 to 4.
    /// </summary>
    [Theory]
    [InlineData("fight", 0.0, 4.0, 2.0)]
    [InlineData("", 0.0, 2.0, 4.0)]
    public void Music_goes_on_where_it_was_left(string passage, params double[] beginnings)
    {
        var clip = Tune("fight: A B C other: A");
        // The array also sets the number of plays: one for each expected beginning.
        Assert.Equal(beginnings, beginnings.Select(_ =>
        {
            var song = SoundManager.Play(clip, SoundTrack.Music, loop: true);
            song.KeepTo(passage);
            var from = song.Seconds;
            Frames(30 * 27 / 10, 1 / 30.0);
            song.Stop(0.5f);
            return from;
        }));
    }

    [Fact]
    public void Tracks_have_their_own_volume_and_switch_under_the_master()
    {
        SoundManager.IsAudible = true;
        SoundManager.Play(Level("song", 0.4f), SoundTrack.Music, loop: true);
        SoundManager.Play(Level("hit", 0.2f), SoundTrack.Effects, loop: true);
        Assert.Equal(0.6f, HearNow().Left, 3);

        SoundManager.SetVolume(SoundTrack.Music, 0.5f);
        // Half of 0.4 plus the untouched 0.2 of the effects.
        Assert.Equal(0.4f, HearNow().Left, 3);
        SoundManager.SetMuted(SoundTrack.Music, true);
        Assert.Equal(0.2f, HearNow().Left, 3);
        SoundManager.SetMuted(SoundTrack.Master, true);
        Assert.Equal(0, HearNow().Left);
        SoundManager.SetMuted(SoundTrack.Master, false);
        // Switching the master on again leaves the music muted, so just the 0.2 of the effects
        // comes back.
        Assert.Equal(0.2f, HearNow().Left, 3);
    }

    [Fact]
    public void A_sound_is_found_by_its_id_until_it_is_over_or_stopped()
    {
        SoundManager.IsAudible = true;
        var song = Level("song", 0.4f);
        SoundManager.Play(song, loop: true, id: 100);
        // The clip lasts one second, so the loop has passed its end several times here.
        Hear(3);
        Assert.Equal(song, SoundManager.Find(100)?.Clip);

        SoundManager.Find(100)?.Stop();
        Assert.Null(SoundManager.Find(100));
        // The id is free at once, while the sound itself may need a moment to fade.
        Hear(0.02);
        Assert.Equal(0, HearNow().Left);

        var once = SoundManager.Play(song, id: 7);
        Hear(0.9);
        Assert.True(once.IsPlaying);
        Hear(0.2);
        Assert.False(once.IsPlaying);
        Assert.Null(SoundManager.Find(7));
    }

    [Fact]
    public void A_cross_fade_keeps_the_loudness_and_hands_the_id_over()
    {
        SoundManager.IsAudible = true;
        var old = Level("old", 0.4f);
        var next = Level("next", 0.4f);
        SoundManager.CrossFade(old, 100, 0);
        Assert.Equal(0.4f, HearNow().Left, 3);
        SoundManager.CrossFade(next, 100, 1);
        Assert.Equal(next, SoundManager.Find(100)?.Clip);
        // Both clips have the level 0.4, so a steady sum means that the two gains add up to one
        // all the way through.
        Assert.All(Hear(1.1), x => Assert.Equal(0.4f, x, 2));
        // Fading to the clip that already holds the id must not lay a second copy over it, which
        // would be heard as more than 0.4.
        Assert.True(SoundManager.CrossFade(next, 100, 1).IsPlaying);
        Assert.Equal(0.4f, HearNow().Left, 3);
    }

    [Fact]
    public void A_changed_volume_is_reached_without_a_step()
    {
        SoundManager.IsAudible = true;
        var song = SoundManager.Play(Level("song", 0.5f), loop: true);
        Assert.Equal(0.5f, HearNow().Left, 3);
        song.Volume = 0.2f;
        var heard = Hear(1);
        // The clip's level times the new volume: 0.5 * 0.2 = 0.1.
        Assert.Equal(0.1f, heard[^1], 3);
        // Skip(2) compares samples of the same channel. A sudden change would show as a step of
        // 0.4.
        Assert.True(heard.Skip(2).Zip(heard, (now, before) => Math.Abs(now - before)).Max() < 0.001f);
    }

    [Fact]
    public void A_sound_at_a_place_comes_from_its_side()
    {
        SoundManager.IsAudible = true;
        // The sound is 8 units to the right of the listener: the right channel keeps its full
        // level, and the left gets weaker but doesn't vanish.
        SoundManager.Listener = new Vector2(100, 0);
        var clip = Level("hit", 0.4f, r => r.Voices = 1);
        SoundManager.Play(clip, at: new Vector2(108, 0));
        var (left, right) = HearNow();
        Assert.InRange(left, 0.1f, 0.35f);
        Assert.Equal(0.4f, right, 3);
    }

    [Fact]
    public void More_voices_than_allowed_end_the_oldest_and_a_double_start_counts_once()
    {
        SoundManager.IsAudible = true;
        var clip = Level("step", 0.1f, r => r.Voices = 3);
        for (var i = 0; i < 6; i++)
        {
            SoundManager.Play(clip);
            SoundManager.Play(clip);
            // Mixing between the rounds sets them apart in time; the two starts within a round
            // have no mix between them. Three voices of 0.1 remain, which gives 0.3.
            Hear(0.05);
        }
        Assert.Equal(0.3f, HearNow().Left, 3);
    }

    [Fact]
    public void Many_loud_sounds_never_leave_the_range()
    {
        SoundManager.IsAudible = true;
        // Added up plainly, ten loops of 0.9 would reach 9.
        for (var i = 0; i < 10; i++) SoundManager.Play(Level($"loud{i}", 0.9f), loop: true);
        Assert.All(Hear(0.1), x => Assert.InRange(x, -1, 1));
    }

    [Theory]
    [InlineData(AudioDataFault.Refuse, false, AudioDataState.NotLoaded)]
    [InlineData(AudioDataFault.Hang, true, AudioDataState.Loading)]
    [InlineData(AudioDataFault.Fail, true, AudioDataState.Failed)]
    [InlineData(AudioDataFault.None, true, AudioDataState.Loaded)]
    public void Audio_data_arrives_on_the_frame_loop_or_fails(AudioDataFault fault, bool starts, AudioDataState then)
    {
        var clip = Level("song", 0.5f);
        SoundManager.Fault = c => c == clip ? fault : AudioDataFault.None;
        Assert.Equal(AudioDataState.NotLoaded, clip.State);
        Assert.Equal(starts, clip.Load());
        Assert.Equal(starts ? AudioDataState.Loading : AudioDataState.NotLoaded, clip.State);
        // Even without a fault, the result of a load is not there right after the call; it takes
        // frames to arrive.
        Frames(2);
        Assert.Equal(then, clip.State);
    }

    [Fact]
    public void Without_a_device_loops_play_on_and_single_sounds_end()
    {
        var clip = Level("song", 0.5f);
        var once = SoundManager.Play(clip);
        SoundManager.Play(clip, loop: true, id: 100);
        // 100 frames of 0.02 s are 2 s, twice the length of the clip.
        Frames(100);
        Assert.False(once.IsPlaying);
        Assert.Equal(clip, SoundManager.Find(100)?.Clip);
    }

    [Fact]
    public void Steady_play_makes_no_garbage()
    {
        SoundManager.IsAudible = true;
        var clip = Level("hit", 0.1f, r => r.PitchSpread = 0.1f);
        var buffer = new float[2048];
        void Play(int times)
        {
            for (var i = 0; i < times; i++)
            {
                SoundManager.Play(clip, at: new Vector2(i, 0));
                SoundManager.Mix(buffer);
            }
        }
        // The first plays create what is kept for reuse, so that the counted ones show the steady
        // state. The buffer is made outside for the same reason.
        Play(100);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Play(1000);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void Settings_come_back_but_not_the_masters_switch()
    {
        SoundManager.SetVolume(SoundTrack.Effects, 0.25f);
        SoundManager.SetMuted(SoundTrack.Music, true);
        SoundManager.SetMuted(SoundTrack.Master, true);
        SoundManager.SaveSettings();
        // Reset also drops the store, so it is kept here and put back before loading.
        var store = Prefs.Store;
        GameLoop.Reset();
        Prefs.Store = store;
        // Shows that the reset has forgotten the settings; otherwise the checks after loading
        // would prove nothing.
        Assert.False(SoundManager.IsMuted(SoundTrack.Music));
        SoundManager.LoadSettings();
        Assert.Equal(0.25f, SoundManager.GetVolume(SoundTrack.Effects));
        Assert.True(SoundManager.IsMuted(SoundTrack.Music));
        Assert.False(SoundManager.IsMuted(SoundTrack.Master));
    }

    [Fact]
    public void Music_is_rendered_before_it_is_asked_for_one_track_after_the_other()
    {
        SoundManager.IsAudible = true;
        SoundCache.Folder = Directory.CreateTempSubdirectory("sounds").FullName;
        try
        {
            var said = new List<string>();
            foreach (var name in new[] { "road", "boss" })
                SoundBank.Add(new Steady(0.5f)
                {
                    Name = name, Track = SoundTrack.Music, Rendered = () =>
                    {
                        said.Add($"{name} begins");
                        // Gives a second rendering time to cut in, which would mix up the order of
                        // the entries.
                        Thread.Sleep(20);
                        said.Add($"{name} ends");
                    },
                });
            SoundManager.Rehearse(["road", "boss"]);
            Eventually(() => said.Count > 0);
            // The battle begins early.
            foreach (var name in new[] { "boss", "road" }) Load(new SoundClip(name));
            // Loaded music may still be rendering, so the files show when both are finished. The
            // four entries then prove that asking for "boss" early neither overtook "road" nor
            // rendered anything twice.
            Eventually(() => Directory.GetFiles(SoundCache.Folder, "*.pcm").Length == 2);
            Assert.Equal(["road begins", "road ends", "boss begins", "boss ends"], said);
        }
        finally
        {
            SoundCache.Folder = null;
        }
    }

    [Fact]
    public void Rendered_sounds_are_kept_on_the_disk_until_their_recipe_changes()
    {
        SoundManager.IsAudible = true;
        SoundCache.Folder = Directory.CreateTempSubdirectory("sounds").FullName;
        try
        {
            var renderings = 0;
            SoundClip Fresh(float level)
            {
                SoundBank.Add(new Steady(level) { Name = "song", Rendered = () => renderings++ });
                var clip = new SoundClip("song");
                Load(clip);
                return clip;
            }
            Fresh(0.5f);
            // The same level gives the same Text, so this one comes from the disk and the count
            // stays at 1.
            Fresh(0.5f);
            Assert.Equal(1, renderings);
            SoundManager.Play(Fresh(0.25f), loop: true);
            Assert.Equal(2, renderings);
            Assert.Equal(0.25f, HearNow().Left, 3);

            // A single file is left, so the one for level 0.5 went when the recipe changed.
            var kept = Assert.Single(Directory.GetFiles(SoundCache.Folder));
            File.WriteAllText(kept, "damaged, but longer than a header");
            Fresh(0.25f);
            Assert.Equal(3, renderings);
        }
        finally
        {
            SoundCache.Folder = null;
        }
    }

    [Fact]
    public void Music_counts_as_loaded_while_it_is_rendered_and_is_heard_afterwards()
    {
        SoundManager.IsAudible = true;
        using var rendering = new ManualResetEventSlim();
        SoundBank.Add(new Steady(0.5f) { Name = "song", Track = SoundTrack.Music, Rendered = rendering.Wait });
        var clip = new SoundClip("song");
        Load(clip);
        SoundManager.Play(clip, loop: true);
        // Rendering is still blocked here, so the music already plays but adds nothing to the mix.
        Assert.Equal(0, HearNow().Left);
        rendering.Set();
        Eventually(() => clip.Length > 0, () => Frames(1, 0));
        Assert.Equal(0.5f, HearNow().Left, 2);
    }

    /// <summary>
    /// One second of a constant level in both channels. Text depends on the level alone, so the
    /// cache takes two recipes of the same name and level for the same, whatever their Rendered
    /// callback does. The callback runs inside Render and can count, delay or block it.
    /// </summary>
    private sealed class Steady(float level) : SoundRecipe
    {
        public Action? Rendered;

        public override string Text => $"{level}";

        public override float[][] Render()
        {
            Rendered?.Invoke();
            var samples = new float[Rate * 2];
            Array.Fill(samples, level);
            return [samples];
        }
    }
}
