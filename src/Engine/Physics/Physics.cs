using System.Numerics;

namespace Engine;

/// <summary>
/// Upright rectangles: ground that stops bodies, and triggers that tell once when something comes and once when it
/// goes. The same steps always give the same result.
/// </summary>
public static class Physics
{
    /// <summary>How deep a body may sink into ground before it counts as stuck. Swallows rounding.</summary>
    private const float Skin = 0.001f;

    /// <summary>Everything that touches, in order of the left edge.</summary>
    private static readonly List<Collider> Colliders = [];

    private static readonly List<Collider> Ground = [];
    private static readonly List<(Collider Trigger, Collider Other, bool Enter)> Notices = [];

    internal static void Add(Collider c)
    {
        c.Last = c.Reach = c.Box;
        c.HasMoved = true;
        Insert(Colliders, c);
        if (c.IsGround) Insert(Ground, c);
    }

    internal static void Remove(Collider c)
    {
        Colliders.Remove(c);
        Ground.Remove(c);
        // A trigger that comes back later finds again what it touches.
        foreach (var other in c.Touching) Notices.Add((c, other, false));
        c.Touching.Clear();
    }

    private static void Insert(List<Collider> sorted, Collider c)
    {
        var at = sorted.Count;
        while (at > 0 && sorted[at - 1].Reach.Left > c.Reach.Left) at--;
        sorted.Insert(at, c);
    }

    internal static void Step(float seconds)
    {
        Measure();
        LookForLeaving();
        LookForEntering();
        for (var i = 0; i < Notices.Count; i++)
        {
            var (trigger, other, enter) = Notices[i];
            if (enter && !(trigger.IsActiveAndEnabled && other.IsActiveAndEnabled)) continue;
            Tell(trigger, other, enter);
            Tell(other, trigger, enter);
        }
        Notices.Clear();
    }

    private static void Measure()
    {
        Ground.Clear();
        for (var i = 0; i < Colliders.Count; i++)
        {
            var c = Colliders[i];
            var box = c.Box;
            c.HasMoved |= box != c.Last;
            c.Reach = c.IsSwept ? box.And(c.Last) : box;
            c.Last = box;
            // Little changes from step to step, so each finds its place after a few comparisons.
            var at = i;
            for (; at > 0 && Colliders[at - 1].Reach.Left > c.Reach.Left; at--) Colliders[at] = Colliders[at - 1];
            Colliders[at] = c;
        }
        foreach (var c in Colliders)
            if (c.IsGround) Ground.Add(c);
    }

    private static void LookForLeaving()
    {
        foreach (var trigger in Colliders)
        {
            for (var i = trigger.Touching.Count - 1; i >= 0; i--)
            {
                var other = trigger.Touching[i];
                if (other.IsActiveAndEnabled && trigger.Reach.Overlaps(other.Reach)) continue;
                trigger.Touching.RemoveAt(i);
                Notices.Add((trigger, other, false));
            }
        }
    }

    private static void LookForEntering()
    {
        for (var i = 0; i < Colliders.Count; i++)
        {
            var a = Colliders[i];
            for (var j = i + 1; j < Colliders.Count && Colliders[j].Reach.Left < a.Reach.Right; j++)
            {
                var b = Colliders[j];
                if (a.IsTrigger == b.IsTrigger || !(a.HasMoved || b.HasMoved) || !a.Reach.Overlaps(b.Reach)) continue;
                var (trigger, other) = a.IsTrigger ? (a, b) : (b, a);
                if (trigger.Touching.Contains(other)) continue;
                trigger.Touching.Add(other);
                Notices.Add((trigger, other, true));
            }
            a.HasMoved = false;
        }
    }

    private static void Tell(Collider listener, Collider other, bool enter)
    {
        if (listener.IsDestroyed) return;
        var components = listener.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (!components[i].IsRunning || !components[i].Callbacks.HasFlag(CallbackKinds.Trigger)) continue;
            Lifecycle.Guard(components[i], enter ? Enter : Exit, (components[i], other));
        }
    }

    private static readonly Action<(Component To, Collider Other)> Enter = static notice => notice.To.OnTriggerEnter(notice.Other);
    private static readonly Action<(Component To, Collider Other)> Exit = static notice => notice.To.OnTriggerExit(notice.Other);

    /// <summary>How far a rectangle can go before ground stops it, along one axis after the other.</summary>
    internal static Vector2 Way(Box box, Vector2 wanted, bool dropsThroughOneWay = false)
    {
        var x = wanted.X;
        if (x != 0)
        {
            var path = box.And(box.Moved(new(x, 0)));
            foreach (var ground in Ground)
            {
                if (ground.Last.Left >= path.Right) break;
                if (ground.IsOneWay || !Overlaps(ground.Last, path, Skin)) continue;
                // What already sits inside the ground may leave it.
                if (x > 0 && ground.Last.Left >= box.Right - Skin) x = MathF.Min(x, MathF.Max(0, ground.Last.Left - box.Right));
                if (x < 0 && ground.Last.Right <= box.Left + Skin) x = MathF.Max(x, MathF.Min(0, ground.Last.Right - box.Left));
            }
            box = box.Moved(new(x, 0));
        }
        var y = wanted.Y;
        if (y != 0)
        {
            var path = box.And(box.Moved(new(0, y)));
            foreach (var ground in Ground)
            {
                if (ground.Last.Left >= path.Right) break;
                if (ground.Last.Right <= box.Left + Skin || ground.Last.Left >= box.Right - Skin || !ground.Last.Overlaps(path)) continue;
                if (y < 0 && ground.Last.Top <= box.Bottom + Skin && !(ground.IsOneWay && dropsThroughOneWay))
                    y = MathF.Max(y, MathF.Min(0, ground.Last.Top - box.Bottom));
                if (y > 0 && !ground.IsOneWay && ground.Last.Bottom >= box.Top - Skin)
                    y = MathF.Min(y, MathF.Max(0, ground.Last.Bottom - box.Top));
            }
        }
        return new Vector2(x, y);
    }

    private static bool Overlaps(in Box a, in Box b, float upright) =>
        a.Left < b.Right && b.Left < a.Right && a.Bottom < b.Top - upright && b.Bottom < a.Top - upright;

    /// <summary>Whether any ground lies in the rectangle.</summary>
    public static bool IsFree(in Box box, bool countOneWay = false)
    {
        foreach (var ground in Ground)
        {
            if (ground.Last.Left >= box.Right) break;
            if ((countOneWay || !ground.IsOneWay) && ground.Last.Overlaps(box)) return false;
        }
        return true;
    }

    /// <summary>Whether no ground stands between two points.</summary>
    public static bool CanSee(Vector2 from, Vector2 to)
    {
        var right = MathF.Max(from.X, to.X);
        foreach (var ground in Ground)
        {
            if (ground.Last.Left > right) break;
            if (!ground.IsOneWay && ground.Last.Cuts(from, to)) return false;
        }
        return true;
    }

    /// <summary>
    /// The pointer went down at a point of the world. Of the objects there that listen, the one whose middle is nearest
    /// gets to know, with each of its components that listens; false when there is none.
    /// </summary>
    public static bool Press(Vector2 point)
    {
        SceneObject? pressed = null;
        var nearest = float.MaxValue;
        foreach (var c in Colliders)
        {
            var box = c.Box;
            var distance = Vector2.DistanceSquared(box.Middle, point);
            if (distance < nearest && box.Contains(point) && c.Object.Components.Any(Listens)) (pressed, nearest) = (c.Object, distance);
        }
        if (pressed is null) return false;
        for (var i = 0; i < pressed.Components.Count; i++)
            if (Listens(pressed.Components[i])) Lifecycle.Guard(pressed.Components[i], static x => x.OnPointerDown());
        return true;

        static bool Listens(Component c) => c.IsRunning && c.Callbacks.HasFlag(CallbackKinds.Pointer);
    }

    internal static void Reset()
    {
        Colliders.Clear();
        Ground.Clear();
        Notices.Clear();
    }
}
