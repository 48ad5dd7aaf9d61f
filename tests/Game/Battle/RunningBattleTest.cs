using System.Numerics;

namespace Dunmere.Tests.Battle;

/// <summary>The whole game, with a player who goes from the hub into a battle and uses nothing but the pointer.</summary>
public abstract class RunningBattleTest : GameTest
{
    protected const string IceSpell = "legacy_skill_1", GoldenDome = "legacy_skill_2";

    protected RunningBattleTest()
    {
        MenuManager.GiveFirstValues();
        // Lessons would stop the battle.
        for (var lesson = 0; lesson <= 10; lesson++) Logic.SetTutorial(lesson, 1);
    }

    protected static void Learn(int level, params string[] skills)
    {
        SlotPrefs.SetInt("SkillSchemaVersion", 2);
        var state = new SkillV2State
        {
            skills = [.. skills.Select(id => new SkillV2Entry { id = id, level = level, unlockedInRun = true, activeInRun = true })],
        };
        SlotPrefs.SetString("SkillV2State", Json.Write(state));
    }

    protected static void CarryBow(int arrows) => (Logic.Slot4, Logic.Bow, Logic.Arrow) = (1, 6, arrows);

    /// <summary>Starts the game and the battle of the farthest stage.</summary>
    protected static HeadlessHost Fight(int width = 1920, int height = 1080) =>
        Play(StartGameInHub(width, height).Until(AbilityConfigService.IsUtilityConfigReady));

    protected static HeadlessHost Play(HeadlessHost game)
    {
        // What the hub has to tell is not what these tests are about.
        Menus.upgradeMenu.BT_Play();
        game.Until(() => Menus.gameMenu.onScene && !Menus.shutter.Object.Active, what: "The battle");
        foreach (var popup in Scenes.FindAll<vendrel.Menu>().Where(menu => menu.onScene && menu != Menus.gameMenu).ToArray()) popup.Hide();
        foreach (var character in Character.All) character.Unfreeze();
        return game.Wait(0.3);
    }

    protected static void Hurt(int damage) => HeroHealth.Damage(damage, null, 0, 0, Vector2.Zero);

    /// <summary>Puts the hero some steps before the end of the stage.</summary>
    protected static void SkipToFinish(float steps = 3) => SkipTo(Scenes.Find<Finish>()!.Object, steps);

    /// <summary>For what needs some steps of open road, wherever the stage has its first enemies.</summary>
    protected static void ClearTheRoad()
    {
        foreach (var enemy in Scenes.FindAll<Enemy>().ToArray()) enemy.Object.Active = false;
    }

    /// <summary>Puts the hero some steps before something. Nobody is left to stop him, or to turn back for.</summary>
    protected static void SkipTo(SceneObject place, float steps)
    {
        ClearTheRoad();
        Hero.Object.WorldPosition = place.WorldPosition + new Vector2(-steps, 0.1f);
    }

    protected static HeadlessHost WinAndReturn(HeadlessHost game)
    {
        SkipToFinish();
        return game.Until(() => Menus.winMenu!.onScene).Wait(1.2).Tap("WinContinue").Until(() => IsInHub);
    }
}
