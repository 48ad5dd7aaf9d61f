using System.Numerics;

namespace Dunmere;

/// <summary>The areas of a stage in which something happens.</summary>
public static class StageZones
{
    public static SceneObject Create(StageZone zone, SceneObject markers) => new(zone.kind.ToString())
    {
        Position = zone.at,
        Components =
        {
            new Collider { IsTrigger = true, Offset = new Vector2(0, zone.size.Y / 2), Size = zone.size },
            zone.kind switch
            {
                StageZoneKind.Ambush => new AddEnemy { spawnMarkers = [.. zone.enemies.Select(name => markers.Find(name)!.Get<EnemySpawnMarker>()!)] },
                StageZoneKind.Water => new WaterOverride(),
                _ => new ResurrectZone(),
            },
        },
    };
}
