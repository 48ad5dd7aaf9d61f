/*
 * Switches the music object on at the start and off when a hero's collider that has a Body enters;
 * nothing here switches it on again.
 */
namespace Dunmere;

/// <summary>Silences a sound when the hero passes.</summary>
public sealed class HideOneTime : Component
{
    public SceneObject? music;

    protected override void OnStart()
    {
        if (music is not null) music.Active = true;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (music is not null && other.IsHero() && other.Get<Body>() is not null) music.Active = false;
    }
}
