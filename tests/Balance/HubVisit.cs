namespace Dunmere.Balance;

/// <summary>
/// What costs nothing between two battles: he takes gifts and quests' rewards, wears the better item, spoils the rest, drinks what
/// it brews, lights his runes, takes every level and learns the next skill.
/// </summary>
public sealed class HubVisit(Sitting sitting)
{
    private const int CauldronTutorial = 1;

    /// <summary>Nobody keeps the cauldron waiting for more.</summary>
    private const int Pots = 2;

    private readonly HashSet<LootItemData> _seen = new(ReferenceEqualityComparer.Instance);

    /// <summary>Far back in the stages of an earlier life, gear is outgrown before he needs it.</summary>
    private static bool IsNearNewGround => Logic.LevelItemAvailable + 3 >= Logic.MaxStageReached;

    public static bool IsActive(int skill) => SkillPopupMenu.TryGetEntryForLegacyIndex(skill, out _, out _, out var isActive) && isActive;

    public static int SkillsInUse() => Enumerable.Range(0, DataManager.skillCount).Count(IsActive);

    /// <param name="isStuck">He has just lost, and would watch an advertisement for a rune.</param>
    public void Make(bool isStuck)
    {
        sitting.Spend(Sitting.LookSeconds);
        ClaimRewards();
        SortBoard();
        if (Logic.MagicPot >= Pots && sitting.Uses(Feature.Potions)) Drink();
        if (sitting.Uses(Feature.Boosters)) UseBoosters(isStuck);
        while (UpgraderMenu.HasNextLevelUpAvailable) LevelUp();
        if (Economy.ClaimSkillPointKillReward()) sitting.Chose();
        for (var skill = 0; skill < DataManager.skillCount && Logic.SkillPoints > 0 && sitting.Uses(Feature.Skills); skill++)
            if (!IsActive(skill) && SkillPopupMenu.TryToggleSkillActive(skill)) sitting.Chose();
        sitting.ClosePopups();
    }

    /// <summary>Looks once at each thing on the board, also at what comes out of boxes and off his body.</summary>
    public void SortBoard()
    {
        while (Economy.chest.Find(item => !_seen.Contains(item)) is { } item)
        {
            _seen.Add(item);
            Take(item);
            sitting.ClosePopups();
        }
    }

    private void ClaimRewards()
    {
        if (DailyRewardManager.instance is { } gifts && Menus.buttonDailyReward!.Active && gifts.ClaimFree()) sitting.Chose();
        if (Logic.FoundQuests && Scenes.Find<QuestManager>() is { } quests)
        {
            foreach (var quest in quests.DailyQuests.Concat(quests.WeeklyQuests).Where(quest => quest.IsClaimable).ToList())
                if (quests.ClaimQuest(quest.questId)) sitting.Chose();
            if (quests.ClaimSetReward(QuestType.Daily) | quests.ClaimSetReward(QuestType.Weekly)) sitting.Chose();
        }
        foreach (var set in GlamourSystem.GetAllItems().Select(look => GlamourSystem.GetCollectionSetForItem(look.id)).Distinct().ToList())
            if (Economy.ClaimGlamourSetRewards(set?.id)) sitting.Chose();
    }

    private void Take(LootItemData item)
    {
        var place = Economy.chest.FindIndex(other => ReferenceEquals(other, item));
        switch (item.kind)
        {
            case LootItemKind.Gear:
                Judge(item, place);
                break;
            case LootItemKind.LockedGearOffer when sitting.CanBearAnAd && IsNearNewGround && Economy.CanClaimGearOfferWithAds(item):
                sitting.WatchAd(() => Economy.RequestLockedGearOffer(place));
                _seen.Remove(Economy.chest.Find(other => other.kind == LootItemKind.Gear && other.amount == item.amount)!);
                break;
            case LootItemKind.LockedGearOffer when Economy.IsLockedGearOfferUpgrade(item):
                if (!Economy.ClaimLockedGearOfferWithCrystals(place)) break;
                sitting.Chose();
                _seen.Remove(item);
                break;
            case LootItemKind.LockedGearOffer or LootItemKind.RewardedCurrencyOffer:
                Spoil(item);
                break;
            case LootItemKind.GlamourChest when !sitting.Uses(Feature.Looks):
                break;
            case LootItemKind.GlamourChest when DataManager.IsUpgradeableVintageGlamourChest(item):
                Economy.ClaimGlamourChestAsVintage(place, "vintage");
                sitting.Chose();
                break;
            default:
                CellOf(item)?.BT_Equip();
                sitting.Chose(Sitting.TapSeconds);
                break;
        }
    }

    private void Judge(LootItemData item, int place)
    {
        var power = Math.Max((int)(item.amount * sitting.Habits.GearShare), 1);
        if (power <= (Economy.GetEquippedItemFor(item)?.amount ?? 0))
        {
            Spoil(item);
            return;
        }
        (item.amount, item.value) = (power, DataManager.GetGearValue(item.gearType, power));
        Economy.SwapChest(place);
        sitting.Chose();
    }

    private void Spoil(LootItemData item)
    {
        if (Logic.GetTutorial(CauldronTutorial) != 1) return;
        CellOf(item)?.BT_Spoil();
        sitting.Spend(Sitting.TapSeconds);
    }

    /// <summary>Null for a thing that has left the board by itself.</summary>
    private Chest? CellOf(LootItemData item)
    {
        Chest? Find() => Board.chest.Find(cell => ReferenceEquals(cell.currentItem, item));
        if (Find() is { } shown) return shown;
        Hub.BT_Tab1(mute: true);
        Hub.UpdateSlots();
        sitting.Until(() => Find() is not null || !Economy.chest.Exists(other => ReferenceEquals(other, item)), $"The {item.kind}'s cell");
        return Find();
    }

    private void Drink()
    {
        Hub.BT_GenerateMagic();
        sitting.Chose();
        Hub.BT_UseMagic(0);
        sitting.Chose();
    }

    private void UseBoosters(bool isStuck)
    {
        foreach (var button in Shopping.Boosters())
        {
            var helpsInBattle = button.timerName == Booster.DoubleDamage.Name || button.timerName == Booster.DoubleHP.Name;
            if (isStuck && helpsInBattle && button.State == BoosterState.Cooling && sitting.CanBearAnAd)
                sitting.WatchAd(button.BT_SpeedUp);
            if (button.State != BoosterState.Ready) continue;
            button.DoAction();
            sitting.Chose();
        }
    }

    /// <summary>Raises the stat that was raised least, as the cap on leading stats wants it in the end.</summary>
    private void LevelUp()
    {
        if (Logic.UpgradeRankATK == UpgraderMenu.GetMinUpgradeRank()) Hub.BT_AddATK();
        else if (Logic.UpgradeRankHP == UpgraderMenu.GetMinUpgradeRank()) Hub.BT_AddHP();
        else Hub.BT_AddDEF();
        sitting.Chose();
    }
}
