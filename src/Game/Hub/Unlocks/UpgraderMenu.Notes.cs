/*
 * Decides which of the hub's side buttons are shown and which of them carry a mark, and keeps most
 * answers in private flags. The flags for glamour and forge are worked out anew by ManualUpdate
 * and TimeUpdate, while those for quests and the daily reward follow the events that
 * ListenToQuests subscribes to. RefreshFeatures brings buttons and quest marks up to date in one
 * go. UpdateQuestNote has to run before UpdateQuestsButtonVisibility there, because the latter
 * wipes the quest marks again when their button is hidden.
 */
namespace Dunmere;

/// <summary>The buttons at the side, and the marks that point at something to do.</summary>
public sealed partial class UpgraderMenu
{
    private bool _noteGlamour, _noteForge, _noteDailyQuests, _noteWeeklyQuests, _noteDailyReward;

    /// <summary>The menu at the side marks the way to a rating. Its own button doesn't: nobody has to rate.</summary>
    public bool HasSideNote { get; private set; }

    /// <summary>
    /// An unrated player gets the mark from LevelItemAvailable 2 on; at 1 there is none yet.
    /// </summary>
    public void UpdateRightSideNote() => HasSideNote = Logic.LevelItemAvailable > 1 && !Logic.Rated;

    /// <summary>
    /// The rolls are only asked about once GlamourSystem is initialized; until then there is no
    /// mark.
    /// </summary>
    public void UpdateGlamourHallNote() =>
        _noteGlamour = GlamourSystem.IsInitialized && (GlamourSystem.CanRollCoins() || GlamourSystem.CanRollCrystals());

    /// <summary>The forge has a roll that the player can pay, or a free one.</summary>
    public void UpdateBlacksmithNote()
    {
        // Cleared first, so that the early return below leaves no stale mark when the data or the
        // forge settings are missing.
        _noteForge = false;
        if (DataManager.instance is not { dropRewardSettings: { } forge } economy) return;
        var index = Logic.PriceGamblerCurrent;
        // A negative setting counts as 0, which rules out the free roll below.
        var free = Math.Max(forge.freeRollsBeforeCooldown, 0);
        // Three separate ways to a mark, as && binds tighter than ||: enough coins, enough
        // crystals, or a free roll whose timer has run out. An empty cost table rules its currency
        // out before a price is looked up. Only the coin price goes through
        // GetPrestigeForgeCoinsCost.
        _noteForge = forge.coinsCosts.Length > 0 && Logic.Coins >= economy.GetPrestigeForgeCoinsCost(forge.GetCoinsCost(index))
            || forge.crystalsCosts.Length > 0 && Logic.Crystals >= forge.GetCrystalsCost(index)
            || free > 0 && Logic.GetTimer("getChest") <= TimeSpan.Zero;
    }

    public static int GetGamblerFreeUsesRemaining(int max) => GamblerMenu.GetFreeUsesRemaining(max);

    /// <summary>
    /// Without a manager or a catalog the chain yields null, which "is true" turns into false.
    /// </summary>
    private static bool CanLearnAnySkill() =>
        DataManager.instance?.skillCatalogV2?.skills.Exists(static skill => SkillPopupMenu.CanActivate(skill.legacyIndex)) is true;

    /// <summary>Some active skill could be raised now.</summary>
    public static bool HasAnyAffordableSkillUpgrade()
    {
        // A missing manager or catalog gives an empty list, and so false. The search ends at the
        // first skill that can be both raised and paid.
        foreach (var skill in DataManager.instance?.skillCatalogV2?.skills ?? [])
            if (skill is not null
                && SkillPopupMenu.TryGetUpgradeContext(skill.legacyIndex, out var canUpgrade, out _, out _, out var canAfford)
                && canUpgrade && canAfford)
                return true;
        return false;
    }

    public void UpdateQuestNote()
    {
        _noteDailyQuests = HasUnclaimedQuest(QuestType.Daily);
        _noteWeeklyQuests = HasUnclaimedQuest(QuestType.Weekly);
        UpdateDailyRewardNote();
    }

    public void OnQuestClaimed() => UpdateQuestNote();

    public void UpdateQuestsButtonVisibility()
    {
        if (MenuManager.instance.Alive() is not { buttonQuests: { } button }) return;
        button.Active = SyncFoundFeaturesFromProgress(force: false);
        // A hidden button must not keep a mark. When it is shown, the flags stay as
        // UpdateQuestNote left them.
        if (!button.Active) _noteDailyQuests = _noteWeeklyQuests = false;
    }

    /// <summary>Shows the buttons for coins, gear and the dungeon as far as the player has found them.</summary>
    public void ManualUpdateCoins()
    {
        if (MenuManager.instance.Alive() is not { } menus) return;
        var access = ResolveCoinsAccessLevel(Logic.CoinsActive, Logic.FoundDungeon);
        // Stores the level only when finding the dungeon has raised it.
        if (access != Logic.CoinsActive) Logic.CoinsActive = access;
        Show(menus.arena, true);
        Show(menus.coinsShop, true);
        Show(menus.button_coinsShop, access > 0);
        // The levels add up: 1 brings the daily reward, 2 the helmet, 3 the arena. A negative
        // level leaves these buttons as they are.
        if (access >= 0) SetCoinsButtons(helmet: access >= 2, dailyReward: access >= 1, arena: access >= 3);
    }

    /// <summary>
    /// Finding the dungeon lifts any level below 4 to 3: a saved 1 becomes 3, while 5 stays 5.
    /// Without the dungeon the saved level holds.
    /// </summary>
    public static int ResolveCoinsAccessLevel(int savedLevel, bool foundDungeon) => foundDungeon && savedLevel < 4 ? 3 : savedLevel;

    /// <summary>
    /// The arena button and its inactive twin take turns, so exactly one of them is shown after
    /// this; the inactive helmet button is hidden in either case.
    /// </summary>
    public static void SetCoinsButtons(bool helmet, bool dailyReward, bool arena)
    {
        if (MenuManager.instance.Alive() is not { } menus) return;
        Show(menus.buttonHelmet, helmet);
        Show(menus.buttonHelmetInactive, false);
        Show(menus.buttonDailyReward, dailyReward);
        Show(menus.buttonArena, arena);
        Show(menus.buttonArenaInactive, !arena);
    }

    public static void SetCoinsButtonsVisible(bool visible)
    {
        SetCoinsButtons(visible, visible, visible);
        // Has to come last: hiding the arena button above has just brought up its inactive twin.
        Show(MenuManager.instance.Alive()?.buttonArenaInactive, visible);
    }

    private void RaiseCoinsAccess(int level)
    {
        // Only ever raises the level, so a late tutorial for a lower feature can't take away a
        // higher one.
        Logic.CoinsActive = Math.Max(Logic.CoinsActive, level);
        ManualUpdateCoins();
    }

    private void UpdateDailyRewardNote() =>
        _noteDailyReward = DailyRewardManager.instance.Alive() is { } rewards
            && (rewards.IsClaimableFree() || rewards.IsClaimablePremium());

    /// <summary>
    /// A single finished quest with its reward still waiting is enough. If there is none, the
    /// reward for the whole set may still be open. A missing quest list counts as empty.
    /// </summary>
    private bool HasUnclaimedQuest(QuestType type)
    {
        if (_questManager.Alive() is not { } quests) return false;
        foreach (var quest in (type == QuestType.Daily ? quests.DailyQuests : quests.WeeklyQuests) ?? [])
            if (quest is { isCompleted: true, isClaimed: false }) return true;
        return quests.IsSetComplete(type) && !quests.IsSetRewardClaimed(type);
    }

    private void RefreshFeatures()
    {
        ManualUpdateCoins();
        UpdateRightSideNote();
        UpdateQuestNote();
        UpdateQuestsButtonVisibility();
    }

    private void ListenToQuests()
    {
        // Unsubscribing first lets this be called repeatedly; otherwise each event would run its
        // handler once more per call.
        StopListeningToQuests();
        _questManager ??= Scenes.Find<QuestManager>();
        if (_questManager.Alive() is { } quests)
        {
            quests.OnQuestProgressed += OnQuestChanged;
            quests.OnQuestCompleted += OnQuestChanged;
            quests.OnSetCompleted += OnQuestSetChanged;
            quests.OnSetReset += OnQuestSetChanged;
        }
        if (DailyRewardManager.instance.Alive() is { } rewards)
        {
            rewards.OnStateChanged += UpdateDailyRewardNote;
            rewards.OnDayClaimed += OnDayClaimed;
        }
    }

    /// <summary>
    /// Removing a handler that was never added does nothing, so this may also run before the first
    /// subscription. Each event added in ListenToQuests needs its counterpart here.
    /// </summary>
    private void StopListeningToQuests()
    {
        if (_questManager.Alive() is { } quests)
        {
            quests.OnQuestProgressed -= OnQuestChanged;
            quests.OnQuestCompleted -= OnQuestChanged;
            quests.OnSetCompleted -= OnQuestSetChanged;
            quests.OnSetReset -= OnQuestSetChanged;
        }
        if (DailyRewardManager.instance.Alive() is { } rewards)
        {
            rewards.OnStateChanged -= UpdateDailyRewardNote;
            rewards.OnDayClaimed -= OnDayClaimed;
        }
    }

    /// <summary>
    /// The handlers ignore what the event carries and work the flags out anew from the managers.
    /// </summary>
    private void OnQuestChanged(QuestState quest) => UpdateQuestNote();
    private void OnQuestSetChanged(QuestType type) => UpdateQuestNote();
    private void OnDayClaimed(int day) => UpdateDailyRewardNote();

    private static void Show(SceneObject? o, bool isShown)
    {
        if (o is not null) o.Active = isShown;
    }
}
