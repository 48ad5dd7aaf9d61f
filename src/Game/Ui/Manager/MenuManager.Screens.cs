/*
 * Keeps the references through which the rest of the class shows, hides and queries its screens.
 * They fall into two groups: the non-nullable ones are used without a check, the nullable ones
 * need one before each use. A property at the end condenses the screen stack and the shutter into
 * one answer.
 */
using vendrel;

namespace Dunmere;

public sealed partial class MenuManager
{
    public Shutter shutter = null!;

    // Every scene has these.
    public UpgraderMenu upgradeMenu = null!;
    public Menu gameMenu = null!, loseMenu = null!, startMenu = null!, quitMenu = null!, skipMenu = null!, helpMenu = null!,
        questsMenu = null!, dailyRewardMenu = null!;
    /// <summary>
    /// IsTeachingInBattle reads onScene of all seven without a null check, so none may be left
    /// unset.
    /// </summary>
    public Menu freezeTutorialMenu = null!, arrowTutorialMenu = null!, invincibleTutorialMenu = null!, leechTutorialMenu = null!,
        burnTutorialMenu = null!, regenTutorialMenu = null!, critTutorialMenu = null!;

    // A scene may do without these: their use is skipped then.
    public ComicsMenu? comicsMenu;
    public Menu? winMenu, arenaWinMenu, settingsMenu, rewardMenu, rateMenu, comingSoonMenu, informMenu, debugMenu, questDebugMenu,
        rightSideMenu, gameSlots, thanksMenu, anvilGamblerMenu, promoMenu, prestigeMenu, rebirthMenu,
        speedupMenu, generateMagicPopup, gearOfferMenu,
        spoilConfirmMenu, skillPopupMenu, glamourHallMenu;
    public BossGlamourChestOfferMenu? bossGlamourChestOfferMenu;
    public GlamourItemDetailWindow? glamourDetailWindow;
    public RebirthAnimationMenu? rebirthAnimationMenu;
    public CoinsShopMenu? coinsShopMenu;
    public UpdateMenu? updateMenu;
    public Menu? tutorialSkillMenu, tutorialMagicMenu, tutorialLootMenu, busters1TutorialMenu, busters2TutorialMenu,
        busters3TutorialMenu, busters4TutorialMenu, busters5TutorialMenu, helmetTutorialMenu, arenaTutorialMenu,
        rebirthTutorialMenu, prestigeUnlockTutorialMenu;

    public ScreenStack Screens { get; } = new();

    /// <summary>
    /// Either one is enough. A shutter that is not set counts as no cover, because null is not
    /// true.
    /// </summary>
    internal bool IsBlockingSurfaceShowing =>
        Screens.CoversGround || shutter?.Object.ActiveInHierarchy is true;
}
