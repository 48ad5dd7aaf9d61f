/*
 * Follows the fight with a stage's master from his entrance to the open chest, along with his
 * rage, his ice and the hero's own fall. Most tests call Approach, which empties the stage and
 * puts the hero just short of the boss, and then wait for a state of Master.Current before they
 * act. Pictures and waits are part of the timing, so moving one can shift what the next assertion
 * sees.
 */
using System.Numerics;
using SkiaSharp;
using vendrel.localization;

namespace Dunmere.Tests.Battle;

/// <summary>The end of a stage, as the player meets it.</summary>
public sealed class MasterTests : RunningBattleTest
{
    /// <summary>
    /// HeroPixels is the height that the masters' rigs are measured against: a ratio of 1.5 to 2.1
    /// means 516 to about 722 pixels.
    /// </summary>
    private const int Health = 5000, HeroPixels = 344;

    /// <summary>
    /// Runs after the base constructor has given its first values, so these two stand. Without
    /// defence, damage goes straight to health.
    /// </summary>
    public MasterTests() => (Logic.HP, Logic.DEF) = (Health, 0);

    /// <summary>
    /// Usable only once the master has come, because Master.Current is null before that.
    /// </summary>
    private static Character Foe => Master.Current!.Get<Character>()!;

    /// <summary>Starts the battle of a stage some steps before its master, with nobody else in it.</summary>
    private static HeadlessHost Approach(int stage)
    {
        Logic.LevelItemActive = Logic.LevelItemAvailable = stage - 1;
        var game = Fight();
        foreach (var other in Scenes.FindAll<Enemy>().Where(e => e.rank != EnemyRank.Boss).ToList()) other.Object.Active = false;
        // The place comes from the stage's file, not from the scene. Single makes the test fail if
        // a stage does not have exactly one boss.
        Hero.Object.WorldPosition = StageFiles.Read(stage).enemies.Single(e => e.rank == EnemyRank.Boss).at - new Vector2(14, 0);
        return game;
    }

    [Fact]
    public void Every_stage_ends_with_a_giant_of_its_own_who_has_a_name_and_a_face()
    {
        StartGameInHub();
        // Numbers without a stage file are skipped, so gaps in the campaign are allowed.
        var masters = Enumerable.Range(1, StageFiles.Count).Where(StageFiles.Exists).Select(stage => StageFiles.MasterOf(stage)!).ToList();
        Assert.Distinct(masters);
        Assert.Distinct(masters.Select(master => master.Voice));
        Assert.All(masters, master =>
        {
            Assert.InRange(new CharacterRig(master.Rig).Size.Y * Sprite.PixelsPerUnit / HeroPixels, 1.5, 2.1);
            Assert.NotNull(master.MedalAs(EnemyRank.Boss));
            // A text that still contains "master_" is taken for a key without a translation.
            Assert.DoesNotContain("master_", Localization.Get(master.NameKey) + Localization.Get(master.NameKey + "_title"));
        });
        Assert.None(Errors);
    }

    [Fact]
    public void He_is_announced_and_fought_and_falls_and_the_chest_opens_before_the_victory_covers_it()
    {
        var game = Approach(1);
        Assert.False(Shows("Master"));
        game.Until(() => Master.Current is not null, 3).Wait(1).Picture("master-enters");
        Assert.Equal(("Chief Hamhock", "Chief Hamhock"), (TextOf("MasterCall"), TextOf("MasterName")));
        Assert.Equal("music-boss", SoundManager.Find(MusicAddressableRuntime.SoundId)!.Value.Clip!.Name);
        // A second after the master has appeared, the hero must still be keeping his distance.
        Assert.True(Targets.Gap(Foe, Hero.Get<Character>()!) > 4, "The hero has not waited for the entrance.");

        game.Until(() => Master.Current!.Health.Current < Master.Current.Health.Maximum / 2).Step(2).Picture("master-fights");
        // The wait ends just below half, so the bar may show a little less than 0.5 but must not
        // lag above it.
        Assert.InRange(((Bar)Interface.Find("MasterHealth")!).Value, 0.4, 0.5);

        var finish = Scenes.Find<Finish>()!;
        game.Until(() => !Foe.IsAlive).Wait(1.5).Picture("master-falls");
        // One and a half seconds after the fall the chest is still shut, the stage is not yet won
        // and the music has stopped. The chest and then the menu follow, each within its own
        // limit.
        Assert.Equal((finish.closed, false), (finish.chest!.Sprite, Universe.instance!.IsWon));
        Assert.Null(SoundManager.Find(MusicAddressableRuntime.SoundId));
        game.Until(() => finish.chest.Sprite == finish.open, 4).Wait(0.5).Picture("chest-opens");
        Assert.False(Menus.winMenu!.onScene);
        game.Until(() => Menus.winMenu.onScene, 2).Wait(1);
        Assert.Equal("Chief Hamhock", TextOf("Beaten"));
    }

    /// <summary>
    /// Left alone, the rage lands six blows. Ice by a press on the body, ice by the snowflake and
    /// the dome must each bring that to none.
    /// </summary>
    [Theory]
    [InlineData("", 6)]
    [InlineData("ice", 0)]
    [InlineData("the snowflake", 0)]
    [InlineData("dome", 0)]
    public void A_rage_is_seen_coming_and_costs_nothing_when_it_is_answered_in_time(string answer, int blows)
    {
        Learn(1, IceSpell, GoldenDome);
        var game = Approach(4).Until(() => Master.Current is not null && Gather.ShareOf(Foe.Get<Brain>()!) > 0.8f).Picture("master-rages");
        Assert.Equal((1, Weapon.Ready), (Foe.Object.GetInChildren<DangerSign>()!.Opacity, Foe.Animator!.Playing!.Name));
        var landed = 0;
        // Counting starts when the rage is more than 80 percent gathered, so blows from before it
        // are left out.
        HeroHealth.DamageTaken += _ => landed++;

        if (answer == "ice") Physics.Press(Foe.Box.Middle);
        if (answer == "the snowflake")
        {
            var sign = Foe.Object.GetInChildren<DangerSign>()!;
            Input.PointerDown(Camera.Main!.ToScreen(Vector2.Transform(sign.Alarm!.Value, sign.Object.WorldMatrix)));
        }
        if (answer == "dome") game.Tap("Invincible");
        game.Wait(2.6);
        Assert.Equal(blows, landed);
        // The ice has cost him this rage, not put it off.
        Assert.Null(Gather.ShareOf(Foe.Get<Brain>()!));
    }

    [Theory]
    [InlineData(8)]
    [InlineData(10)]
    public void The_hero_is_seen_before_the_ice_when_a_master_freezes_with_his_weapon_stretched_over_him(int stage)
    {
        Learn(1, IceSpell);
        var game = Approach(stage);
        var isHit = false;
        HeroHealth.DamageTaken += _ => isHit = true;
        // A blow that has just landed is the moment when the weapon reaches over the hero.
        game.Until(() => isHit);
        Physics.Press(Foe.Box.Middle);
        var ice = Foe.Object.Find("Ice")!;
        var frozen = game.Step(10).Picture($"master-frozen-{stage}").Look();
        // No frame is stepped between the pictures from here on, so they differ only by the ice
        // and then by the hero.
        ice.Active = false;
        var bare = game.Look();
        Hero.Get<Character>()!.Model!.Active = false;
        var (withIce, without, behind) = (PixelsOf(frozen), PixelsOf(bare), PixelsOf(game.Look()));
        // The pixels that change when the hero is taken away are his body. If there are 10,000,
        // the ice must change more than 50,000 in the whole picture but at most 2,000 of his.
        var body = Enumerable.Range(0, without.Length).Where(i => without[i] != behind[i]).ToList();
        Assert.True(withIce.Zip(without).Count(pixel => pixel.First != pixel.Second) > 5 * body.Count, "There is no ice.");
        // At his outline, what is behind him shines through.
        Assert.InRange(body.Count(i => withIce[i] != without[i]), 0, body.Count / 5);

        // Disposes of the image it is given, so each picture can be read only once.
        static SKColor[] PixelsOf(SKImage image)
        {
            using (image)
            using (var pixels = SKBitmap.FromImage(image))
                return pixels.Pixels;
        }
    }

    [Fact]
    public void Nobody_is_thrown_past_a_living_master_into_the_finish()
    {
        var game = Approach(1).Until(() => Master.Current is { Phase: MasterPhase.Fights });
        Hero.Get<Body>()!.Throw(40, 0.5f);
        // The throw gets two seconds to carry him as far as it can.
        game.Wait(2);
        Assert.False(Universe.instance!.IsWon);
    }

    [Fact]
    public void The_hero_shows_that_he_is_near_his_end_and_is_seen_to_fall_before_the_panel_comes()
    {
        Logic.Crystals = 500;
        var game = Fight();
        // Of 5000, this leaves 2500, which is not yet distress. The next blow leaves 1250, a
        // quarter, which is.
        Hurt(Health / 2);
        Assert.Single(HitNumbers.Current!.Arrange());
        game.Step(2);
        Assert.False(Shows("Distress"));
        Hurt(Health / 4);
        game.Step(2).Picture("distress");
        Assert.Equal((true, "face-worried"), (Shows("Distress"), Hero.Object.GetInChildren<CharacterRig>()!.Mood));

        Universe.instance!.canResurrect = true;
        Hurt(Health);
        game.Wait(0.55).Picture("hero-falls");
        var panel = Menus.loseMenu.Object.Children.OfType<Popup>().Single();
        // The panel exists while he falls but must still be invisible. Half a second later it is
        // fully shown.
        Assert.Equal(0, panel.Opacity);
        game.Wait(0.5);
        Assert.Equal(1, panel.Opacity);
    }
}
