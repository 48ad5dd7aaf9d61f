/*
 * Writes the session's state into the labels of the menu. RefreshTopBar shows coins, crystals and
 * stats, and compares each text with the last one written to decide what blinks. RefreshPanel
 * shows the current reward, how far the walk has come and what the primary button offers. ValueOf
 * and IsPercent also serve the floating numbers, so a change to them shows in both places.
 */
using static AdDirector.DunmereAdRewardStatKey;

namespace AdDirector;

/// <summary>The top bar and the panel that tells of the current reward.</summary>
public sealed partial class DunmereAdMenuStageSetup
{
    /// <summary>
    /// The text last written to each read-out. One that was never written has none, so its first
    /// write counts as a change.
    /// </summary>
    private readonly Dictionary<AdReadOut, string> _lastTexts = [];

    /// <summary>
    /// POW and ATK read the same stat. A key without a stat, None included, counts as 0.
    /// </summary>
    private static float ValueOf(DunmereAdStats stats, DunmereAdRewardStatKey key) => key switch
    {
        HP => stats.hp,
        ATK or POW => stats.attack,
        DEF => stats.defense,
        ARW => stats.arrows,
        CRIT => stats.critPercent,
        LEECH => stats.leechPercent,
        BURN => stats.burnPercent,
        REGEN => stats.regenPercent,
        _ => 0,
    };

    private static bool IsPercent(DunmereAdRewardStatKey key) => key is CRIT or LEECH or BURN or REGEN;

    private static string StatText(DunmereAdStats stats, DunmereAdRewardStatKey key, bool withIcon)
    {
        var value = ValueOf(stats, key);
        // Plain numbers are rounded and never fall below 0, while percentages may be negative. ATK
        // 12.4 gives "12"; CRIT 7.5 gives "7.5%" with the icon flag and "7.5" without.
        var number = !IsPercent(key) ? Invariant($"{Math.Max(value, 0):0}")
            : withIcon ? Invariant($"{value:0.0}%")
            : Invariant($"{value:0.##}");
        int? icon = key switch { ARW => 14, CRIT => 7, REGEN => 8, LEECH => 9, BURN => 10, _ => null };
        // The icon stands on a line above the number. A key without an icon gets the bare number
        // even when the flag is set.
        return withIcon && icon is not null ? $"<sprite={icon}>\n{number}" : number;
    }

    private static string Details(DunmereAdMenuRewardEntry reward)
    {
        var what = reward.kind switch
        {
            DunmereAdMenuRewardKind.Coins => $"Coins x{reward.Count}",
            DunmereAdMenuRewardKind.Crystals => $"Crystals x{reward.Count}",
            DunmereAdMenuRewardKind.LootBox => $"Lootbox x{reward.Count}",
            DunmereAdMenuRewardKind.Glamour => reward.glamourSlot.ToString(),
            _ => reward.equipmentSlot.ToString(),
        };
        // Stat lines with nothing in them are left out. A weapon with ATK 5 and a percent line of
        // CRIT 3 reads "Weapon  ATK +5  CRIT +3%"; a negative value brings its own minus.
        var lines = new[] { reward.mainStat, reward.extraStat }
            .Where(line => line.HasAny)
            .Select(line => $"{line.key} {(line.value > 0 ? "+" : "")}{line.value:0.##}{(line.isPercent ? "%" : "")}");
        return string.Join("  ", lines.Prepend(what));
    }

    /// <summary>
    /// Without blink the texts are still remembered, so the next call with blink compares against
    /// them.
    /// </summary>
    private void RefreshTopBar(bool blink)
    {
        var stats = Stats;
        Write(layout.coins, Owned(DunmereAdMenuRewardApplier.CoinsId));
        Write(layout.crystals, Owned(DunmereAdMenuRewardApplier.CrystalsId));
        foreach (var binding in layout.mainStatBindings.Concat(layout.extraStatBindings).Where(binding => binding.key != None))
            Write(binding, StatText(stats, binding.key, withIcon: layout.extraStatBindings.Contains(binding)));

        // Adds up all stacks with the id and counts negative amounts as 0. The sum is a long, so
        // several large stacks can't overflow an int.
        string Owned(string id) =>
            Invariant($"{Session.WorkingSnapshot.inventory.Where(stack => stack.itemId == id).Sum(stack => Math.Max(stack.amount, 0L))}");

        void Write(AdReadOut readOut, string text)
        {
            readOut.text?.Text = text;
            // A hidden animator isn't triggered, yet its text is remembered below, so it doesn't
            // blink for that change later.
            if (blink && _lastTexts.GetValueOrDefault(readOut) != text && readOut.animator is { Object.ActiveInHierarchy: true })
                readOut.animator.Fire("blink");
            _lastTexts[readOut] = text;
        }
    }

    private void RefreshPanel()
    {
        var (reward, isApplied, hasNext) = (Session.CurrentReward, Session.CurrentApplied, Session.HasNext);
        var position = $"{Session.CurrentIndex + 1}/{Session.RewardCount}";
        layout.titleText?.Text = sceneType switch
        {
            MenuSceneType.Anvil => "Anvil Roll",
            MenuSceneType.Glamour => "Glamour Unlock",
            _ => "Loot Drop",
        };
        // Until the reveal the texts give nothing of the reward away. After it, a missing reward
        // means an empty sequence, and otherwise the state depends on whether it is applied and
        // whether another follows. The first of three reads "1/3".
        var (item, comparison, state) = !_revealed ? ("???", "Tap-ready loot reveal", "Revealing...")
            : reward is null ? ("No Reward", "Ad-only menu reward sequence is empty", "No rewards configured")
            : (reward.itemId.Or("Reward"), Details(reward), !isApplied ? $"Ready to apply {position}"
                : hasNext ? $"Applied {position}. Ready for next." : $"Applied {position}. Ready to save build.");
        layout.itemText?.Text = item;
        layout.comparisonText?.Text = comparison;
        layout.stateText?.Text = state;

        // An anvil menu gets its texts, but its button is left alone. Elsewhere the button shows
        // once a reward is revealed, and after the last one is applied it reads "DONE" and can't
        // be pressed.
        if (sceneType == MenuSceneType.Anvil || layout.primaryButton is not { } button) return;
        (button.Active, button.Interactable) = (_revealed && reward is not null, !isApplied || hasNext);
        button.First<Label>().ShowText(isApplied ? hasNext ? "NEXT" : "DONE"
            : sceneType == MenuSceneType.Glamour ? "WEAR"
            : reward is { IsGear: true } ? "EQUIP" : "CLAIM");
    }
}
