using System.Collections;

namespace Dunmere;

/// <summary>A floor that flickers and is gone a moment after the hero has stepped on it. It carries him until the very end.</summary>
public sealed class HellDoor : Component
{
    private static readonly float[] Flickers = [0.1f, 0.1f, 0.1f, 0.1f, 0.05f, 0.05f, 0.05f];

    /// <summary>What is seen of the floor.</summary>
    public required SceneObject ground;

    /// <summary>What carries.</summary>
    public required SceneObject collider;

    public bool active;

    /// <summary>Played when it is gone.</summary>
    public Feedback? GoneFeedbacks;

    protected override void OnStart() => ground.Active = true;

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.IsHero()) Activate();
    }

    public void Activate()
    {
        if (active) return;
        active = true;
        StartRoutine(Vanish());
    }

    private IEnumerator Vanish()
    {
        foreach (var seconds in Flickers)
        {
            yield return Wait.Seconds(seconds);
            ground.Active = !ground.Active;
        }
        ground.Active = collider.Active = false;
        GoneFeedbacks?.Play(Object.WorldPosition);
    }
}
