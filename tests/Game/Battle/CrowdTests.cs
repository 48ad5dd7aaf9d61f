/*
 * Sets five enemies around the hero, three of them on the same spot, and checks on each of 600
 * frames that the living keep their distance and that the damage numbers stay readable.
 */
using System.Numerics;

namespace Dunmere.Tests.Battle;

/// <summary>A fight with five can be read.</summary>
public sealed class CrowdTests : BattleTest
{
    [Fact]
    public void Five_who_come_from_one_spot_wait_their_turn_and_no_number_covers_another_or_the_heros_health()
    {
        (Logic.HP, Logic.ATK, Logic.Crit, Logic.Burn) = (100_000, 20, 50, 2);
        var scene = BattleRun.Load(6);
        Until(() => EnemiesBalancer.IsReady);
        foreach (var other in Scenes.FindAll<Enemy>().ToList()) other.Object.Active = false;
        // Select is lazy, so the ToList at its end matters: without it each later look at the
        // crowd would spawn five more.
        var crowd = new[] { ("grunt", 8), ("grunt", 8), ("wisp", 8), ("grunt", 1), ("grunt", -1) }.Select(one =>
        {
            var marker = new EnemySpawnMarker { enemyId = one.Item1, useStageFilter = false };
            scene.Add(new SceneObject("Marker")
            {
                Position = Hero.Object.WorldPosition + new Vector2(one.Item2, 0),
                Components = { marker },
            });
            return EnemiesBalancer.instance!.SpawnFromMarker(marker)!.Get<Character>()!;
        }).ToList();
        Frames(100);

        var mostNumbers = 0;
        for (var frame = 0; frame < 600; frame++)
        {
            Frames(1);
            // The dead drop out, and sorting by X makes it enough to compare neighbours.
            var places = crowd.Where(one => one.IsAlive).Append(Hero.Get<Character>()!).Select(one => one.Box.Middle.X).Order().ToList();
            Assert.All(places.Zip(places.Skip(1)), pair => Assert.True(pair.Second - pair.First > 2.2f, $"Frame {frame}: {pair}"));
            var numbers = HitNumbers.Current!.Arrange();
            // Each number intersects with itself, so exactly one match means that it covers no
            // other.
            Assert.All(numbers, number => Assert.Single(numbers, other => other.IntersectsWith(number)));
            var (low, high) = (HeroHealth.Bar!.Bounds.Min * Sprite.PixelsPerUnit, HeroHealth.Bar.Bounds.Max * Sprite.PixelsPerUnit);
            // The Y axis is turned over: a bar from 1 to 2 units high spans -2 to -1 here, which
            // is why high.Y gives the upper edge.
            Assert.DoesNotContain(numbers, number => number.IntersectsWith(new(low.X, -high.Y, high.X, -low.Y)));
            mostNumbers = Math.Max(mostNumbers, numbers.Count);
        }
        // Without at least three numbers at once the checks above would prove little.
        Assert.InRange(mostNumbers, 3, 7);
        Assert.Contains(crowd, one => !one.IsAlive);
    }
}
