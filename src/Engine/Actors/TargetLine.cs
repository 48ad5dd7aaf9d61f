namespace Engine;

/// <summary>Is an opponent on my height, near enough, with no wall between us?</summary>
public sealed class TargetLine : BrainDecision
{
    /// <summary>Free space between the two bodies, in units.</summary>
    public float Distance = 8;

    /// <summary>Notices also what comes from behind.</summary>
    public bool SeesBehind;

    /// <summary>Overlooks whom a wall keeps from seeing me, such as somebody whose head sticks out of a pit.</summary>
    public bool IsMutual;

    public override bool Decide(Brain brain)
    {
        var me = brain.Character;
        Character? nearest = null;
        var best = Distance;
        foreach (var other in Character.All)
        {
            if (other.Type == me.Type || !other.IsAlive) continue;
            var gap = Targets.Gap(me, other);
            if (gap > best || (!SeesBehind && (other.Box.Middle.X - me.Box.Middle.X) * me.Side < 0)) continue;
            if (other.Box.Bottom >= me.Box.Top || other.Box.Top <= me.Box.Bottom) continue;
            if (!Physics.CanSee(me.Box.Middle, other.Box.Middle with { Y = me.Box.Middle.Y })) continue;
            if (IsMutual && !Physics.CanSee(other.Box.Middle, me.Box.Middle with { Y = other.Box.Middle.Y })) continue;
            (nearest, best) = (other, gap);
        }
        if (nearest is not null) brain.Target = nearest;
        return nearest is not null;
    }
}
