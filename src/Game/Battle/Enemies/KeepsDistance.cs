using System.Numerics;

namespace Dunmere;

/// <summary>
/// Keeps a crowd readable: nobody stands inside the hero or inside a neighbour. Who is farther from the hero waits his turn,
/// and everybody makes way for a master. Only an attack with the whole body goes through the others.
/// </summary>
public sealed class KeepsDistance : Component
{
    /// <summary>Free space before the hero: less than his sword and any club reach.</summary>
    private const float BeforeHero = 1.5f;

    /// <summary>The share of a drawing's width that is its own; ears and clubs may reach over a neighbour.</summary>
    private const float Solid = 0.85f;

    private const float StepsAside = 9, Slack = 0.1f, Sight = 20;

    private Character _me = null!;
    private Enemy _enemy = null!;
    private HorizontalMovement? _movement;
    private WeaponHandler? _hand;
    private float _width;

    /// <summary>Is waited behind, but never moves itself.</summary>
    public bool IsRooted;

    private float X => Object.WorldPosition.X;
    private float Girth => _width * Object.Scale.X * Solid;
    private bool IsMaster => _enemy.rank == EnemyRank.Boss;
    private bool IsRushing => _hand?.Current is BodyAttack { IsMoving: true };

    protected override void OnCreated()
    {
        (_me, _enemy, _movement, _hand) = (Get<Character>()!, Get<Enemy>()!, Get<HorizontalMovement>(), Get<WeaponHandler>());
        _width = Object.GetInChildren<CharacterRig>()!.Size.X;
    }

    protected override void OnPhysicsStep()
    {
        if (IsRooted || IsRushing || _me.Condition != ConditionState.Normal || Targets.Player is not { } hero) return;
        var fromHero = X - hero.Object.WorldPosition.X;
        if (MathF.Abs(fromHero) > Sight) return;
        var away = fromHero < 0 ? -1 : 1;
        var tooNear = IsLevelWith(hero) ? (_me.Box.Size.X + hero.Box.Size.X) / 2 + BeforeHero - fromHero * away : float.MinValue;
        if (!IsMaster) tooNear = MathF.Max(tooNear, Overlap(hero, away));
        if (tooNear > -Slack && _movement is not null && _movement.Direction * away < 0) _movement.Move(0);
        if (tooNear > 0) Step(away * MathF.Min(tooNear, StepsAside * Clock.DeltaTime));
    }

    /// <summary>How far he stands inside those whose turn it is before his.</summary>
    private float Overlap(Character hero, int away)
    {
        var most = float.MinValue;
        var cameFirst = true;
        foreach (var character in Character.All)
        {
            if (character == _me) cameFirst = false;
            if (character == _me || !character.IsAlive || !IsLevelWith(character)) continue;
            if (character.Get<KeepsDistance>() is not { Enabled: true, IsRushing: false } other
                || (other.X - hero.Object.WorldPosition.X) * away < 0)
                continue;
            var (behind, room) = ((X - other.X) * away, (Girth + other.Girth) / 2);
            if (behind > 0 || (behind == 0 && cameFirst) || (other.IsMaster && behind > -room)) most = MathF.Max(most, room - behind);
        }
        return most;
    }

    private bool IsLevelWith(Character other) => other.Box.Bottom < _me.Box.Top && other.Box.Top > _me.Box.Bottom;

    /// <summary>Nobody is pushed into a wall or over an edge.</summary>
    private void Step(float way)
    {
        var there = Object.WorldPosition + new Vector2(way, 0);
        var keepsGround = Get<Body>() is { Gravity: 0 } || Floor.HeightBelow(there) == Floor.HeightBelow(Object.WorldPosition);
        if (keepsGround && Physics.IsFree(Get<Collider>()!.Box.Moved(new Vector2(way, Slack)))) Object.WorldPosition = there;
    }
}
