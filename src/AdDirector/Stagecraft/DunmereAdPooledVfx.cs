namespace AdDirector;

/// <summary>Plays the particles of an effect, and hands the effect back when they are gone.</summary>
public sealed class DunmereAdPooledVfx : Component
{
    private const float SecondsWithoutParticles = 2;

    private Action<SceneObject>? _release;
    private Particles[]? _particles;
    private double _fallbackReleaseAt;
    private bool _autoRelease;

    private Particles[] Systems => _particles ??= [.. Object.AllInChildren<Particles>()];

    /// <summary>Without <paramref name="autoRelease"/> it plays until <see cref="ReleaseNow"/>.</summary>
    public void Play(Action<SceneObject>? release, bool autoRelease)
    {
        (_release, _autoRelease, _fallbackReleaseAt) = (release, autoRelease, Clock.Time + SecondsWithoutParticles);
        Object.Active = true;
        Particles.Restart(Object);
    }

    public void ReleaseNow()
    {
        // Whoever held it may let go after it has gone back by itself.
        if (!Object.Active) return;
        StopAndClear();
        var release = _release;
        _release = null;
        if (release is null) Object.Destroy();
        else release(Object);
    }

    /// <summary>Goes through one short step, so that the first real one has nothing left to prepare.</summary>
    public void WarmupForPool()
    {
        Object.Active = true;
        Particles.Restart(Object);
        foreach (var system in Systems) system.Simulate(0.02f);
        StopAndClear();
    }

    protected override void OnFrame()
    {
        if (_autoRelease && (Systems.Length > 0 ? !Array.Exists(Systems, system => system.IsAlive) : Clock.Time >= _fallbackReleaseAt))
            ReleaseNow();
    }

    private void StopAndClear()
    {
        foreach (var system in Systems)
        {
            system.Stop();
            system.Clear();
        }
    }
}
