namespace Dunmere;

/// <summary>Runs straight on, past the target if he gets out of the way, until a wall or the distance ends it.</summary>
public sealed class Charge(float speed, float distance) : AttackMove
{
    private float _left;
    private int _side;

    public override void Begin(Fighter me, Character target)
    {
        _left = distance;
        _side = me.Character.Side;
        me.Run(_side * speed);
    }

    public override bool Step(Fighter me, float seconds)
    {
        _left -= speed * seconds;
        return _left > 0 && me.Body.Wall != _side;
    }
}
