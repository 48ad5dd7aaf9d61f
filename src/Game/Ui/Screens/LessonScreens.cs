namespace Dunmere;

/// <summary>The popups that explain something, each with the number under which it counts as learnt.</summary>
internal sealed class LessonScreens : IScreenSet
{
    public void AddTo(ScreenStack screens, MenuManager menus)
    {
        menus.tutorialSkillMenu = Lesson(0, "skill", "skills");
        menus.tutorialMagicMenu = Lesson(1, "magic", "cauldron");
        menus.tutorialLootMenu = Lesson(2, "loot", "chest");
        menus.freezeTutorialMenu = Lesson(4, "freeze", "freeze", foe: "boar");
        menus.arrowTutorialMenu = Lesson(5, "arrow", "bow", foe: "archer");
        menus.invincibleTutorialMenu = Lesson(6, "invincible", "invincible", foe: "grunt");
        menus.leechTutorialMenu = Lesson(7, "leech", "leech", foe: "hopper");
        menus.burnTutorialMenu = Lesson(8, "burn", "burn", foe: "bramble");
        menus.regenTutorialMenu = Lesson(9, "regen", "regen", foe: "wasp");
        menus.critTutorialMenu = Lesson(10, "crit", "crit", foe: "grunt");
        menus.busters1TutorialMenu = Lesson(11, "busters1", "xp");
        menus.busters2TutorialMenu = Lesson(12, "busters2", "skills");
        menus.busters3TutorialMenu = Lesson(13, "busters3", "armour");
        menus.busters4TutorialMenu = Lesson(14, "busters4", "atk");
        menus.busters5TutorialMenu = Lesson(15, "busters5", "hp");
        menus.helmetTutorialMenu = Lesson(17, "helmet", "glamour");
        menus.arenaTutorialMenu = Lesson(18, "arena", "dungeon");
        menus.prestigeUnlockTutorialMenu = Lesson(null, "prestige", "rebirth");

        TutorialMenu Lesson(int? number, string name, string icon, string? foe = null) => screens.Add(ScreenLayer.Lessons,
            new TutorialMenu(name, icon, foe) { tutorialCount = number ?? 0, recordTutorialProgress = number is not null });
    }
}
