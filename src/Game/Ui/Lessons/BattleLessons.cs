/*
 * Builds short acted scenes of a fight, with a new LessonStage for each call. A lesson picks a
 * world and the places of its figures, enters props, strikes and rising signs with the times at
 * which they come, and hands the stage back. Most lessons start from Duel, which HubLessons uses
 * too. Cause and effect are tied only by these times, so whoever moves one step has to move those
 * that answer it.
 */
using static Dunmere.LessonStage;

namespace Dunmere;

/// <summary>What the lessons about fighting act out.</summary>
internal static class BattleLessons
{
    public static LessonStage Freeze()
    {
        var stage = Duel("Snow", "boar");
        stage.FoePlays(0, "Ready");
        // The foe's animator stands still from 0.7 to 2.9, and both strikes, at 1.5 and 2.2, fall
        // in between. The ice holds its last pose until 2.9 as well, so that time and the cue that
        // restores the speed belong together.
        stage.Skit.Cue(0.7f, () => stage.Foe!.Animator.Speed = 0);
        stage.Skit.Prop(FighterArt.Ice, new(0.7f, stage.FoeX, 220, 170), new(0.85f, stage.FoeX, 184, 240), new(2.9f, stage.FoeX, 184, 240));
        stage.Click(0.7f, stage.FoeX, Belt);
        stage.Strike(1.5f, NumberArt.Dealt[12]);
        stage.Strike(2.2f, NumberArt.Dealt[12]);
        stage.Skit.Cue(2.9f, () => stage.Foe!.Animator.Speed = 1);
        return stage;
    }

    public static LessonStage Arrow()
    {
        var stage = new LessonStage("Forest", 250, "grunt", 560);
        stage.Skit.Prop(Icon("bowleft"), new Skit.Pose(0, 62, 256, 84));
        stage.Skit.Prop(Icon("bowshot"), new Skit.Pose(0, 698, 256, 84));
        foreach (var at in (float[])[0.7f, 2])
        {
            stage.HeroPlays(at, "Shoot");
            // For the shot at 0.7 the arrow flies from 0.75 to 1.1, and the hit at 1.05 comes just
            // before its last pose.
            stage.Skit.Prop(FighterArt.Arrow, new(at + 0.05f, 320, Belt, 28), new(at + 0.4f, 490, Belt, 28));
            stage.Hit(at + 0.35f, NumberArt.Dealt[25]);
            stage.Click(at, 692, 244);
        }
        return stage;
    }

    public static LessonStage Invincible()
    {
        var stage = Duel("Castle", "grunt");
        stage.Skit.Prop(Icon("invincible"), new Skit.Pose(0, 70, 240, 92));
        stage.Skit.Prop(FighterArt.Bubble, new(0.7f, stage.HeroX, 176, 120), new(0.9f, stage.HeroX, 176, 300),
            new(3, stage.HeroX, 176, 300));
        stage.Click(0.7f, 70, 236);
        foreach (var at in (float[])[1.3f, 2.2f])
        {
            // The blow begins 0.15 before the shield sign: at 1.15 for the sign at 1.3. Both blows
            // come while the bubble has its full size, from 0.9 to 3.
            stage.FoePlays(at - 0.15f, "Strike");
            stage.Rise(at, Icon("def"), stage.HeroX + 130, Belt - 40, 76);
        }
        return stage;
    }

    public static LessonStage Leech()
    {
        var stage = Duel("Marsh", "hopper");
        foreach (var at in (float[])[0.3f, 1.7f])
        {
            stage.Strike(at, NumberArt.Dealt[20]);
            stage.Throw(at, Icon("hp"), stage.FoeX, stage.HeroX, 64);
            // A fifth of the blow comes back, 4 of 20, shown 0.6 after the sign sets out from the
            // foe.
            stage.Rise(at + 0.6f, NumberArt.Healed[4], stage.HeroX - 110, Head + 30, 64);
        }
        return stage;
    }

    public static LessonStage Burn()
    {
        var stage = Duel("Lava", "bramble");
        stage.Strike(0.4f, NumberArt.Dealt[20]);
        // The remainder scatters the flames the same way at each showing: i = 0, 1, 2, 3 adds 0,
        // 53, 106, 29 to a start 60 before the foe's x.
        for (var i = 0; i < 8; i++) stage.Rise(0.5f + 0.25f * i, FighterArt.Flame, stage.FoeX - 60 + i * 53 % 130, 250, 96);
        for (var i = 0; i < 3; i++) stage.Rise(1.1f + 0.6f * i, NumberArt.Burnt[3], stage.FoeX + 110, Head + 50, 60);
        return stage;
    }

    public static LessonStage Regen()
    {
        var stage = new LessonStage("Lake", 380);
        for (var i = 0; i < 4; i++)
        {
            var side = i % 2 == 0 ? -1 : 1;
            stage.Rise(0.1f + 0.7f * i, Icon("regen"), stage.HeroX + 130 * side, Belt, 80);
            stage.Rise(0.2f + 0.7f * i, NumberArt.Healed[2], stage.HeroX + 150 * side, Head + 30, 64);
        }
        return stage;
    }

    public static LessonStage Crit()
    {
        var stage = Duel("Fortress", "grunt");
        stage.Strike(0.3f, NumberArt.Dealt[12]);
        stage.Strike(1.1f, NumberArt.Dealt[12]);
        // Three times the 12 of the plain strikes before it, and larger, so that the difference
        // shows.
        stage.Strike(2, NumberArt.Critical[36], size: 2);
        return stage;
    }

    public static LessonStage Duel(string world, string foe) => new(world, 280, foe, 500);
}
