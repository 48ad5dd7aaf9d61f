using System.Collections;
using System.Numerics;

namespace Dunmere;

/// <summary>
/// The end of the story: the cage rises, the hero runs to the princess, and they fall into each other's arms. The victory
/// is won and stored when her jailer falls, so that nothing can take it away meanwhile; its screen waits.
/// </summary>
public sealed class Reunion(PrincessState princess, Animator cage, Daybreak light) : Component
{
    private const string Embrace = "Embrace";

    /// <summary>Seconds from the last blow, in the bars of the tune.</summary>
    private const float Rises = 2.4f, Runs = 3, Meets = 4.8f, Rejoices = 7.2f, Ends = 9.6f;

    /// <summary>He stands so far before her, and the view comes so near.</summary>
    private const float Apart = 3.2f, Nearness = 0.7f;

    private Finish _finish = null!;

    /// <summary>The two have not had their moment yet.</summary>
    public static bool IsPlaying { get; private set; }

    protected override void OnStart()
    {
        _finish = Object.Scene!.Find<Finish>()!;
        _finish.winMusic = Sounds.Reunion;
        _finish.winMusic.Load();
        // She is all that he has come for.
        _finish.chest!.Object.Active = false;
    }

    protected override void OnDisabled() => SoundManager.StopAll(SoundTrack.Music, fade: 0.6f);

    /// <summary>Her jailer has fallen.</summary>
    public void Begin() => StartRoutine(Play());

    private IEnumerator Play()
    {
        IsPlaying = true;
        try
        {
            // Who falls together with him may still be brought back to life.
            while (!_finish.Arrive()) yield return null;
            Prefs.Save();
            var start = Clock.Time;
            var hero = Targets.Player!;
            var (boy, girl, legs) = (hero.Animator!, princess.princess!, hero.Get<HorizontalMovement>()!);
            boy.Release("Cheer");
            hero.Face(Facing.Right);
            // The fight is over, and nothing on him speaks of it any more.
            foreach (var bar in hero.Object.AllInChildren<HealthBar>()) bar.Object.Active = false;
            foreach (var rune in hero.Object.AllInChildren<RuneEffect>()) rune.Enabled = false;
            yield return At(Rises);
            cage.SetTrigger("open");
            light.Begin();
            yield return At(Runs);
            ComeNearer();
            legs.Move(1);
            while (hero.Object.WorldPosition.X < Object.WorldPosition.X - Apart) yield return null;
            legs.Move(0);
            yield return At(Meets);
            boy.Play(Embrace);
            girl.Play(Embrace);
            ShowHearts(hero.Object.WorldPosition + new Vector2(Apart / 2, 3));
            yield return At(Rejoices);
            boy.Release(Embrace);
            girl.Release(Embrace);
            boy.Play("Cheer");
            girl.Play("love");
            yield return At(Ends);

            Wait At(float seconds) => Wait.Until(() => Clock.Time >= start + seconds);
        }
        finally
        {
            IsPlaying = false;
        }
    }

    private static void ComeNearer()
    {
        if (Camera.Main?.Get<CameraController>() is not { } camera) return;
        camera.MinimumZoom = Nearness * camera.MaximumZoom;
        camera.Lead = Apart / 2;
    }

    private static void ShowHearts(Vector2 at)
    {
        if (Flares.Current is not { } flares) return;
        flares.Show(FighterArt.Ring, FlareKind.Ring, at, 1.6f);
        for (var i = 0; i < 16; i++) flares.Show(ArtLibrary.Get("citadel/heart"), FlareKind.Splinter, at, 1.2f, delay: i * 0.03f);
    }
}
