namespace AdDirector;

/// <summary>Decides what a staged fighter does. The world ticks it once in each step of the fight.</summary>
public abstract class DunmereAdActorBrain : Component
{
    /// <summary>A fighter aims at a little less than his reach and strikes at a little more, so that he never hovers on its edge.</summary>
    protected const float AttackSurfaceTolerance = 0.03f;

    protected const float LeastAttackInterval = 0.05f;

    public DunmereAdCombatWorld? World { get; private set; }
    public DunmereAdCombatActor? Actor { get; private set; }
    public bool IsMoving { get; protected set; }

    public virtual void Initialize(DunmereAdCombatWorld world, DunmereAdCombatActor actor) => (World, Actor) = (world, actor);

    /// <summary><paramref name="elapsed"/> is the fight's own clock.</summary>
    public abstract void Tick(float deltaTime, float elapsed);

    protected static float Toward(float from, float goal, float step) =>
        Math.Abs(goal - from) <= step ? goal : from + Math.Sign(goal - from) * step;

    protected bool IsInAttackRange(DunmereAdCombatActor target) =>
        Actor!.HorizontalSurfaceDistanceTo(target) <= Math.Max(Actor.AttackSurfaceGap + AttackSurfaceTolerance, 0);

    protected void CloseIn(DunmereAdCombatActor target, float largestGap, float speed, float deltaTime)
    {
        var gap = Math.Min(largestGap, Math.Max(Actor!.AttackSurfaceGap - AttackSurfaceTolerance, 0));
        WalkTo(Toward(Actor.X, Actor.DesiredXForSurfaceGap(target, gap), speed * deltaTime), target.X >= Actor.X, speed);
    }

    protected void WalkTo(float x, bool faceRight, float speed)
    {
        Actor!.X = x;
        Actor.SetFacing(faceRight);
        Actor.PlayMoveAnimation(speed);
        IsMoving = true;
    }

    protected void StopMoving()
    {
        if (IsMoving) Actor!.PlayAnimation("ravo");
        IsMoving = false;
    }
}
