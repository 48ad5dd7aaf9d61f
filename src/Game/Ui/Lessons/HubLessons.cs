/*
 * Builds the acted scenes for skills, loot, runes and the places of the village, each on a new
 * LessonStage. Many share a pattern: Before sets a thing opposite the hero, and Hand lets a gift
 * fly from there to him and a gain rise beside him. Rune repeats Hand three times on a stage that
 * its caller has made. The damage rune and the dungeon are shown as fights instead, on a stage
 * from BattleLessons.Duel.
 */
using static Dunmere.LessonStage;

namespace Dunmere;

/// <summary>What the lessons about the village, and the introductions of what opens there, act out.</summary>
internal static class HubLessons
{
    /// <summary>
    /// Hand and Rune aim at these fixed places and don't ask the stage, so a stage given to them
    /// has to be built with HeroX. A stage from Duel has its hero at 280, which is why DamageRune
    /// reads stage.HeroX.
    /// </summary>
    private const float HeroX = 150, ThingX = 470;

    public static LessonStage Skills()
    {
        var stage = new LessonStage("Castle", HeroX);
        for (var i = 0; i < 2; i++)
        {
            var tile = new SkillTile($"ShownSkill{i}") { Anchor = Anchor.TopLeft, Margin = (330 + 204 * i, 44, 0, 0) };
            // The tiles carry real Skill components, and the fill finds its skill through
            // targetSkill. They stand 204 apart, at 330 and 534.
            var skill = new Skill(tile);
            tile.Components.Add(skill);
            tile.Components.Add(new TutorialSkillFill { targetSkill = skill, legacySkillIndex = i });
            stage.Picture.Children.Add(tile);
        }
        // The tiles were added to the picture after the skit. Moving the skit to the end puts the
        // click and the thrown sign after them again, so this has to follow the loop.
        stage.Skit.SetAsLastSibling();
        stage.Click(0.8f, 430, 110);
        stage.Throw(0.9f, Icon("skills/strong-arm"), 420, HeroX);
        stage.HeroPlays(1.6f, "Strike");
        stage.Rise(1.6f, Icon("up"), HeroX + 110, Head + 30, 70);
        return stage;
    }

    public static LessonStage Cauldron()
    {
        var stage = Before("Marsh", Icon("cauldron"));
        stage.Throw(0.1f, Icon("atk"), 700, ThingX);
        stage.Throw(0.5f, Icon("def"), 700, ThingX);
        // The spark waits until both ingredients, thrown at 0.1 and 0.5, are on their way; the
        // potion leaves at 1.5 and its gain shows at 2.15.
        stage.Rise(1.2f, Icon("spark"), ThingX, 130, 90);
        Hand(stage, 1.5f, Icon("potion-hp"), Icon("hp"));
        return stage;
    }

    public static LessonStage Loot()
    {
        var stage = new LessonStage("Village", HeroX);
        // The first two poses are equal, so the chest stands still until 0.6. The poses of the
        // open one begin at 0.65, with the click, and overlap the closed one's until 0.8.
        stage.Skit.Prop(Icon("chest"), new(-1, ThingX, 216, 170), new(0.6f, ThingX, 216, 170), new(0.8f, ThingX, 222, 160, 6));
        stage.Skit.Prop(Icon("chest-empty"), new(0.65f, ThingX, 200, 200), new(0.9f, ThingX, 210, 180), new(4, ThingX, 210, 180));
        stage.Click(0.65f, ThingX, 220);
        stage.Throw(0.75f, Icon("coins"), ThingX, 680);
        stage.Throw(1, Icon("armour"), ThingX, 640);
        Hand(stage, 1.3f, Icon("atk"), Icon("up"));
        return stage;
    }

    public static LessonStage ExperienceRune() => Rune(new LessonStage("Forest", HeroX), "booster-xp-boost", "xp");

    public static LessonStage HealthRune() => Rune(new LessonStage("Lake", HeroX), "booster-double-hp", "hp");

    public static LessonStage DamageRune()
    {
        var stage = BattleLessons.Duel("Lava", "grunt");
        stage.Strike(0.3f, NumberArt.Dealt[12]);
        // The rune stays put until 1, then shrinks towards the hero and reaches him at 1.6. The
        // strike at 2 has to come after that, as it shows the doubled damage: 24 for 12.
        stage.Skit.Prop(Icon("booster-double-damage"), new(-1, 90, 120, 130), new(1, 90, 120, 130), new(1.6f, stage.HeroX, Belt, 60));
        stage.Strike(2, NumberArt.Dealt[24], size: 2);
        return stage;
    }

    public static LessonStage FreeSkillPoint()
    {
        var stage = Before("Limbo", Icon("booster-get-skill"));
        stage.Click(0.7f, ThingX, Belt);
        Hand(stage, 0.8f, Icon("skills"), NumberArt.Healed[1]);
        return stage;
    }

    public static LessonStage Forge()
    {
        var stage = Before("Foundry", Icon("anvil"));
        // The hammer is down at 0.3 and 0.9, in the poses turned by -5. The stars start at the
        // same two times, so both lists change together.
        stage.Skit.Prop(ArtLibrary.Get("forge/hammer"),
            new(0, 570, 84, 90, 35), new(0.3f, 530, 116, 90, -5), new(0.7f, 570, 84, 90, 35), new(0.9f, 530, 116, 90, -5),
            new(1.4f, 570, 84, 90, 35));
        foreach (var at in (float[])[0.3f, 0.9f])
            stage.Skit.Prop(FlareArt.Star, new(at, ThingX, 150, 50), new(at + 0.3f, ThingX, 150, 150));
        Hand(stage, 1.3f, Icon("atk"), Icon("up"));
        return stage;
    }

    public static LessonStage Glamour()
    {
        var stage = Before("Hoard", Icon("glamour-crystal"));
        Hand(stage, 0.2f, Icon("helmet"), Icon("spark"));
        Hand(stage, 1.5f, Icon("glamour"), Icon("up"));
        return stage;
    }

    public static LessonStage Dungeon()
    {
        var stage = BattleLessons.Duel("Caverns", "skeleton");
        for (var depth = 1; depth <= 3; depth++)
        {
            // Depths 1, 2 and 3 strike at 0.4, 1.3 and 2.2 for 20, 40 and 60; a sign follows each
            // strike by 0.1, 70 further along than the last.
            stage.Strike(0.9f * depth - 0.5f, NumberArt.Dealt[20 * depth]);
            stage.Rise(0.9f * depth - 0.4f, Icon("down"), 680, 60 + 70 * depth, 70);
        }
        return stage;
    }

    public static LessonStage Rebirth()
    {
        var stage = new LessonStage("Storm", 380);
        // The remainder scatters nine flames between x 300 and 465 in a fixed order: 300, 367,
        // 434, 331 and so on. The last starts at 1.14, before the ring opens at 1.7.
        for (var i = 0; i < 9; i++) stage.Rise(0.1f + 0.13f * i, FighterArt.Flame, 300 + i * 67 % 170, 250, 150);
        stage.Skit.Prop(FighterArt.Ring, new(1.7f, 380, 180, 80), new(2.2f, 380, 180, 520));
        stage.HeroPlays(1.7f, "Strike");
        foreach (var (icon, x) in ((string, float)[])[("atk", 170), ("hp", 590)]) stage.Rise(1.9f, Icon(icon), x, 170, 110);
        return stage;
    }

    /// <summary>The hero before something that stands on the ground.</summary>
    private static LessonStage Before(string world, Art thing)
    {
        var stage = new LessonStage(world, HeroX);
        stage.Skit.Prop(thing, new Skit.Pose(0, ThingX, 208, 184));
        return stage;
    }

    /// <summary>A gift flies to the hero, and what it does for him rises beside him.</summary>
    private static void Hand(LessonStage stage, float at, Art gift, Art gain)
    {
        stage.Throw(at, gift, ThingX, HeroX, 110);
        // The gain comes 0.65 after the gift sets out, so a caller has to leave that much time: a
        // gift at 1.5 shows its gain at 2.15.
        stage.Rise(at + 0.65f, gain, HeroX + 110, Head + 30, 70);
    }

    private static LessonStage Rune(LessonStage stage, string rune, string gain)
    {
        stage.Skit.Prop(Icon(rune), new Skit.Pose(0, ThingX, 150, 190));
        stage.Click(0.7f, ThingX, 160);
        // Gifts leave at 0.8, 1.2 and 1.6, after the click at 0.7. They overlap, since the first
        // gain rises only at 1.45.
        for (var i = 0; i < 3; i++) Hand(stage, 0.8f + 0.4f * i, Icon(gain), Icon("up"));
        return stage;
    }
}
