using System.Numerics;

namespace Dunmere;

/// <summary>A sound of the interface: equally loud wherever the camera is.</summary>
public sealed class InterfaceSound(SoundClip clip) : Feedback
{
    protected override void Show(Vector2 at, float intensity) => SoundManager.Play(clip);
}
