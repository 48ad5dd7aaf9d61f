/*
 * Checks a support loot payload and turns it into a loot item only when no check names a reason
 * against it; OpenLootContainerAt asks here before it puts such a reward on the board.
 */
using System.Diagnostics.CodeAnalysis;

namespace Dunmere;

/// <summary>Loot that helps a player who is stuck.</summary>
public sealed partial class DataManager
{
    private void HandleLevelProgressChanged(float progress01, LevelPath path) { }

    /// <summary>The reward packed in a support loot box, or why there is none.</summary>
    public static bool TryGetValidSupportLootReward(SupportLootPayload? payload, [NotNullWhen(true)] out LootItemData? reward, out string reason)
    {
        // The first failed check names the reason: coins with amount 0 give "invalid_coin_amount".
        // The amount of gear is not checked.
        reason = payload is null ? "missing_payload"
            : string.IsNullOrWhiteSpace(payload.id) ? "missing_id"
            : payload.reward switch
            {
                null => "missing_reward",
                { kind: LootItemKind.Gear } => "",
                { kind: LootItemKind.Coins } coins => coins.amount > 0 ? "" : "invalid_coin_amount",
                { kind: LootItemKind.Crystals } crystals => crystals.amount > 0 ? "" : "invalid_crystal_amount",
                { kind: var kind } => $"unsupported_reward_kind_{kind}",
            };
        // Each null case above names a reason, so without one the payload and its reward are both
        // there.
        reward = reason.Length == 0 ? payload!.reward!.ToLootItem() : null;
        return reward is not null;
    }
}
