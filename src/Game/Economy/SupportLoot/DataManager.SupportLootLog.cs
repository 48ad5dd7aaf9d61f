/*
 * Writes the course of support loot to the log while debugSupportLootLogs is set, and changes
 * neither the chest nor the grant state. LogSupportLootDebug is the common outlet for plain
 * messages. The methods that work out further values test the switch themselves first, to spare
 * that work when it is off. Loot boxes have a line format of their own.
 */
namespace Dunmere;

/// <summary>For developers: where support loot comes from and what becomes of it.</summary>
public sealed partial class DataManager
{
    public void LogSupportLootContainerDebug(string point, int index, LootItemData? item, string detail)
    {
        if (!debugSupportLootLogs) return;
        var support = item?.supportLoot;
        var nested = support?.reward is { } reward ? $"kind={reward.kind},amount={reward.amount},value={reward.value}" : "none";
        // A missing item is still logged, as kind null with amount 0, value 0 and icon -1, so
        // callers need not check it.
        Log.Info($"[SupportLootContainer] point={point};index={index};chest_count={chest.Count};item_kind={item?.kind.ToString() ?? "null"}"
            + $";amount={item?.amount ?? 0};value={item?.value ?? 0};icon={item?.iconIndex ?? -1}"
            + $";support_id={(string.IsNullOrEmpty(support?.id) ? "<empty>" : support.id)};nested={nested}"
            + (detail.Length > 0 ? $";detail={detail}" : ""));
    }

    public void LogSupportLootDebugCheckpoint(string checkpoint)
    {
        if (!debugSupportLootLogs) return;
        // Tells a missing tuning object from one whose text is blank; the text is not parsed here,
        // so "present" doesn't mean usable.
        var config = DunmereRemoteTuning.instance is not { } tuning ? "remote_manager_missing"
            : string.IsNullOrWhiteSpace(tuning.support_loot_config_json) ? "remote_json_empty"
            : "remote_json_present";
        LogSupportLootDebug($"checkpoint={checkpoint};p={Logic.PrestigeLevel};l={GetCurrentStageNumber()};hero_level={Logic.Level}"
            + $";step={Logic.Step};chest_count={chest.Count};config={config}");
    }

    private void LogSupportLootDebug(string message)
    {
        if (debugSupportLootLogs) Log.Info("[SupportLootDebug] " + message);
    }

    private void LogSupportLootRuleSkipped(int index, SupportLootRuleConfig rule, int markerIndex,
        int reachCount, SupportLootGrantState state)
    {
        if (!debugSupportLootLogs) return;
        var (prestige, stage) = (Math.Max(0, Logic.PrestigeLevel), GetCurrentStageNumber());
        var grants = SupportLootGrantState.CountOf(state.grants, rule.Id, prestige);
        // The first reason that applies is logged: a rule for marker 2 shows marker_mismatch at
        // marker 1 even if already granted. The last reason is what remains, so these tests must
        // keep step with IsSupportLootRuleGateMatch and the condition in RecordSupportLootReached.
        var reason = rule.m != markerIndex ? "marker_mismatch"
            : rule.l > 0 && rule.l != stage ? "level_mismatch"
            : rule.p >= 0 && rule.p != prestige ? "prestige_mismatch"
            : grants > 0 ? "already_granted"
            : "milestone_not_reached";
        LogSupportLootDebug($"rule_skipped; rule_index={index};rule_id={rule.Id};reason={reason};rule_p={rule.p};rule_l={rule.l}"
            + $";rule_m={rule.m};rule_c={rule.c};actual_p={prestige};actual_l={stage};actual_m={markerIndex}"
            + $";reach_count={reachCount};grant_count={grants}");
    }
}
