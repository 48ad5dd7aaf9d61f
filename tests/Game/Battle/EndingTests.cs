/*
 * Plays the end of the story on stage 18, from the king's fall to the princess at home, and looks
 * at the shrine on stage 14. Enter starts a fight on the given stage with a strong hero, and
 * MeetKing shortens the way to the king. From there the tests wait for one event after another, so
 * the order of the waits is the order in which the scenes have to come.
 */
using System.Numerics;

namespace Dunmere.Tests.Battle;

public sealed class EndingTests : RunningBattleTest
{
    private static HeadlessHost Enter(int stage)
    {
        // Logic counts stages from zero, so stage 18 is stored as 17, while StageFiles.Read takes
        // 18.
        Logic.LevelItemActive = Logic.LevelItemAvailable = stage - 1;
        (Logic.HP, Logic.ATK, Logic.PrestigeLevel) = (100_000, 8000, 5);
        return Fight();
    }

    [Fact]
    public void The_legendary_gear_stands_in_its_shrine_and_the_princess_is_not_seen_before_her_stage()
    {
        Enter(14).Wait(0.6).Picture("shrine");
        Assert.Equal("shrine", Scenes.Get("Level 5")!.Roots.Single(o => o.Name == "Shrine").Get<SpriteRenderer>()!.Sprite!.Name);
        Assert.DoesNotContain(Scenes.FindAll<CharacterRig>(), rig => rig.DrawingName == "princess");
        Assert.None(Errors);
    }

    [Fact]
    public void The_king_falls_the_hero_embraces_the_princess_and_only_then_the_victory_is_told()
    {
        var game = MeetKing(Enter(18));
        var state = Scenes.Find<PrincessState>()!;
        var cage = state.Object.Find("Cage")!;
        var shut = cage.Position.Y;
        game.Until(() => Master.Current is { Phase: MasterPhase.Fights }).Wait(3).Picture("ending-king");
        Assert.Equal(("distressed", false, shut), (state.princess!.Playing!.Name, state.hearts!.Active, cage.Position.Y));

        game.Until(() => Master.Current is { Phase: MasterPhase.Falls }, 30);
        // The victory must be decided and saved within a tenth of a second of the fall, long
        // before the closing scene is over.
        game.Until(() => Logic.GameOver && !Prefs.Store.IsChanged, 0.1, "What would outlive a kill");
        game.Wait(1.8).Picture("ending-falls").Until(() => state.hearts.Active, 4, "The hero").Picture("ending-meets");
        game.Until(() => state.princess.Playing.Name == "Embrace", 2).Wait(1).Picture("ending-embrace");
        Assert.True(cage.Position.Y > shut + 8);
        Assert.Null(SoundManager.Find(MusicAddressableRuntime.SoundId));
        Assert.False(Shows("Victory") || Scenes.Find<Finish>()!.chest!.Object.ActiveInHierarchy);
        game.Wait(2.5).Picture("ending-joy").Until(() => Shows("Victory"), 3).Wait(1.2).Picture("ending-won");
        Assert.True(Shows("Freed") && Shows("Princess"));
        Assert.None(Errors);
    }

    [Fact]
    public void The_hub_shows_that_she_is_home_and_nothing_comes_up_there_until_the_next_battle()
    {
        for (var lesson = 11; lesson < 30; lesson++) Logic.SetTutorial(lesson, 1);
        (Logic.Step, Logic.Rated, Logic.Ads) = (200, true, true);
        var game = MeetKing(Enter(18));
        Logic.SkillPointsUnlocked = Logic.SkillPointKillPending = 1;
        game.Until(() => Shows("Victory"), 60).Wait(1.2).Tap("WinContinue").Until(() => IsInHub).Wait(4).Picture("ending-hub");
        Assert.True(Shows("Title") && Shows("Princess"));
        Assert.False(MenuPresentationGate.IsBlockingSurfaceShowing);
        // The pending point would open a menu in the hub, as it does after the plain victory
        // below. Here it stays pending, and the start of the next battle pays it out.
        Assert.Equal(1, Logic.SkillPointKillPending);

        // He has told his story: another victory is a plain one, and brings up what has become ready on the way.
        var points = Logic.SkillPoints;
        Play(game);
        Assert.Equal((points + 1, 0), (Logic.SkillPoints, Logic.SkillPointKillPending));
        Logic.SkillPointKillPending = 1;
        MeetKing(game).Until(() => Shows("Victory"), 60).Wait(1.2).Picture("ending-again");
        Assert.False(Shows("Freed") || Shows("Princess"));
        game.Tap("WinContinue").Until(() => IsInHub).Until(() => Menus.rewardMenu!.onScene, 5, "The skill point");
        Assert.None(Errors);
    }

    private static HeadlessHost MeetKing(HeadlessHost game)
    {
        foreach (var other in Scenes.FindAll<Enemy>().Where(e => e.rank != EnemyRank.Boss).ToList()) other.Object.Active = false;
        // The inner assignment runs first, so the maximum grows tenfold and the current health is
        // filled up to it.
        HeroHealth.Current = HeroHealth.Maximum *= 10;
        Hero.Object.WorldPosition = StageFiles.Read(18).Master!.at - new Vector2(20, 0);
        return game;
    }
}
