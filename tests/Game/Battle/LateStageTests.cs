/*
 * Plays late stages in the whole game to check what their scenes and masters show and do: lights,
 * eased strength, the snowflake over an imp and the gate on a master's bar. Most tests enter
 * through Enter, which leaves just the boss standing. Those that need other enemies or another
 * frame rate start the battle themselves, and all of them set Logic before it starts.
 */
using System.Numerics;

namespace Dunmere.Tests.Battle;

/// <summary>What the scenes and the masters of the campaign show in the whole game.</summary>
public sealed class LateStageTests : RunningBattleTest
{
    /// <summary>
    /// Stages count from 1 but Logic from 0, hence the subtraction. The huge health keeps the hero
    /// alive however long a test lasts.
    /// </summary>
    private static HeadlessHost Enter(int stage)
    {
        Logic.LevelItemActive = Logic.LevelItemAvailable = stage - 1;
        (Logic.HP, Logic.ATK) = (1_000_000, 100);
        var game = Fight(960, 540);
        // The list is complete before the first enemy is switched off, so the search is not
        // disturbed by its own effect.
        foreach (var other in Scenes.FindAll<Enemy>().Where(e => e.rank != EnemyRank.Boss).ToList()) other.Object.Active = false;
        return game;
    }

    [Theory]
    [InlineData(2, "cairn")]
    [InlineData(9, "column")]
    [InlineData(12, "horns")]
    [InlineData(13, "horns")]
    [InlineData(15, "horns")]
    public void The_art_of_each_scene_brings_a_light_that_burns_where_revival_begins(int stage, string stand)
    {
        var game = Enter(stage);
        var light = Hero.Object.Scene!.Roots.Single(o => o.Name == "Wayside");
        var flame = light.Find("Flame")!.Get<SpriteRenderer>()!;
        // The name has to be read before the hero gets there, since a changed sprite is the sign
        // that the flame has caught.
        var before = flame.Sprite!.Name;
        Hero.Object.WorldPosition = light.Position + new Vector2(0, 0.1f);
        game.Until(() => flame.Sprite.Name != before, 1).Wait(0.5).Picture($"wayside-{stage}");
        Assert.Equal((stand, true), (light.Get<SpriteRenderer>()!.Sprite!.Name, Universe.instance!.canResurrect));
        Assert.None(Errors);
    }

    [Theory]
    [InlineData(50)]
    [InlineData(240)]
    public void An_eased_master_strikes_as_hard_at_every_frame_rate(int framesPerSecond)
    {
        (Logic.LevelItemActive, Logic.LevelItemAvailable, Logic.PrestigeLevel, Logic.HP) = (8, 8, 1, 200);
        var game = StartGameInHub(960, 540).Until(AbilityConfigService.IsUtilityConfigReady);
        // The rate is set between the hub and the battle, so the enemies are set up and run at it
        // from their first frame.
        game.FrameSeconds = 1.0 / framesPerSecond;
        Play(game);
        var eased = Scenes.FindAll<Enemy>(includeInactive: true).Where(enemy => enemy.easeAfterPrestige).ToList();
        var strikes = eased.ConvertAll(Strike);
        // Applying the stats once more must not change the damage. If easing were applied on top
        // of itself, or only after some frames, the two lists would differ.
        eased.ForEach(enemy => enemy.ApplyStatsToComponentsSafe());
        Assert.Equal(eased.ConvertAll(Strike), strikes);
        // Two empty lists would be equal as well, so the count proves that something was compared.
        Assert.Equal(2, eased.Count);

        static int Strike(Enemy enemy) => enemy.Object.GetInChildren<DamageOnTouch>(includeInactive: true)!.Damage;
    }

    [Fact]
    public void A_click_on_the_snowflake_over_an_imp_freezes_him()
    {
        Learn(1, IceSpell);
        (Logic.LevelItemActive, Logic.LevelItemAvailable, Logic.HP, Logic.ATK) = (14, 14, 1_000_000, 100);
        var game = Fight(960, 540);
        var imp = Scenes.FindAll<Enemy>().First(enemy => enemy.id == "imp");
        var sign = imp.Object.GetInChildren<MendingStream>()!;
        game.Until(() => sign.Snowflake is not null).Step(2).Picture("imp-mends");
        // The snowflake's place is relative to its sign, so it goes through the world matrix first
        // and then through the camera to become a point on the screen.
        Input.PointerDown(Camera.Main!.ToScreen(Vector2.Transform(sign.Snowflake!.Value, sign.Object.WorldMatrix)));
        game.Step(2);
        Assert.Equal((ConditionState.Frozen, 0), (imp.Get<Character>()!.Condition, Hud.countFrozen));
    }

    /// <summary>
    /// With one rebirth lacking, a gate that asks for 3 would show "2 / 3". With none lacking there
    /// is no such label at all.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void The_bar_of_a_master_says_at_the_first_blow_how_many_rebirths_his_gate_asks_for(int lacking, bool isTold)
    {
        var master = StageFiles.Read(15).Master!;
        var asked = master.gate!.requiredPrestigeLevel;
        Logic.PrestigeLevel = asked - lacking;
        var game = Enter(15);
        Hero.Object.WorldPosition = master.at - new Vector2(17, -1);
        game.Until(() => Master.Current is { Phase: MasterPhase.Fights });
        Assert.Null(Interface.Find("MasterGate"));

        game.Until(() => Master.Current!.Health.LastDamage > 0).Wait(0.6);
        // The defeat at the gate is recorded by hand, so the test need not fight the master down
        // to it.
        Master.Current!.Get<Enemy>()!.RecordPrestigeGateDefeat();
        game.Wait(0.4).Picture($"gate-lacking-{lacking}");
        Assert.Equal(isTold ? $"{asked - 1} / {asked}" : null, (Interface.Find("MasterRebirths") as Label)?.Text);
        Assert.True(Master.Current!.Health.Bar!.Opacity == 0, "He has a second bar over his head.");
    }
}
