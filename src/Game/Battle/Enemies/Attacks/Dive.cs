using System.Numerics;

namespace Dunmere;

/// <summary>Swoops through the place where the target was, in an arc that ends at the old height on his other side.</summary>
public sealed class Dive(float seconds) : AttackMove
{
    private Vector2 _from, _way;
    private float _age;

    public override void Begin(Fighter me, Character target)
    {
        _age = 0;
        _from = me.Character.Object.WorldPosition;
        _way = new Vector2((target.Box.Middle.X - _from.X) * 2, target.Box.Bottom + 0.6f - _from.Y);
    }

    public override bool Step(Fighter me, float step)
    {
        _age += step;
        var share = MathF.Min(1, _age / seconds);
        me.Body.Stop();
        me.Character.Object.WorldPosition = _from + new Vector2(_way.X * share, _way.Y * MathF.Sin(share * MathF.PI));
        return share < 1;
    }
}
