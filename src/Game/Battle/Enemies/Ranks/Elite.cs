using System.Numerics;

namespace Dunmere;

/// <summary>An elite stands a head above his kin.</summary>
public sealed class Elite : Component
{
    private const float Growth = 1.2f;

    protected override void OnStart()
    {
        if (Get<Enemy>() is { rank: EnemyRank.Elite }) Object.Scale = new Vector2(Growth);
    }
}
