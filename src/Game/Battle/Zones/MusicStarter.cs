using System.Collections;

namespace Dunmere;

/// <summary>Begins another music when the hero comes, once.</summary>
public sealed class MusicStarter : Component
{
    private bool _played;

    public MusicTrackId track;
    public MusicTrackId Track => track;

    /// <summary>The passage of the track that suits the place; empty for all of it.</summary>
    public string passage = "";

    protected override void OnTriggerEnter(Collider other)
    {
        if (_played || !(other.IsHero() || other.Object.GetInParents<Player>() is not null)) return;
        _played = true;
        if (Get<Collider>() is { } area) area.Enabled = false;
        StartRoutine(PlaySoon());
    }

    private IEnumerator PlaySoon()
    {
        yield return Wait.Seconds(0.01f);
        PlayMusic();
    }

    public void PlayMusic() => MusicAddressableRuntime.Play(track, passage);
}
