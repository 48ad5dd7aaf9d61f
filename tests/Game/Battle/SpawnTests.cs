/*
 * Checks how EnemiesBalancer turns markers and balance rows into enemies. Each spawning test goes
 * through Spawn, which keeps the remote tuning, activates the enemies of stage 0, opens a scene
 * with markers and a balancer, and runs three frames; the result is read through Spawned. Whatever
 * steers the spawn, such as the remote config or the active level, has to be set before Spawn.
 * Markers are named m0, m1 and so on by their place in the arguments, and both override keys and
 * assertions use those names.
 */
namespace Dunmere.Tests.Battle;

/// <summary>Who appears on the markers of a stage, and how strong he is.</summary>
public sealed class SpawnTests : BattleTest
{
    /// <summary>
    /// The test applies the config to this very instance, which Spawn then puts into the scene.
    /// </summary>
    private readonly DunmereRemoteTuning _tuning = new();

    private static IEnumerable<Enemy> Spawned => Scenes.FindAll<Enemy>();

    /// <summary>
    /// The xp of 7 comes back as the enemy's score and the hitFrequency of 1.5 as his weapon's
    /// TimeBetweenUses; neither is scaled.
    /// </summary>
    private static EnemyBalanceMap.EnemyBalance Row(string id, int stage = 0) =>
        new() { name = id, hp = 10, atk = 10, xp = 7, hitFrequency = 1.5f, stage = stage };

    /// <summary>Opens a scene with markers while the enemies of the first stage are loaded.</summary>
    private void Spawn(EnemyBalanceMap.EnemyBalance[] rows, params EnemySpawnMarker[] markers)
    {
        Scenes.Keep(new SceneObject("Tuning") { Components = { _tuning } });
        // Stage 0 is activated whatever the rows and markers say, so a mismatch needs only another
        // LevelItemActive.
        Run(EnemyAddressableRuntime.PrepareStage(0));
        Assert.True(EnemyAddressableRuntime.ActivatePreparedStage(0));
        Open(
            new SceneObject("Markers")
            {
                Children = { markers.Select((marker, i) => new SceneObject($"m{i}") { Components = { marker } }) },
            },
            new SceneObject("Spawner") { Components = { new EnemiesBalancer { enemies = rows } } });
        Frames(3);
    }

    /// <summary>
    /// The row has 10 health and 10 attack. Case one gives 12.5 and 17.5, which become 12 and 18.
    /// Case two multiplies stage, enemy and marker: 10 * 2 * 3 * 0.5 = 30 and 10 * 1 * 2 = 20. With
    /// factors of zero the health stops at 1, while the damage may be 0.
    /// </summary>
    [Theory]
    [InlineData("""{"level":1,"h":1.25,"a":1.75}""", "", 12, 18)]
    [InlineData("""{"level":1,"h":2,"a":1}""", """{"k":"e:grunt","h":3},{"k":"m:m0","h":0.5,"a":2}""", 30, 20)]
    [InlineData("""{"level":1,"h":1,"a":1}""", """{"k":"grunt","h":0,"a":0}""", 1, 0)]
    public void The_row_is_scaled_by_the_remote_factors_of_stage_enemy_and_marker(string stage, string overrides, int health, int damage)
    {
        _tuning.ApplyConfig(new()
        {
            enemy_level_stat_overrides = $$"""{"entries":[{{stage}}]}""", enemy_stat_overrides = $$"""{"entries":[{{overrides}}]}""",
        });
        Spawn([Row("grunt")], new EnemySpawnMarker { enemyId = "grunt" });
        var enemy = Spawned.Single();
        Assert.Equal((health, damage, 7),
            (enemy.Get<FighterHealth>()!.Current, enemy.Object.GetInChildren<DamageOnTouch>()!.Damage, enemy.score));
        Assert.Equal(1.5f, enemy.Object.GetInChildren<Weapon>()!.TimeBetweenUses);
    }

    [Fact]
    public void Markers_that_cannot_be_served_are_left_out_and_an_ambush_comes_once_when_the_hero_does()
    {
        EnemySpawnMarker ambush = new() { enemyId = "grunt", spawnOnTriggerOnly = true, rank = EnemyRank.Elite };
        // In stage 0, m0 fails its stage filter, the row of m1 belongs to stage 1, m2 has a row
        // but no prefab, and m3 waits for a trigger. Only m4 appears, as it ignores its stage, and
        // only the missing prefab is reported.
        Spawn([Row("grunt"), Row("dragon"), Row("bramble", stage: 1)],
            new() { enemyId = "grunt", stage = 1 }, new() { enemyId = "bramble" }, new() { enemyId = "dragon" }, ambush, new()
            {
                enemyId = "grunt", stage = 1, useStageFilter = false,
            });
        Assert.True(EnemiesBalancer.IsReady);
        Assert.Equal("m4", Spawned.Single().remoteStatMarkerId);
        Assert.Equal(["[EnemiesBalancer] Enemy prefab is missing. stage=1 enemyId=dragon"], Errors);

        var hero = new SceneObject(HeroObject.Name) { Components = { new Collider(), new Body { Gravity = 0 } } };
        Scenes.Active!.Add(hero);
        Scenes.Active.Add(new SceneObject("Ambush")
        {
            Position = new(50, 0),
            Components = { new Collider { IsTrigger = true }, new AddEnemy { spawnMarkers = [ambush] } },
        });
        // He enters, leaves and enters again; Single below would throw if the second entry brought
        // another m3.
        foreach (var x in new[] { 50, 40, 50 })
        {
            hero.Position = new(x, 0);
            Frames(3);
        }
        var late = Spawned.Single(enemy => enemy.remoteStatMarkerId == "m3");
        Assert.Equal((Spawned.First().health, EnemyRank.Elite), (late.Get<FighterHealth>()!.Maximum, late.rank));
    }

    [Fact]
    public void With_the_enemies_of_another_stage_nobody_appears()
    {
        // Row and marker both fit stage index 3, so only the activation of stage 0 stands in the
        // way. The message counts from 1 and says 4.
        Logic.LevelItemActive = 3;
        Spawn([Row("grunt", stage: 3)], new EnemySpawnMarker { enemyId = "grunt", stage = 3 });
        Assert.Equal((false, true), (EnemiesBalancer.IsReady, EnemiesBalancer.HasFailed));
        Assert.Empty(Spawned);
        Assert.StartsWith("[EnemiesBalancer] Stage 4 was not activated", Errors.Single(), StringComparison.Ordinal);
    }

    [Fact]
    public void No_gate_stands_in_the_stages_before_the_first_rebirth() =>
        Assert.DoesNotContain(Enumerable.Range(1, 7).SelectMany(number => StageFiles.Read(number).enemies),
            enemy => enemy.gate is { requirePrestigeGate: true });
}
