using System.Numerics;

namespace Dunmere;

/// <summary>Something to hear, from where it happens.</summary>
public sealed class SoundFeedback(SoundClip clip) : Feedback
{
    protected override void Show(Vector2 at, float intensity) => SoundManager.Play(clip, at: at);
}

/// <summary>Short pictures that burst out, some units above the place.</summary>
public sealed class FlareFeedback(Art art, FlareKind kind, float above = 0, int count = 1, float size = 1) : Feedback
{
    protected override void Show(Vector2 at, float intensity)
    {
        if (Flares.Current is not { } flares) return;
        for (var i = 0; i < count; i++) flares.Show(art, kind, at + new Vector2(0, above), size, delay: i * 0.02f);
    }
}

/// <summary>A number that jumps out and rises.</summary>
public sealed class NumberFeedback(NumberArt numbers, float above) : Feedback
{
    protected override void Show(Vector2 at, float intensity) =>
        HitNumbers.Show(numbers, (int)intensity, at + new Vector2(0, above));
}

/// <summary>Lets the picture tremble.</summary>
public sealed class ShakeFeedback(float pixels, float seconds = 0.12f) : Feedback
{
    protected override void Show(Vector2 at, float intensity) => Camera.Main?.Shake(pixels, seconds);
}

/// <summary>The white arc of a blade, on the side to which it strikes.</summary>
public sealed class CrescentFeedback(float reach, float above, float size = 1, bool rises = false) : Feedback
{
    protected override void Show(Vector2 at, float side)
    {
        var kind = rises ? FlareKind.RisingCrescent : FlareKind.Crescent;
        Flares.Current?.Show(FlareArt.Crescent, kind, at + new Vector2(side * reach, above), size, MathF.Sign(side));
        SoundManager.Play(Sounds.SwordSwing, at: at);
    }
}

/// <summary>A jet of fire out of a mouth, which is told for somebody who looks to the right.</summary>
public sealed class BreathFeedback(Vector2 mouth) : Feedback
{
    protected override void Show(Vector2 at, float side)
    {
        SoundManager.Play(Sounds.FireBreath, at: at);
        for (var i = 0; i < 14; i++)
            Flares.Current?.Show(FighterArt.Flame, FlareKind.Jet, at + mouth with { X = mouth.X * side },
                side: MathF.Sign(side), delay: i * 0.022f - 0.08f);
    }
}

/// <summary>The rush of a bare fist, on the side to which it strikes.</summary>
public sealed class PunchFeedback(float reach, float above) : Feedback
{
    protected override void Show(Vector2 at, float side)
    {
        Flares.Current?.Show(FighterArt.Rush, FlareKind.Rush, at + new Vector2(side * reach, above), side: MathF.Sign(side));
        SoundManager.Play(Sounds.SwordSwing, at: at);
    }
}

/// <summary>Something heavy that comes down on the ground, on the side to which it strikes.</summary>
public sealed class SlamFeedback(float reach) : Feedback
{
    protected override void Show(Vector2 at, float side)
    {
        SoundManager.Play(Sounds.Slam, at: at);
        Camera.Main?.Shake(9, 0.2f);
        for (var i = 0; i < 3; i++) Flares.Current?.Show(FlareArt.Dust, FlareKind.Dust, at + new Vector2(side * reach, 0.1f), 1.2f);
    }
}

/// <summary>A giant lands: the ground trembles, and dust rolls off to both sides.</summary>
public sealed class QuakeFeedback : Feedback
{
    protected override void Show(Vector2 at, float intensity)
    {
        SoundManager.Play(Sounds.Slam, at: at);
        Camera.Main?.Shake(18, 0.4f);
        for (var i = -5; i <= 5; i++)
            Flares.Current?.Show(FlareArt.Dust, FlareKind.Dust, at + new Vector2(i * 0.9f, 0.3f), 2, delay: Math.Abs(i) * 0.03f);
    }
}

/// <summary>A shout, seen as rings that race out of the mouth.</summary>
/// <param name="voice">How high it is; 2 is an octave above the usual one.</param>
public sealed class RoarFeedback(float voice = 1) : Feedback
{
    protected override void Show(Vector2 at, float intensity)
    {
        SoundManager.Play(Sounds.BossRoar, pitch: voice, at: at);
        Camera.Main?.Shake(10, 0.9f);
        for (var i = 0; i < 4; i++) Flares.Current?.Show(FighterArt.Ring, FlareKind.Ring, at, 2, delay: i * 0.18f);
    }
}
