/*
 * Sends a strong hero along a stage where the road splits in height, and checks what decides
 * whether he stays up and whether the camera follows him down. Both tests place him by hand and
 * then let the game run until his position tells the outcome.
 */
using System.Numerics;

namespace Dunmere.Tests.Battle;

public sealed class HighRoadTests : RunningBattleTest
{
    [Theory]
    [InlineData(0, false)]
    [InlineData(2, true)]
    public void Arrows_at_the_harpy_keep_the_hero_on_the_high_road(int arrows, bool staysUp)
    {
        Logic.LevelItemActive = Logic.LevelItemAvailable = 9;
        // This also sets Logic.Bow to 6, so it has to come before the assignment that raises it to
        // 2500.
        CarryBow(arrows);
        (Logic.HP, Logic.ATK, Logic.Bow) = (5000, 250, 2500);
        var game = Fight();
        foreach (var enemy in Scenes.FindAll<Enemy>().Where(e => e.Object.WorldPosition.X < 40).ToList()) enemy.Object.Active = false;
        Hero.Object.WorldPosition = new Vector2(34, 0);
        game.Until(() => Hero.Object.WorldPosition.X > 52);
        for (var shot = 0; shot < arrows; shot++)
        {
            Hud.BT_FireBow(left: false);
            game.Wait(0.3);
        }
        game.Until(() => Hero.Object.WorldPosition is { X: > 82 } or { Y: < -1 });
        Assert.Equal(staysUp, Hero.Object.WorldPosition.X > 82);
    }

    [Fact]
    public void The_view_goes_down_with_the_hero_who_falls_to_the_low_road()
    {
        Logic.LevelItemActive = Logic.LevelItemAvailable = 9;
        (Logic.HP, Logic.ATK) = (5000, 250);
        var game = Fight();
        Hero.Object.WorldPosition = new Vector2(52, 3);
        // The condition is evaluated again and again during the fall, so the assertion inside it
        // checks the view all the way down and not just at the end.
        game.Until(() =>
        {
            var feet = Camera.Main!.ToScreen(Hero.Object.WorldPosition).Y;
            Assert.True(feet < Screen.Height * 0.95f, $"His feet are at {feet} of {Screen.Height}.");
            return Hero.Object.WorldPosition.Y < -2.9f;
        });
    }
}
