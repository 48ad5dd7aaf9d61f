using System.Collections;
using System.Numerics;

namespace Dunmere;

/// <summary>A bridge that stands upright and bars the way until it is let go. Its hinge is on its left.</summary>
public sealed class Drawbridge : Component
{
    private const float Raised = 72, Falls = 0.55f, Bounces = 0.22f;

    /// <summary>Carries the picture, at the hinge.</summary>
    public required SceneObject Hinge;

    /// <summary>Stops walkers and arrows from both sides.</summary>
    public required SceneObject Bar;

    /// <summary>Where the far end comes down, seen from this object.</summary>
    public Vector2 Tip;

    protected override void OnCreated() => Hinge.Rotation = Raised;

    public void Lower() => StartRoutine(Fall());

    private IEnumerator Fall()
    {
        SoundManager.Play(Sounds.ChestRattle, at: Hinge.WorldPosition);
        for (var age = 0f; age < Falls; age += Clock.DeltaTime)
        {
            Hinge.Rotation = Raised * (1 - Ease.In(age / Falls));
            yield return null;
        }
        Bar.Active = false;
        new Feedbacks
        {
            new ShakeFeedback(10, 0.25f),
            new SoundFeedback(Sounds.Thud),
            new FlareFeedback(FlareArt.Dust, FlareKind.Dust, count: 7, size: 1.6f),
        }
            .Play(Object.WorldPosition + Tip);
        for (var age = 0f; age < Bounces; age += Clock.DeltaTime)
        {
            Hinge.Rotation = 3 * Ease.Bump(age / Bounces);
            yield return null;
        }
        Hinge.Rotation = 0;
    }
}
