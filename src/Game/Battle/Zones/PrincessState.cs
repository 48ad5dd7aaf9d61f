using System.Collections;

namespace Dunmere;

/// <summary>The princess at the end of the way: desperate until the hero comes.</summary>
public sealed class PrincessState : Component
{
    private const double LongestWait = 10;

    private bool _active, _ready, _loveRequested;

    /// <summary>Comes with the art of the scene.</summary>
    public Animator? princess;

    public SceneObject? hearts;

    protected override void OnCreated()
    {
        // Routines run from the moment on in which the object is awake.
        if (hearts is not null) hearts.Active = false;
    }

    protected override void OnEnabled()
    {
        if (!_ready) StartRoutine(WaitForPrincess());
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (!_active && other.IsHero()) Love();
    }

    private IEnumerator WaitForPrincess()
    {
        var deadline = Clock.RealTime + LongestWait;
        while (princess is null && !SceneArtAddressableRuntime.IsSceneBound(Object.Scene) && Clock.RealTime < deadline) yield return null;
        if (princess is null)
        {
            Log.Error($"[SceneArtAddressables] PrincessState timed out waiting for the bound Princess Animator. "
                + $"{SceneArtAddressableRuntime.LastError}");
            yield break;
        }
        princess.SetTrigger("distressed");
        _ready = true;
        if (_loveRequested) Love();
    }

    public void Love()
    {
        _loveRequested = !_ready || princess is null;
        if (_loveRequested) return;
        _active = true;
        princess!.SetTrigger("love");
        if (hearts is not null) hearts.Active = true;
    }
}
