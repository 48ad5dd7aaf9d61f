using vendrel;

namespace Dunmere;

public sealed partial class MenuManager
{
    public Shutter shutter = null!;

    // Every scene has these.
    public UpgraderMenu upgradeMenu = null!;
    public Menu gameMenu = null!, loseMenu = null!, startMenu = null!, quitMenu = null!, skipMenu = null!, helpMenu = null!,
        questsMenu = null!, dailyRewardMenu = null!;
    public Menu freezeTutorialMenu = null!, arrowTutorialMenu = null!, invincibleTutorialMenu = null!, leechTutorialMenu = null!,
        burnTutorialMenu = null!, regenTutorialMenu = null!, critTutorialMenu = null!;

    // A scene may do without these: their use is skipped then.
    public ComicsMenu? comicsMenu;
    public Menu? winMenu, arenaWinMenu, settingsMenu, rewardMenu, rateMenu, comingSoonMenu, informMenu, debugMenu,
        rightSideMenu, gameSlots, thanksMenu, anvilGamblerMenu, promoMenu, prestigeMenu, rebirthMenu,
        speedupMenu, generateMagicPopup, gearOfferMenu, bossGlamourChestOfferMenu,
        spoilConfirmMenu, skillPopupMenu, glamourHallMenu;
    public GlamourItemDetailWindow? glamourDetailWindow;
    public RebirthAnimationMenu? rebirthAnimationMenu;
    public CoinsShopMenu? coinsShopMenu;
    public UpdateMenu? updateMenu;
    public Menu? tutorialSkillMenu, tutorialMagicMenu, tutorialLootMenu, busters1TutorialMenu, busters2TutorialMenu,
        busters3TutorialMenu, busters4TutorialMenu, busters5TutorialMenu, helmetTutorialMenu, arenaTutorialMenu,
        rebirthTutorialMenu, prestigeUnlockTutorialMenu;

    /// <summary>The hub and the battle screen are never in the way of a popup, every other screen is.</summary>
    internal bool IsBlockingSurfaceShowing =>
        Array.Exists(
        [
            winMenu, arenaWinMenu, loseMenu, startMenu, comicsMenu, tutorialSkillMenu, tutorialMagicMenu, tutorialLootMenu,
            rewardMenu, rateMenu, freezeTutorialMenu, arrowTutorialMenu, invincibleTutorialMenu, leechTutorialMenu,
            burnTutorialMenu, regenTutorialMenu, critTutorialMenu, busters1TutorialMenu, busters2TutorialMenu,
            busters3TutorialMenu, busters4TutorialMenu, busters5TutorialMenu, helmetTutorialMenu, arenaTutorialMenu,
            comingSoonMenu, informMenu, skipMenu, debugMenu, helpMenu, rightSideMenu, questsMenu, settingsMenu, coinsShopMenu,
            dailyRewardMenu, gameSlots, thanksMenu, quitMenu, anvilGamblerMenu, promoMenu, prestigeMenu, rebirthMenu,
            rebirthAnimationMenu, rebirthTutorialMenu, prestigeUnlockTutorialMenu, speedupMenu, generateMagicPopup,
            gearOfferMenu, bossGlamourChestOfferMenu, updateMenu, spoilConfirmMenu, skillPopupMenu, glamourHallMenu,
        ], static (Menu? menu) => menu is { onScene: true })
        || glamourDetailWindow?.Object.ActiveInHierarchy is true
        || shutter?.Object.ActiveInHierarchy is true;
}
