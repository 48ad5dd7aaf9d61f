namespace Dunmere.Balance;

/// <summary>
/// What a player does between two battles: takes every level, wears the better item, spoils the rest, drinks what it brews,
/// learns the next skill, and buys an offer when he has the crystals. He watches no ads and pays no money.
/// </summary>
/// <param name="gearShare">How strong his gear is, compared with what drops.</param>
public sealed class HubVisit(DataManager economy, UpgraderMenu hub, double gearShare)
{
    private const int CauldronTutorial = 1, LootTutorial = 2, CauldronStep = 5, LootStep = 2;

    /// <summary>Nobody keeps the cauldron waiting for more.</summary>
    private const int Pots = 2;

    public void Make()
    {
        hub.Show();
        // He has read what the hub explains at these steps; until then it would give its first gifts again.
        if (Logic.Step >= LootStep) Logic.SetTutorial(LootTutorial, 1);
        if (Logic.Step >= CauldronStep) Logic.SetTutorial(CauldronTutorial, 1);
        economy.RecordCampaignBattleCompleted();
        economy.ClaimSkillPointKillReward();
        SortBoard();
        if (Logic.MagicPot >= Pots) Drink();
        while (UpgraderMenu.HasNextLevelUpAvailable) LevelUp();
        for (var skill = 0; skill < DataManager.skillCount && Logic.SkillPoints > 0; skill++) Learn(skill);
        hub.Hide();
    }

    private void SortBoard()
    {
        var cell = 0;
        while (economy.GetChest(cell) is { } item)
            if (!Take(item, cell)) cell++;
    }

    /// <summary>Does what a cell asks for. False for an item that stays where it is.</summary>
    private bool Take(LootItemData item, int cell)
    {
        switch (item.kind)
        {
            case LootItemKind.LootContainer:
                economy.OpenLootContainerAt(cell, item.amount > 3);
                return true;
            case LootItemKind.Coins:
                Logic.RegisterCoinsEarnedGameplayLoot(item.amount);
                Logic.Coins += item.amount;
                break;
            case LootItemKind.Crystals:
                Logic.RegisterCrystalsEarnedGameplayLoot(item.amount);
                Logic.Crystals += item.amount;
                break;
            case LootItemKind.LockedGearOffer when economy.ClaimLockedGearOfferWithCrystals(cell):
                return true;
            case LootItemKind.Gear when WearIfBetter(item, cell):
                return true;
            default:
                if (Logic.GetTutorial(CauldronTutorial) != 1) return false;
                Logic.Magic += Logic.GetNextMagicPoint(advance: false);
                hub.AddMagicPot();
                break;
        }
        // An offer that was over has gone by itself.
        if (economy.GetChest(cell) == item) economy.RemoveChest(cell);
        return true;
    }

    private bool WearIfBetter(LootItemData item, int cell)
    {
        var power = Math.Max((int)(item.amount * gearShare), 1);
        if (power <= (economy.GetEquippedItemFor(item)?.amount ?? 0)) return false;
        (item.amount, item.value) = (power, DataManager.GetGearValue(item.gearType, power));
        economy.SwapChest(cell);
        return true;
    }

    private void Drink()
    {
        hub.BT_GenerateMagic();
        hub.BT_UseMagic(0);
    }

    /// <summary>Raises the stat that was raised least, as the cap on leading stats wants it in the end.</summary>
    private void LevelUp()
    {
        if (Logic.UpgradeRankATK == UpgraderMenu.GetMinUpgradeRank()) hub.BT_AddATK();
        else if (Logic.UpgradeRankHP == UpgraderMenu.GetMinUpgradeRank()) hub.BT_AddHP();
        else hub.BT_AddDEF();
    }

    private static void Learn(int skill)
    {
        if (!SkillPopupMenu.TryGetEntryForLegacyIndex(skill, out _, out _, out var isActive) || !isActive)
            SkillPopupMenu.TryToggleSkillActive(skill);
    }
}
