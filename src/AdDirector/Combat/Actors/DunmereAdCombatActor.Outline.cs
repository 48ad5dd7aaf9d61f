/*
 * Measures a fighter's body on the road and turns it into distances and standing places. A
 * collider box given or built beforehand is the outline; without one, the box around the enabled
 * renderers is used, and failing that only his middle. The brains read the gap through
 * HorizontalSurfaceDistanceTo and walk to the place that DesiredXForSurfaceGap gives, so both must
 * measure by the same outline. CreateColliders runs once visualRoot is known, because
 * RendererBounds searches below it.
 */
namespace AdDirector;

/// <summary>Where his body begins and ends. Fighters keep their distance by outlines, not by their middles.</summary>
public sealed partial class DunmereAdCombatActor
{
    internal const float SamePlace = 0.0001f;

    public SceneObject? groundAlignmentRoot;
    public bool alignBottomToGround = true;
    public float groundOffset;
    public Collider? combatBoundsCollider;
    public bool autoCreateCombatBounds = true;
    public Vector2 combatBoundsPadding;
    public bool autoCreateClickCollider = true;
    public Vector2 clickColliderSize = new(1.4f, 2.1f);
    public Vector2 clickColliderOffset = new(0, 1.05f);

    /// <summary>Where he stands along the road.</summary>
    public float X { get => Object.WorldPosition.X; set => Object.WorldPosition = Object.WorldPosition with { X = value }; }

    /// <summary>
    /// False when there is neither collider nor renderer; both edges are then X, so the outline has
    /// no width.
    /// </summary>
    public bool TryGetHorizontalVisualBounds(out float minX, out float maxX)
    {
        var outline = combatBoundsCollider?.Box ?? RendererBounds();
        (minX, maxX) = (outline?.Left ?? X, outline?.Right ?? X);
        return outline is not null;
    }

    /// <summary>The gap between the two outlines; 0 where they overlap.</summary>
    public float HorizontalSurfaceDistanceTo(DunmereAdCombatActor? other)
    {
        if (other is null) return float.PositiveInfinity;
        // At most one of the two differences is positive, the one on the side where the other
        // stands. Outlines 0 to 1 and 3 to 4 give 3 - 1 = 2 and 0 - 4 = -4, so the gap is 2.
        return TryGetHorizontalVisualBounds(out var left, out var right) && other.TryGetHorizontalVisualBounds(out var from, out var to)
            ? Math.Max(Math.Max(from - right, left - to), 0)
            : Math.Abs(X - other.X);
    }

    /// <summary>Where he has to stand for that gap between the outlines.</summary>
    public float DesiredXForSurfaceGap(DunmereAdCombatActor? target, float surfaceGap)
    {
        // With the middles on one spot there is no side to stand on, so he stays where he is.
        if (target is null || Math.Abs(target.X - X) <= SamePlace) return X;
        var (goesRight, gap) = (target.X >= X, Math.Max(surfaceGap, 0));
        if (!TryGetHorizontalVisualBounds(out var left, out var right) || !target.TryGetHorizontalVisualBounds(out var from, out var to))
            return target.X + (goesRight ? -gap : gap);
        // The edge facing the target keeps the gap, and his half width is added to get back to his
        // middle. At X 0 with his right edge at 0.5, a target edge at 4 and a gap of 1, he has to
        // stand at 4 - 1 - 0.5 = 2.5.
        return goesRight ? from - gap - Math.Max(right - X, 0) : to + gap + Math.Max(X - left, 0);
    }

    public void AlignToGround(float groundY)
    {
        // Measures the renderers and not the combat collider, since it is the drawn feet that have
        // to touch the ground.
        if (!alignBottomToGround || groundAlignmentRoot is null || RendererBounds() is not { } bounds) return;
        // With the ground at 0, an offset of 0.1 and the lowest edge at -0.4, the root goes up by
        // 0.5.
        var lift = groundY + groundOffset - bounds.Bottom;
        if (Math.Abs(lift) > SamePlace) groundAlignmentRoot.WorldPosition += new Vector2(0, lift);
    }

    private Box? RendererBounds()
    {
        Box? all = null;
        foreach (var renderer in (visualRoot ?? Object).AllInChildren<Renderer>().Where(renderer => renderer.Enabled))
        {
            var (min, max) = renderer.Bounds;
            var box = new Box(min.X, min.Y, max.X, max.Y);
            // The first box starts the union, so no renderers at all leave null and not an empty
            // box at the origin.
            all = all?.And(box) ?? box;
        }
        return all;
    }

    private void CreateColliders()
    {
        // A collider that is already set wins. The size is taken from the renderers once, here,
        // and is kept to at least 0.01 each way, so that negative padding cannot turn the box
        // inside out.
        if (combatBoundsCollider is null && autoCreateCombatBounds && RendererBounds() is { } bounds)
        {
            combatBoundsCollider = new Collider
            {
                IsTrigger = true,
                Offset = bounds.Middle - Object.WorldPosition,
                Size = Vector2.Max(bounds.Size + combatBoundsPadding, new Vector2(0.01f)),
            };
            Object.Children.Add(new SceneObject("CombatBounds") { Components = { combatBoundsCollider } });
        }
        if (autoCreateClickCollider && Get<Collider>() is null)
            Object.Add(new Collider { IsTrigger = true, Size = clickColliderSize, Offset = clickColliderOffset });
    }
}
