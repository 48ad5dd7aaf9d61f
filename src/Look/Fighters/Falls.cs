using System.Collections;
using System.Numerics;

namespace Dunmere;

/// <summary>The ways in which the beaten leave the picture, as routines. Only their figure moves; what carries it stays.</summary>
public static class Falls
{
    public const float SlowSeconds = 2.1f;

    private const float FlightSeconds = 0.42f, SlowPace = 0.33f, Bursts = 0.17f;

    /// <summary>Flies off to a side, turning over, and ends in a cloud.</summary>
    public static IEnumerator Thrown(CharacterRig rig, int side, int coins)
    {
        Scatter(coins, MiddleOf(rig));
        for (var age = 0f; age < FlightSeconds; age += Clock.DeltaTime)
        {
            var share = age / FlightSeconds;
            rig.Object.Position = new Vector2(side * 4.6f * share, 3.4f * Ease.Bump(share * 0.62f));
            rig.Object.Rotation = -side * 50 * share;
            yield return null;
        }
        Poof(rig);
    }

    /// <summary>What can't be thrown breaks where it stands, in the time that its own motion takes.</summary>
    public static IEnumerator Crumbling(CharacterRig rig, float seconds, int coins)
    {
        Scatter(coins, MiddleOf(rig));
        yield return Wait.Seconds(seconds * 0.7f);
        Poof(rig);
    }

    /// <summary>A master sinks slowly while it bursts all over him, and then goes in a cloud and a fountain of coins.</summary>
    public static IEnumerator Slowly(CharacterRig rig, int coins)
    {
        Flares.Current?.Show(FighterArt.Ring, FlareKind.Ring, MiddleOf(rig), 2);
        // A long fall has to be over before he goes.
        var length = rig.Animator.Motions.FirstOrDefault(motion => motion.Name == "Death")?.Length ?? 0;
        rig.Animator.Speed = MathF.Max(SlowPace, length / (SlowSeconds - 4 * Bursts));
        for (var i = 0; (i + 3) * Bursts < SlowSeconds; i++)
        {
            var at = MiddleOf(rig) + rig.Size * new Vector2(i * 0.618f % 1 - 0.5f, i * 0.382f % 0.7f - 0.45f) * 0.7f;
            Flares.Current?.Show(FlareArt.Star, FlareKind.Star, at, 1.2f);
            Flares.Current?.Show(FlareArt.Dust, FlareKind.Dust, at, 1.6f);
            SoundManager.Play(Sounds.SwordHit, at: at);
            Camera.Main?.Shake(5 + i, Bursts);
            if (i % 2 == 0) rig.ShowBlow(i % 4 == 0 ? 16 : -16);
            yield return Wait.Seconds(Bursts);
        }
        Poof(rig);
        new QuakeFeedback().Play(rig.Object.WorldPosition);
        Flares.Current?.Show(FighterArt.Ring, FlareKind.Ring, MiddleOf(rig), 2.4f);
        Scatter(coins, MiddleOf(rig));
    }

    /// <summary>For a figure that is used again.</summary>
    public static void Undo(CharacterRig rig) =>
        (rig.Opacity, rig.Animator.Speed, rig.Object.Position, rig.Object.Rotation) = (1, 1, default, 0);

    /// <summary>Coins that fly out of a place, each on an arc of its own.</summary>
    public static void Scatter(int coins, Vector2 from)
    {
        if (coins == 0 || Flares.Current is not { } flares) return;
        SoundManager.Play(Sounds.CoinsBurst, at: from);
        for (var i = 0; i < coins; i++) flares.Show(FlareArt.Coin, FlareKind.Coin, from, delay: i * 0.012f);
    }

    private static void Poof(CharacterRig rig)
    {
        rig.Opacity = 0;
        SoundManager.Play(Sounds.Poof, at: rig.Object.WorldPosition);
        Flares.Current?.Show(FighterArt.Cloud, FlareKind.Cloud, MiddleOf(rig), rig.Size.Y / 3.4f);
        for (var i = 0; i < 6; i++) Flares.Current?.Show(FlareArt.Dust, FlareKind.Puff, MiddleOf(rig), rig.Size.Y / 3.4f);
    }

    private static Vector2 MiddleOf(CharacterRig rig) => rig.Object.WorldPosition + new Vector2(0, rig.Size.Y * 0.4f);
}
