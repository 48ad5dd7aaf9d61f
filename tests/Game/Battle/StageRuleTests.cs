using System.Numerics;

namespace Dunmere.Tests.Battle;

/// <summary>What each stage has that no other has, played on the real stages.</summary>
public sealed class StageRuleTests : BattleTest
{
    private static float HeroX => Hero.Object.WorldPosition.X;

    /// <summary>Begins a stage with a hero who is hard to kill, at the given place, and with only the enemies of one kind.</summary>
    private static Enemy[] Begin(int stage, Vector2 at, string kind = "", int attack = 1)
    {
        (Logic.HP, Logic.DEF, Logic.ATK) = (100_000, 0, attack);
        BattleRun.Load(stage - 1);
        Until(() => HeroX > 0.1f);
        Hero.Object.WorldPosition = at;
        foreach (var other in Scenes.FindAll<Enemy>().Where(e => e.id != kind).ToList()) other.Object.Active = false;
        return [.. Scenes.FindAll<Enemy>().OrderBy(e => e.Object.WorldPosition.X)];
    }

    private static bool IsHurt() => HeroHealth.Current < HeroHealth.Maximum;

    [Fact]
    public void Everybody_who_is_placed_in_a_stage_has_a_row_in_the_balance()
    {
        var rows = AssetFiles.Read<EnemyBalanceAsset>(EnemyBalanceAsset.File).enemies;
        for (var stage = 0; StageFiles.Exists(stage + 1); stage++)
            Assert.Empty(StageFiles.Read(stage + 1).enemies.Select(e => e.enemy)
                .Except(rows.Where(r => r.stage == stage).Select(r => r.name)));
    }

    [Fact]
    public void Nobody_is_shoved_off_the_stage_behind_its_start()
    {
        Begin(1, new(-15, 0));
        Hero.Get<Body>()!.Throw(-30, 0.5f);
        Frames(120);
        Assert.True(Hero.Object.WorldPosition.Y > -1 && HeroX > -20, $"He is at {Hero.Object.WorldPosition}.");
    }

    [Fact]
    public void A_drawbridge_bars_the_way_until_its_own_winch_is_broken()
    {
        var winches = Begin(1, new(16, 0), "winch");
        // Out of his way, so that nothing but the bridge stops him.
        winches[0].Object.WorldPosition = new(-10, 0);
        winches[1].Get<FighterHealth>()!.Kill();
        Frames(250);
        Assert.InRange(HeroX, 26, 28);

        winches[0].Get<FighterHealth>()!.Kill();
        Until(() => HeroX > 60, limit: 10);
    }

    [Fact]
    public void A_gargoyle_hits_the_hero_while_he_is_still_down_in_the_court()
    {
        Begin(2, new(1, 0), "gargoyle");
        Until(IsHurt, limit: 5);
        Assert.True(HeroX < 22, $"He was first hit at {HeroX}.");
    }

    [Fact]
    public void The_ball_of_a_mortar_comes_down_on_the_hero_who_has_run_up_to_it()
    {
        Begin(3, new(158, 0), "mortar");
        Until(IsHurt, limit: 4);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(100_000, false)]
    public void A_snowball_rolls_down_and_bursts_on_a_hero_who_cannot_break_it(int attack, bool hurts)
    {
        var ball = Begin(5, new(1, 0), "snowball", attack)[0];
        Until(() => !ball.Get<Character>()!.IsAlive, limit: 6);
        Assert.Equal(0, ball.Object.WorldPosition.Y, tolerance: 0.3);
        Assert.Equal(hurts, IsHurt());
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("wisp", true)]
    public void Only_who_stops_on_the_vanishing_stones_falls_into_the_fire(string met, bool burns)
    {
        Begin(6, new(36, 0), met);
        var burnt = false;
        HeroHealth.DamageTaken += taken => burnt |= taken.Hit.IsTick;
        Until(() => HeroX > 76 || burnt, limit: 10);
        Assert.Equal(burns, burnt);
    }

    [Fact]
    public void The_warlord_calls_his_guards_as_he_weakens_and_each_of_them_once()
    {
        var health = Begin(7, new(1, 0), "warlord")[0].Get<FighterHealth>()!;
        foreach (var (share, guards) in new[] { (0.7f, 0), (0.6f, 1), (0.5f, 1), (0.3f, 3), (0.1f, 3) })
        {
            health.Current = (int)(health.Maximum * share);
            Frames(3);
            Assert.Equal(guards, Scenes.FindAll<Enemy>().Count() - 1);
        }
    }

    [Theory]
    [InlineData(1, "chief", 1)]
    [InlineData(2, "knight", 2)]
    [InlineData(3, "crab", 2)]
    [InlineData(4, "stump", 2)]
    [InlineData(5, "yeti", 3)]
    [InlineData(6, "drake", 1)]
    [InlineData(7, "warlord", 3)]
    public void A_champion_lands_each_of_his_weapons_and_is_never_run_past(int stage, string kind, int weapons)
    {
        var place = StageFiles.Read(stage).enemies.Single(e => e.enemy == kind).at;
        var champion = Begin(stage, place - new Vector2(16, 0), kind)[0];
        var health = champion.Get<FighterHealth>()!;
        health.Current = health.Maximum = 100_000;
        var landed = new HashSet<string>();
        HeroHealth.DamageTaken += taken => landed.Add((taken.Hit.Instigator!.GetInParents<Weapon>()?.Object ?? taken.Hit.Instigator).Name);
        Frames(4000);
        Assert.Equal(weapons, landed.Count);
        Assert.False(Universe.instance!.IsWon);
        Assert.InRange(HeroX - champion.Object.WorldPosition.X, -15, 15);
    }
}
