namespace Dunmere;

/// <summary>Gives health back to the enemies round him, for as long as he is neither frozen nor dead.</summary>
public sealed class Mender : Component
{
    private const float Every = 0.9f, Reach = 13, Share = 0.14f;

    private readonly FlareFeedback _hearts = new(FighterArt.Heart, FlareKind.Splinter, above: 2.6f, count: 4, size: 1.1f);
    private float _next;

    protected override void OnPhysicsStep()
    {
        if ((_next -= Clock.DeltaTime) > 0 || Get<Character>() is not { Condition: ConditionState.Normal } me) return;
        _next = Every;
        foreach (var other in Character.All)
        {
            if (other == me || !other.IsAlive || MathF.Abs(other.Box.Middle.X - me.Box.Middle.X) > Reach) continue;
            if (other.Get<Enemy>() is null || other.Get<Health>() is not { } health || health.Current >= health.Maximum) continue;
            health.Current = Math.Min(health.Maximum, health.Current + (int)(health.Maximum * Share));
            health.UpdateHealthBar(show: true);
            _hearts.Play(other.Object.WorldPosition);
            _hearts.Play(Object.WorldPosition);
        }
    }
}
