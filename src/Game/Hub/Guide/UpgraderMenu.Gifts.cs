/*
 * Hands out gear, XP and popups according to the step of the tutorial, and equips the first bow.
 * Several branches can run in one call, so a late XP value wins: at step 3 with tutorial 2 still
 * open, XP becomes 7 and then 10.
 */
namespace Dunmere;

/// <summary>What a new player finds in the hub after each of his first battles.</summary>
public sealed partial class UpgraderMenu
{
    private const int Sword = 1, Shield = 2, Armor = 3;

    private void GiveTutorialGifts()
    {
        if (DataManager.instance is not { } economy) return;
        var step = Logic.Step;
        var menus = MenuManager.instance.Alive();
        if (step == 1) Logic.XP = 12;
        if (step >= 2 && Logic.GetTutorial(2) != 1)
        {
            Logic.XP = 7;
            Give(2, (Sword, 10));
            menus?.tutorialLootMenu?.Show();
        }
        if (step == 3)
        {
            Logic.XP = 10;
            Give(3, (Shield, 11), (Armor, 15));
        }
        if (step == 4) Give(4, (Armor, 21), (Shield, 19));
        if (step >= 5 && Logic.GetTutorial(1) != 1)
        {
            Give(5, (Shield, 12), (Sword, 9), (Armor, 8));
            menus?.tutorialMagicMenu?.Show();
            // Only an untouched entry is raised to 1, so a hand that was hidden for good with 2
            // stays hidden.
            if (Logic.GetTutorialHandAfter(TutorialHand.SpoilHand) == 0) Logic.SetTutorialHandAfter(TutorialHand.SpoilHand, 1);
        }
        if (step == 6) Give(6, (Sword, 23));
        if (step == 7) Give(7, (Shield, 26));
        if (Logic.FoundBow && Logic.FoundBowFirstTime)
        {
            Logic.FoundBowFirstTime = false;
            if (economy.GenerateAndEquipFirstBow(125) && clothesSlots is not null) clothesSlots.FirstBowStage = chestSlots?.Scroll;
        }

        void Give(int gift, params ReadOnlySpan<(int Slot, int Power)> gear)
        {
            // The reward flag in the save makes each gift a single one, however often the branches
            // above run.
            if (Logic.HasTutorialReward(gift)) return;
            Logic.SetTutorialReward(gift, 1);
            foreach (var (slot, power) in gear) economy.GenerateChest(slot, power, false);
        }
    }
}
