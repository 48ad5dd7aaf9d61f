/*
 * Builds the lesson popups and hands each to its field in MenuManager. ScreenStack finds this
 * class by its interface and creates it by reflection, so it needs a public constructor without
 * parameters. All lessons share one layer, where a later one lies over an earlier one.
 */
namespace Dunmere;

/// <summary>The popups that explain something, each with the number under which it counts as learnt.</summary>
internal sealed class LessonScreens : IScreenSet
{
    public void AddTo(ScreenStack screens, MenuManager menus)
    {
        // The numbers identify what has been learnt, so they must stay unique and keep their
        // meaning; 3 and 16 are not used here.
        menus.tutorialSkillMenu = Lesson(0, "skill", HubLessons.Skills);
        menus.tutorialMagicMenu = Lesson(1, "magic", HubLessons.Cauldron);
        menus.tutorialLootMenu = Lesson(2, "loot", HubLessons.Loot);
        menus.freezeTutorialMenu = Lesson(4, "freeze", BattleLessons.Freeze);
        menus.arrowTutorialMenu = Lesson(5, "arrow", BattleLessons.Arrow);
        menus.invincibleTutorialMenu = Lesson(6, "invincible", BattleLessons.Invincible);
        menus.leechTutorialMenu = Lesson(7, "leech", BattleLessons.Leech);
        menus.burnTutorialMenu = Lesson(8, "burn", BattleLessons.Burn);
        menus.regenTutorialMenu = Lesson(9, "regen", BattleLessons.Regen);
        menus.critTutorialMenu = Lesson(10, "crit", BattleLessons.Crit);
        menus.busters1TutorialMenu = Lesson(11, "busters1", HubLessons.ExperienceRune);
        menus.busters2TutorialMenu = Lesson(12, "busters2", HubLessons.FreeSkillPoint);
        menus.busters3TutorialMenu = Lesson(13, "busters3", HubLessons.Forge);
        menus.busters4TutorialMenu = Lesson(14, "busters4", HubLessons.DamageRune);
        menus.busters5TutorialMenu = Lesson(15, "busters5", HubLessons.HealthRune);
        menus.helmetTutorialMenu = Lesson(17, "helmet", HubLessons.Glamour);
        menus.arenaTutorialMenu = Lesson(18, "arena", HubLessons.Dungeon);
        // Without a number its tutorialCount is 0, like that of the skill lesson; only
        // recordTutorialProgress, false here, keeps it from counting as that one.
        menus.prestigeUnlockTutorialMenu = Lesson(null, "prestige", HubLessons.Rebirth);

        TutorialMenu Lesson(int? number, string name, Func<LessonStage> setUp) => screens.Add(ScreenLayer.Lessons,
            new TutorialMenu(name, setUp) { tutorialCount = number ?? 0, recordTutorialProgress = number is not null });
    }
}
