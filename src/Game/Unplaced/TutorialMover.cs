/*
 * Moves its object in a straight line towards the target by speed × frame time, and rests while
 * there is no target.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>Glides to what the player is to press.</summary>
public sealed class TutorialMover : Component
{
    public SceneObject? target;
    public float speed = 5;

    protected override void OnFrame()
    {
        if (!target.Exists()) return;
        var way = target.WorldPosition - Object.WorldPosition;
        var step = speed * Clock.DeltaTime;
        // Landing exactly on the target prevents overshooting, and keeps Normalize from dividing
        // by a length of 0.
        Object.WorldPosition = way.Length() <= step ? target.WorldPosition : Object.WorldPosition + Vector2.Normalize(way) * step;
    }
}
