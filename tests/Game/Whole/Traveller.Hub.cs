/*
 * Brings him from wherever a battle or a rebirth has left him to a quiet hub from which Play can
 * be tapped. ComeHome is the way in: it follows the guide, then sees to boosters, forge, quests,
 * shop and board, and follows the guide again, since these steps can light up something new. The
 * screens that the guide opens have their own methods, which close them again so that FollowGuide
 * can go on. Names in Seen, such as "forged" and "hurried", also serve as his memory of what he
 * has already done.
 */
namespace Dunmere.Tests;

/// <summary>What he does between two battles. He uses nothing before the game has shown it to him.</summary>
internal sealed partial class Traveller
{
    private void ComeHome()
    {
        Await(() => !IsCovered && IsInHub, "The hub");
        game.Wait(1);
        FollowGuide();
        if (Logic.FoundBooster_1) UseBoosters();
        // Forge notes "forged" only once a piece has been made, so he comes back on later visits
        // if he could afford none.
        if (Logic.FoundBooster_3 && !Seen.Contains("forged")) Tap("hub_forge");
        if (Menus.anvilGamblerMenu!.onScene) Forge();
        if (Logic.FoundQuests) CollectQuests();
        Shop();
        SortBoard();
        FollowGuide();
        Look($"hub of life {Logic.PrestigeLevel + 1}");
    }

    /// <summary>Does what is lit up until that is the way into the next battle.</summary>
    private void FollowGuide()
    {
        // Idle rounds count as well: 400 waits of 0.3 s let a guide without an errand hold him up
        // for about 120 s before he complains.
        for (var taps = 0; ; taps++)
        {
            Require(taps < 400, "The hub never comes to rest.");
            Settle();
            // Open screens come before the guide, as its target may lie behind them.
            if (Menus.glamourHallMenu!.onScene) RollALook();
            else if (Menus.anvilGamblerMenu!.onScene) Forge();
            else if (Menus.prestigeMenu!.onScene) LeavePerks();
            else if (Hub.Guide is not { Current: { } errand, Target: { } target } || LootFx.IsShowing) game.Wait(0.3);
            else if (errand.Kind != ErrandKind.Play) Do(errand.Kind, target);
            else if (Stays(errand)) return;
        }
    }

    /// <summary>
    /// Gives the hub 0.6 s to come up with something else, so that a lesson about to begin isn't
    /// overtaken by the next battle.
    /// </summary>
    private bool Stays(Errand errand)
    {
        game.Wait(0.6);
        return Hub.Guide.Current == errand;
    }

    private void Do(ErrandKind errand, Widget target)
    {
        if (target is not Tab) Look(errand.ToString());
        ScrollTo(target);
        // Not yet within reach is no failure: FollowGuide asks the guide again, and its count of
        // rounds sets the limit.
        if (!Interface.CanTap(target))
        {
            game.Wait(0.3);
            return;
        }
        Tap(target, thenWait: 0.4);
        if (target is SkillTile)
        {
            Look("skill");
            Tap("ToggleSkill");
        }
        if (errand == ErrandKind.LevelUp) ChooseStats();
    }

    /// <summary>
    /// Goes on as long as a choice can be tapped, so several level-ups in a row are spent in one
    /// call. The weakest stat is worked out anew each time; if its button is out of reach, the
    /// first of the others will do.
    /// </summary>
    private void ChooseStats()
    {
        while (Reachable(WeakestStat(), "ChooseATK", "ChooseHP", "ChooseDEF") is { } choice)
        {
            Look("stats");
            Tap(choice, thenWait: 0.35);
        }
    }

    /// <summary>
    /// On a tie ATK goes before HP and HP before DEF: with a lowest rank of 2 and ranks of 3, 2 and
    /// 2, he takes HP.
    /// </summary>
    private static string WeakestStat() => Logic.UpgradeRankATK == UpgraderMenu.GetMinUpgradeRank() ? "ChooseATK"
        : Logic.UpgradeRankHP == UpgraderMenu.GetMinUpgradeRank() ? "ChooseHP" : "ChooseDEF";

    /// <summary>The guide lets an old hand be: he collects, wears the better piece and melts the worse one by himself.</summary>
    private void SortBoard()
    {
        TapIfThere("hub_hero", thenWait: 0.3);
        // The board is searched afresh after each tap, because a tap can empty a cell or change
        // what he wears, and with it the verdict on the other pieces.
        for (var taps = 0; Board.chest.Select(WhatToTap).FirstOrDefault(widget => widget is not null) is { } next; taps++)
        {
            Require(taps < 400, "The board never gets empty.");
            ScrollTo(next);
            if (Interface.CanTap(next)) Tap(next, thenWait: 0);
            game.Wait(0.3);
            Settle();
        }
    }

    /// <summary>
    /// Gear must be strictly better to be worn, and an empty place counts as 0: against a worn 5, a
    /// 6 is put on and another 5 is melted. Null means that there is nothing to do in this cell.
    /// </summary>
    private static Widget? WhatToTap(Chest cell) => cell.currentItem switch
    {
        { kind: LootItemKind.Coins or LootItemKind.Crystals or LootItemKind.LootContainer or LootItemKind.GlamourChest } => cell,
        { kind: LootItemKind.Gear } item when item.amount > (Economy.GetEquippedItemFor(item)?.amount ?? 0) => cell,
        not null => cell.AllWidgets<Widget>(includeInactive: false).FirstOrDefault(widget => widget.Name == "Spoil"),
        _ => null,
    };

    private void LeavePerks()
    {
        game.Wait(0.5);
        Look("perks");
        Tap("PerksClose");
    }

    private void UseBoosters()
    {
        TapIfThere("hub_boosters");
        Look("boosters");
        foreach (var booster in Booster.All.Select(booster => booster.Name))
        {
            if (!TapIfThere($"{booster} use")) continue;
            Look($"booster {booster}");
            ChooseStats();
            Settle();
        }
        // Done once in the whole journey. Shop waits for "hurried" before it wants the runes.
        if (!Seen.Contains("hurried") && Reachable($"{Booster.DoubleDamage.Name} hurry") is { } hurry)
        {
            Tap(hurry);
            Look("hurried");
            game.UntilAdIsLoaded();
            Tap("speedup_ad");
            Settle();
        }
        TapIfThere("hub_hero", thenWait: 0.1);
    }

    private void Forge()
    {
        Look("forge");
        // Coins are tried only when the free forging can't be tapped. With neither he just closes
        // the forge.
        if (TapIfThere("ForgeFree") || TapIfThere("ForgeCoins"))
        {
            Await(() => Shows("ForgeResult"), "The forged piece");
            game.Wait(1);
            Look("forged");
            Tap("forge_wear");
        }
        Settle();
        Tap("ButtonClose");
    }

    private void CollectQuests()
    {
        var quests = Scenes.Find<QuestManager>()!;
        if (!quests.DailyQuests.Any(quest => quest.IsClaimable)) return;
        Tap("Quests", thenWait: 0.8);
        Look("quests");
        // The list is fixed beforehand, since each tap changes which quests are claimable.
        foreach (var quest in quests.DailyQuests.Where(quest => quest.IsClaimable).ToList())
        {
            Tap(All(quest.questId, "Collect").Single());
            Require(!quest.IsClaimable, $"The quest {quest.questId} doesn't pay.");
            Look("quest collected");
            TapIfThere("RewardOk");
        }
        Tap("ButtonClose");
        Settle();
    }

    /// <summary>Both runes for good, once he knows them, and the best gear on offer after a defeat.</summary>
    private void Shop()
    {
        // In order of preference; he buys the first that the shop shows, and one at most on each
        // visit.
        string[] wishes = _defeats > 0 ? ["gear_offer_3", "gear_offer_2", "gear_offer"] : [];
        if (Seen.Contains("hurried") && Logic.FoundBooster_5 && !Logic.Iap1) wishes = ["iap3", .. wishes];
        if (wishes.Length == 0 || !TapIfThere("CoinsMore", thenWait: 2.5)) return;
        Look(nameof(CoinsShopMenu));
        if (wishes.FirstOrDefault(product => Shows(product + "Buy")) is { } wish)
        {
            Tap(wish + "Buy");
            Await(() => Reachable("test_store_buy") is not null, "The store's sheet");
            Look("store sheet");
            Tap("test_store_buy", thenWait: 1);
            Look($"bought {wish}");
        }
        Settle();
    }

    private void RollALook()
    {
        game.Wait(1);
        Look("glamour hall");
        // He leaves only if neither currency is enough; with enough of both he pays in coins.
        // Either way the hall must be closed, or FollowGuide would come straight back here.
        if (Logic.Coins < GlamourRollOffer.Coins.Cost && Logic.Crystals < GlamourRollOffer.Crystals.Cost)
        {
            Tap("GlamourClose");
            return;
        }
        Tap(Logic.Coins >= GlamourRollOffer.Coins.Cost ? "RollCoins" : "RollCrystals", thenWait: 3);
        Look("glamour rolled");
        TapIfThere("GlamourEquip");
        Settle();
        Tap("GlamourClose");
    }
}
