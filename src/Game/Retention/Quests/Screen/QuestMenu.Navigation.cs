/*
 * Leads the player from a quest to the place where it can be done. WayTo turns the quest's action,
 * or else its category, into a Way, which holds a name, the call that opens the place and whether
 * the quests close first. NavigateToQuestTarget then follows that Way and raises quest events
 * about it. A Way whose Open is null stands for a screen that isn't there and is treated like no
 * Way at all.
 */
namespace Dunmere;

/// <summary>Where the button of an open quest leads.</summary>
public sealed partial class QuestMenu
{
    /// <summary>False when the quest leads nowhere, or to a screen that the scene doesn't have.</summary>
    public bool NavigateToQuestTarget(Quest? quest)
    {
        if (quest is null || MenuManager.instance.Alive() is not { } menus || UpgraderMenu.instance.Alive() is not { } hub) return false;
        // Turns down a missing Way and one without Open alike, before anything is hidden or
        // raised, so that the quests stay open when there is nowhere to go.
        if (WayTo(quest, menus, hub) is not { Open: { } open } way) return false;
        if (way.Leaves) Hide();
        open();
        // Counters compare event keys for equality, so two events are raised: a common one for any
        // way taken, and one that names the place, such as go_transition_play_battle.
        QuestEventBus.Raise("go_transition", 1);
        QuestEventBus.Raise("go_transition_" + way.Target, 1);
        return true;
    }

    private static Way? WayTo(Quest quest, MenuManager menus, UpgraderMenu hub)
    {
        // These are shared by actions and categories. They only hold delegates, so building them
        // all opens nothing.
        var battle = new Way("play_battle", hub.BT_Play, Leaves: true);
        var loot = new Way("open_loot_tab", () => hub.BT_Tab1(mute: true));
        var skills = new Way("open_skills_tab", () => hub.BT_Tab2(mute: true));
        var forge = new Way("open_gambler_menu", menus.anvilGamblerMenu is null ? null : OpenForge, Leaves: true);
        // A method can't be taken from a missing menu, so the menu is tested first and Open stays
        // null without it.
        var coins = new Way("open_coins_shop", menus.coinsShopMenu is { } coinShop ? coinShop.ShowCoins : null);
        var prestige = new Way("open_prestige_menu", menus.BT_Prestige);
        // None ends here with no way. Only an action that isn't listed falls through to the
        // category, and an unknown category leads to the loot tab. The same place can differ in
        // Leaves: OpenSkillsTab keeps the quests open, while the category "skills" closes them.
        return quest.goAction switch
        {
            QuestGoAction.PlayBattle => battle,
            QuestGoAction.OpenGlamour => new Way("open_glamour", () => hub.BT_Tab5(mute: true), Leaves: true),
            QuestGoAction.OpenSkillsTab => skills,
            QuestGoAction.OpenLootTab => loot,
            QuestGoAction.OpenCraftTab => forge,
            QuestGoAction.OpenDailyReward => new Way("open_daily_reward", menus.dailyRewardMenu is { } daily ? daily.Show : null),
            QuestGoAction.OpenCrystalShop => new Way("open_crystal_shop", menus.coinsShopMenu is { } shop ? shop.ShowCrystals : null),
            QuestGoAction.OpenCoinsShop => coins,
            QuestGoAction.OpenQuestsMenu => new Way("open_quests_menu", menus.BT_Quests),
            QuestGoAction.OpenPrestigeMenu => prestige,
            QuestGoAction.None => null,
            _ => quest.category switch
            {
                "prestige" => prestige,
                "combat" or "revival" => battle,
                "ads" => coins,
                "craft" => forge,
                "skills" => skills with { Leaves = true },
                "economy" => new Way("open_glamour", menus.glamourHallMenu is { } hall ? hall.Show : null, Leaves: true),
                "magic" => loot with { Target = "open_magic_tab", Leaves = true },
                "boosters" => loot with { Open = () => hub.BT_Tab3(mute: true), Leaves = true },
                "loot" => loot with { Leaves = true },
                _ => loot,
            },
        };

        // The quests may be there before the forge has had its introduction.
        void OpenForge()
        {
            // When the introduction starts, this call doesn't show the forge, yet the way counts
            // as taken and its events are raised.
            if (!hub.TryIntroduceDueFeature(FeatureUnlockPresentationId.Forge)) menus.anvilGamblerMenu?.Show();
        }
    }

    /// <param name="Target">What the quest event calls the place.</param>
    /// <param name="Leaves">The quests close on the way.</param>
    private sealed record Way(string Target, Action? Open, bool Leaves = false);
}
