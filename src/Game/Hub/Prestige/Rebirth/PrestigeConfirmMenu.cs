/*
 * Fills the rebirth popup with its terms and reward, and performs the rebirth when the player
 * confirms. BT_Confirm checks the rules, lets BeginNewLife change the state, saves, and then has
 * the menus play the animation and reload. BeginNewLife depends on its order: what belongs to the
 * old life is collected and read before the reset, and what describes the new one is set after it.
 * The balance itself lives in Logic; the manager holds a copy.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>Says what a rebirth takes and gives, and carries it out.</summary>
public sealed class PrestigeConfirmMenu() : PopupMenu("prestige_popup_headline")
{
    private const string Bullet = "• ";

    private readonly Label descriptionText = new()
    {
        Name = "RebirthTerms", Size = 32, Colour = Palette.TextOnCream, Icons = PrestigeIcons.Sheet, Wraps = true,
    };
    private readonly Label _reward = new() { Name = "RebirthReward", Size = new TextSize(72, IsOutlined: true), Colour = Palette.Gold };

    public SoundClip? rebirthSound = Sounds.Rebirth;

    public static int GetTotalRebirthReward() => PrestigeManager.RebirthReward;

    public static void AddPrestigeCurrencyReward()
    {
        // The pattern tests and names the reward in one go, so a reward of 0 or less leaves the
        // balance untouched.
        if (GetTotalRebirthReward() is > 0 and var reward) Logic.PrestigeCurrency += reward;
        // Brings the manager's copy in line with Logic even if nothing was paid, and is skipped
        // when no manager is alive.
        PrestigeManager.Instance.Alive()?.prestigeCurrency = Logic.PrestigeCurrency;
    }

    public void UpdateText()
    {
        // The same formatted number goes into the first line of the terms and into the large
        // label, so the two agree.
        var reward = DunmereTextFormat.FormatWholeNumber(GetTotalRebirthReward());
        var paidGear = Localization.Get("gear_offer_paid_power_boost_title");
        string[] lines =
        [
            DunmereTextFormat.ReplaceSpecialSymbols(Localization.Get("prestige_description_1"), PrestigeIcons.CurrencyTag, reward, ""),
            Localization.Get("prestige_description_2"),
            Localization.Get("prestige_description_3"),
            Localization.Get("prestige_description_4"),
            DunmereTextFormat.ReplaceSpecialSymbols(Localization.Get("prestige_description_5"), paidGear, "", ""),
        ];
        descriptionText.Text = string.Join('\n', lines.Select(line => Bullet + line));
        _reward.Text = "+" + reward;
    }

    public void BT_Confirm()
    {
        // The rules are asked again at the moment of the press. If they refuse, or there is no
        // DataManager, the popup hides and nothing else happens.
        if (DataManager.instance is { } rules && rules.CanRebirth())
        {
            rules.Click();
            rules.PlaySoundUI(rebirthSound, 1);
            BeginNewLife(rules);
            // Saved after BeginNewLife, so that the save holds the reward and the reset state, and
            // before the reload starts.
            SocialManager.instance?.SaveGame();
            if (MenuManager.instance.Alive() is { } menus)
            {
                menus.UpdateCharacterUI();
                menus.RefreshPrestigeButtonAvailability();
                menus.PlayRebirthAnimationAndReload();
            }
            UpdateText();
        }
        Hide();
    }

    public void BT_Cancel() => BT_Close();

    protected override void OnEnabled() => UpdateText();

    protected override Widget Content() => new Column
    {
        Gap = 20,
        Children =
        {
            new Row
            {
                Gap = 12,
                Children =
                {
                    _reward,
                    new Image(PrestigeIcons.Currency) { Height = 112 },
                },
            },
            new Paper { Width = 920, Padding = (36, 22, 36, 30), Children = { descriptionText } },
            new Label("prestige_alert") { Size = new TextSize(34, IsOutlined: true), Colour = Palette.DamageTaken },
            new Row
            {
                Gap = 28,
                Children =
                {
                    new Button("prestige_cancel", BT_Cancel) { Width = 380 },
                    new Button("prestige_button", BT_Confirm) { Name = "RebirthConfirm", Style = ButtonStyle.Fire, Width = 380 },
                },
            },
        },
    };

    /// <summary>
    /// Claims and piles must come before the reset, while the old life's state still stands. The
    /// loop runs over a copy of the chest, so CollectPile may take items out of it meanwhile.
    /// </summary>
    private static void BeginNewLife(DataManager rules)
    {
        // It belongs to the life that ends, and may have had no moment to show.
        rules.ClaimSkillPointKillReward();
        // Money comes along, wherever it lies.
        foreach (var item in rules.chest.ToArray()) DataManager.CollectPile(item);
        rules.LogSupportLootDebugCheckpoint("prestige_confirm_before_reset");
        // Kept for the analytics below, because the reset replaces these values. The stage counts
        // from 1 there: LevelItemAvailable 4 is reported as 5.
        var (heroLevel, stage, steps, lives) = (Logic.Level, Logic.LevelItemAvailable + 1, Logic.Step, Logic.PrestigeLevel);
        AddPrestigeCurrencyReward();
        // The reward is already in the balance at this point, so the reset has to leave
        // PrestigeCurrency standing. Reads of Logic.PrestigeLevel further down get the raised
        // level.
        Logic.ResetForPrestige(incrementPrestigeLevel: true);
        rules.LogSupportLootDebugCheckpoint("prestige_confirm_after_reset");
        DataManager.RuntimeDoubleDamageActive = DataManager.RuntimeDoubleHPActive = false;
        // Unlike the two boosts above, this one is not simply switched off but falls back to what
        // Logic.IapXp says.
        DataManager.RuntimeXpBoostActive = Logic.IapXp;

        RetentionTracker.MarkRebirthOnce();
        AchievementProgressTracker.OnRebirthApplied();
        QuestEventBus.Raise("prestige_rebirth", 1);
        DunmereAnalyticsEvents.SendEvent("rebirth_applied",
            new PayloadText { { "prestige_level", Logic.PrestigeLevel }, { "best_stage_before", stage }, { "stage_id_before", stage } });
        DunmereAnalyticsEvents.SendRebirthProfileSnapshot(heroLevel, stage, steps, lives, Logic.PrestigeLevel, stage);

        rules.ClearPrestigeInventory();
        (DataManager.RuntimeLootBuffer, DataManager.RuntimeGreedActive, DataManager.RuntimeGreedCoins) = (0, false, 0);
        rules.RecordSupportLootGateReached();
        rules.LogSupportLootDebugCheckpoint("prestige_confirm_after_gate_check");
        rules.BeginPaidGearOfferScheduleForPrestige();
        MenuManager.SchedulePrestigeMenuAfterReload();
    }
}
