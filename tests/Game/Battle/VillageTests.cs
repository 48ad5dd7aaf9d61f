/*
 * Runs the village scene without a window: a tap on Freeze must hold the elite, grunt and elite
 * must then fall and return, and no error may be reported.
 */
namespace Dunmere.Tests;

public class VillageTests : GameTest
{
    [Fact]
    public void The_hero_fights_his_way_through_and_ice_holds_who_stands_there()
    {
        VillageScene.Define();
        using var host = new HeadlessHost(1920, 1080);
        Scenes.Load(VillageScene.Name);
        host.Wait(1.5).Picture("village");
        // Both are looked up once, so the return must revive these same characters; newly made
        // ones would not pass.
        var grunt = Scenes.Active!.Roots.First(o => o.Name == "Grunt").Get<Character>()!;
        var elite = Scenes.Active!.Roots.First(o => o.Name == "Elite").Get<Character>()!;

        Interface.Tap("Freeze");
        host.Step();
        Assert.Equal(ConditionState.Frozen, elite.Condition);
        host.Until(() => !grunt.IsAlive, 10, "The grunt's fall").Until(() => !elite.IsAlive, 20, "The elite's fall");
        host.Until(() => grunt.IsAlive && elite.IsAlive, 10, "Their return");
        Assert.Empty(Errors);
    }
}
