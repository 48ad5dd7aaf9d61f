/*
 * Writes one log line per call, about a loot cell or about the hero's progress, and nothing unless
 * debugSupportLootLogs is set. The loot box methods call the first one around their changes to the
 * board, so chest_count shows the board as it stands at that moment.
 */
namespace Dunmere;

/// <summary>For developers: where support loot comes from and what becomes of it.</summary>
public sealed partial class DataManager
{
    public void LogSupportLootContainerDebug(string point, int index, LootItemData? item, string detail)
    {
        // Callers have built their texts by now, so the switch saves the log line but not that
        // work.
        if (!debugSupportLootLogs) return;
        var support = item?.supportLoot;
        var nested = support?.reward is { } reward ? $"kind={reward.kind},amount={reward.amount},value={reward.value}" : "none";
        Log.Info($"[SupportLootContainer] point={point};index={index};chest_count={chest.Count};item_kind={item?.kind.ToString() ?? "null"}"
            + $";amount={item?.amount ?? 0};value={item?.value ?? 0};icon={item?.iconIndex ?? -1}"
            + $";support_id={(string.IsNullOrEmpty(support?.id) ? "<empty>" : support.id)};nested={nested}"
            + (detail.Length > 0 ? $";detail={detail}" : ""));
    }

    public void LogSupportLootDebugCheckpoint(string checkpoint)
    {
        if (!debugSupportLootLogs) return;
        // Tells only whether the remote text is there, not whether it can be read.
        var config = DunmereRemoteTuning.instance is not { } tuning ? "remote_manager_missing"
            : string.IsNullOrWhiteSpace(tuning.support_loot_config_json) ? "remote_json_empty"
            : "remote_json_present";
        Log.Info($"[SupportLootDebug] checkpoint={checkpoint};p={Logic.PrestigeLevel};l={GetCurrentStageNumber()};hero_level={Logic.Level}"
            + $";step={Logic.Step};chest_count={chest.Count};config={config}");
    }
}
