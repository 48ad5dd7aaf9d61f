/*
 * An actor's leaving is noticed in two ways: OnFrame compares his place with that of the frame
 * before, which also catches a jump across the whole area, and OnTriggerExit takes the collider's
 * word. Both end in Move, whose delay keeps two reports of one pass, close together, from setting
 * the animation off twice.
 */
namespace AdDirector;

/// <summary>A tuft that sways when an actor has gone through it, also when he has passed it within one frame.</summary>
public sealed class DunmereAdGrassTrigger : Component
{
    public Animator? animator;
    public Collider? triggerArea;
    public string? triggerName = "move";

    /// <summary>Everybody counts when it is empty or holds a blank.</summary>
    public string?[] actorIds = [DunmereAdCombatActor.HeroId];

    public float fallbackHalfWidth = 0.35f, fallbackHalfHeight = 1;
    public float retriggerDelay = 0.25f;
    public bool debugTrigger;

    /// <summary>All tufts share one search a frame.</summary>
    private static (int Frame, Scene? Scene, DunmereAdCombatActor[] All) _actors = (-1, null, []);

    private readonly Dictionary<DunmereAdCombatActor, float> _previousActorX = [];
    private double _lastTriggerTime;

    protected override void OnCreated() => (animator, triggerArea) = (animator ?? Get<Animator>(), triggerArea ?? Get<Collider>());

    protected override void OnEnabled()
    {
        _previousActorX.Clear();
        // Far enough in the past that the first pass is never held back by retriggerDelay.
        _lastTriggerTime = double.MinValue;
    }

    protected override void OnFrame()
    {
        // The first tuft to run in a frame searches and the others reuse its array; a different
        // scene forces a new search.
        if (_actors.Frame != Clock.Frame || _actors.Scene != Object.Scene)
            _actors = (Clock.Frame, Object.Scene, [.. Scenes.FindAll<DunmereAdCombatActor>()]);
        // The fallback sizes are halves: 0.35 and 1 make a box 0.7 wide and 2 high.
        var area = triggerArea?.Box ?? Box.Around(Object.WorldPosition, 2 * new Vector2(fallbackHalfWidth, fallbackHalfHeight));
        foreach (var actor in _actors.All)
        {
            if (!Matches(actor)) continue;
            var at = actor.Object.WorldPosition;
            // An actor seen for the first time has no earlier X and can't trigger yet. Height is
            // checked only at his present place.
            if (_previousActorX.TryGetValue(actor, out var before) && at.Y >= area.Bottom && at.Y <= area.Top
                && HasLeft(area, before, at.X))
                Move(actor.Object.Name);
            _previousActorX[actor] = at.X;
        }
    }

    protected override void OnTriggerExit(Collider other)
    {
        // A collider that belongs to no actor counts too, whatever actorIds says.
        if (other.Object.GetInParents<DunmereAdCombatActor>() is not { } actor || Matches(actor)) Move(other.Object.Name);
    }

    /// <summary>
    /// For an area from -0.35 to 0.35, going from -0.5 to 0.5 or from 0 to 0.5 counts, but from
    /// -0.5 to 0 doesn't, since he is still inside.
    /// </summary>
    private static bool HasLeft(Box area, float before, float now) =>
        (Math.Min(before, now) <= area.Left && Math.Max(before, now) >= area.Right)
        || (before >= area.Left && before <= area.Right && (now < area.Left || now > area.Right));

    private bool Matches(DunmereAdCombatActor actor)
    {
        foreach (var id in actorIds)
            if (id.IsBlank() || id == actor.actorId) return true;
        return actorIds.Length == 0;
    }

    private void Move(string source)
    {
        if (animator is null || triggerName.IsBlank() || Clock.Time - _lastTriggerTime < retriggerDelay) return;
        _lastTriggerTime = Clock.Time;
        animator.SetTrigger(triggerName);
        if (debugTrigger) Log.Info($"[AdDirector Grass] grass={Object.Name} source={source} trigger={triggerName}");
    }
}
