using System.Numerics;

namespace Dunmere.Tests.Battle;

public sealed class EndingTests : RunningBattleTest
{
    private static HeadlessHost Enter(int stage)
    {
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
        Assert.Empty(Errors);
    }

    [Fact]
    public void The_king_falls_the_cage_rises_and_the_princess_greets_the_hero_before_the_victory()
    {
        var game = Enter(18);
        foreach (var other in Scenes.FindAll<Enemy>().Where(e => e.rank != EnemyRank.Boss).ToList()) other.Object.Active = false;
        Hero.Object.WorldPosition = StageFiles.Read(18).Master!.at - new Vector2(20, 0);
        var state = Scenes.Find<PrincessState>()!;
        var cage = state.Object.Find("Cage")!;
        var shut = cage.Position.Y;

        game.Until(() => Master.Current is { Phase: MasterPhase.Fights }).Wait(3).Picture("ending-king");
        Assert.Equal(("distressed", false, shut), (state.princess!.Playing!.Name, state.hearts!.Active, cage.Position.Y));
        game.Until(() => Master.Current is { Phase: MasterPhase.Falls }, 30).Wait(0.6).Picture("ending-falls");
        game.Until(() => state.hearts.Active, 8).Wait(2.5).Picture("ending-love");
        Assert.Equal(("love", false), (state.princess.Playing!.Name, Menus.winMenu!.onScene));
        game.Until(() => Menus.winMenu.onScene, 6).Wait(0.4).Picture("ending-won");
        Assert.True(Logic.GameOver && cage.Position.Y > shut + 8);
        Assert.Empty(Errors);
    }
}
