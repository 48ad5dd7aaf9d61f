namespace Dunmere;

/// <summary>Keeps the master of a stage near his place: blow by blow a long fight would push him over the finish.</summary>
public sealed class HoldsHisGround : Component
{
    private const float Yields = 12;

    private float _limit = float.MaxValue;

    protected override void OnStart()
    {
        if (Get<Enemy>() is { rank: not EnemyRank.Normal }) _limit = Object.WorldPosition.X + Yields;
        else Enabled = false;
    }

    protected override void OnPhysicsStep()
    {
        if (Object.WorldPosition.X > _limit) Object.WorldPosition = Object.WorldPosition with { X = _limit };
    }
}
