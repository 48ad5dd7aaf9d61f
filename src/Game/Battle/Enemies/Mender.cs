namespace Dunmere;

/// <summary>Gives health back to the enemies round him, for as long as he is neither frozen nor dead.</summary>
public sealed class Mender : Component
{
    private const float Every = 0.9f, Reach = 13, Share = 0.06f;

    private readonly FlareFeedback _hearts = new(FighterArt.Heart, FlareKind.Splinter, above: 2.6f, count: 4, size: 1.1f);
    private readonly SignSpot _spot = new();
    private Character _me = null!;
    private MendingStream _stream = null!;
    private float _next;

    /// <summary>Ice on this one would be wasted: somebody mends him, and should get it first.</summary>
    public static bool Protects(Character patient)
    {
        foreach (var other in Character.All)
            if (other.Get<Mender>() is { } mender && mender.Reaches(patient)) return true;
        return false;
    }

    protected override void OnCreated()
    {
        _me = Get<Character>()!;
        _stream = new MendingStream(_me.Model!.Get<CharacterRig>()!.Size.Y);
        Object.Children.Add(new SceneObject("Mending") { Components = { _stream, _spot } });
    }

    protected override void OnPhysicsStep()
    {
        if (_me.Condition != ConditionState.Normal)
        {
            _stream.Stop();
            _spot.Cover(null);
            return;
        }
        _stream.InvitesIce = GameMenu.Current is { countFrozen: > 0 };
        _spot.Cover(_stream.Snowflake);
        if ((_next -= Clock.DeltaTime) > 0) return;
        _next = Every;
        foreach (var other in Character.All)
        {
            if (!other.IsAlive || !Reaches(other)) continue;
            if (other.Get<Health>() is not { } health || health.Current >= health.Maximum) continue;
            health.Current = Math.Min(health.Maximum, health.Current + (int)(health.Maximum * Share));
            health.UpdateHealthBar(show: true);
            _hearts.Play(other.Object.WorldPosition);
            _stream.Flow(other.Object.WorldPosition - Object.WorldPosition, 2 * Every);
        }
    }

    /// <summary>Neither another mender nor a master: no blow could keep up with that, and the fight would never end.</summary>
    private bool Reaches(Character other) =>
        _me.Condition == ConditionState.Normal && MathF.Abs(other.Box.Middle.X - _me.Box.Middle.X) <= Reach
        && other.Get<Mender>() is null && other.Get<Enemy>() is { rank: not EnemyRank.Boss };
}
