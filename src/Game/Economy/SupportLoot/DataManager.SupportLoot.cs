/*
 * Decides when support loot is due and hands it over. Both public Record methods end in
 * RecordSupportLootReached, which reads the rules, loads the slot's grant state, counts the visit
 * and then goes through the rules one by one. A due rule has its package built, put into the chest
 * and noted as granted. The state and the chest are saved once, after the last rule.
 */
namespace Dunmere;

/// <summary>Loot that helps a player on at chosen places, once for each rebirth.</summary>
public sealed partial class DataManager
{
    /// <summary>
    /// Created at the first use and then kept, so that a text already read can be recognised by
    /// Knows. TryNormalize bounds the rules before anyone sees them.
    /// </summary>
    private RemoteDocument<SupportLootConfig> SupportLootDocument =>
        field ??= new("support_loot_config_json", SupportLootConfig.TryNormalize)
        {
            Damaged = error =>
            {
                Log.Warning($"support_loot_config_json is damaged and counts as absent: {error}");
                LogSupportLootDebug($"config_parse_failed; error={error};json={DunmereRemoteTuning.instance?.support_loot_config_json}");
            },
        };

    /// <summary>The end of a battle, or of a rebirth.</summary>
    public void RecordSupportLootGateReached()
    {
        LogSupportLootDebugCheckpoint("gate_only_check");
        RecordSupportLootReached(0);
    }

    /// <summary>Counts the player's visit and gives what is due there.</summary>
    /// <param name="markerIndex">The marker on the stage's way, counted from 1; 0 for the end of a battle.</param>
    public void RecordSupportLootReached(int markerIndex)
    {
        var rules = GetResolvedSupportLootConfig().rules;
        LogSupportLootDebug($"evaluation_started; marker={markerIndex};rules={rules.Count}");
        if (rules.Count == 0)
        {
            LogSupportLootDebug($"evaluation_finished; marker={markerIndex};granted_rules=0");
            return;
        }
        // The same lower bound as in IsSupportLootRuleGateMatch, so that matching, visits and
        // grants speak of the same rebirth.
        var prestige = Math.Max(0, Logic.PrestigeLevel);
        var state = SupportLootGrantState.Load();
        // Counted before the loop, so that rules for the same place see the same number of visits.
        var visits = CountVisits(rules, markerIndex, prestige, state);

        var granted = 0;
        for (var i = 0; i < rules.Count; i++)
        {
            var rule = rules[i];
            var reachCount = visits.GetValueOrDefault(rule.GateId);
            // Due from the visit number c onwards, not only at it: with c = 3 the first two visits
            // are skipped and the third gives. A recorded grant then blocks the rule until the
            // prestige changes.
            if (!IsSupportLootRuleGateMatch(rule, markerIndex) || reachCount < rule.c
                || SupportLootGrantState.CountOf(state.grants, rule.Id, prestige) > 0)
            {
                LogSupportLootRuleSkipped(i, rule, markerIndex, reachCount, state);
                continue;
            }
            LogSupportLootDebug($"rule_due; rule_index={i};rule_id={rule.Id};rewards={rule.r.Count}");
            // The package is complete before anything enters the chest. If it fails, no grant is
            // recorded, and the rule is tried again the next time its place is reached.
            if (CreateSupportLootRewards(rule) is not { } items)
            {
                LogSupportLootDebug($"rule_not_granted; rule_index={i};rule_id={rule.Id};reason=package_creation_failed");
                continue;
            }
            for (var j = 0; j < items.Count; j++)
            {
                AddSupportLootReward(rule, j, items[j]);
                TrackSupportLootGranted(rule, markerIndex, reachCount, j, items[j]);
            }
            var count = SupportLootGrantState.Count(state.grants, rule.Id, prestige);
            LogSupportLootDebug($"grant_recorded; rule_id={rule.Id};prestige={prestige};count={count}");
            granted++;
        }

        // A visit to a marker is saved even when nothing was given, or a rule with c above 1 would
        // never become due. The end of a battle leaves no visit to save.
        if (granted > 0 || (markerIndex > 0 && visits.Count > 0)) state.Save();
        if (granted > 0) SaveAndShowChest();
        LogSupportLootDebug(granted > 0
            ? $"evaluation_saved; marker={markerIndex};chest_count={chest.Count}"
            : $"evaluation_finished; marker={markerIndex};granted_rules=0");
    }

    /// <summary>Without a usable document there are no rules.</summary>
    public SupportLootConfig GetResolvedSupportLootConfig()
    {
        var text = DunmereRemoteTuning.instance?.support_loot_config_json;
        if (IsMissingProgressionOfferRemoteJson(text))
        {
            LogSupportLootDebug($"config_resolved; source={(text is null ? "remote_manager_missing" : "remote_empty")};rules=0");
            return new SupportLootConfig();
        }
        // Asked before Read, so that the log can tell a text already known from one parsed just
        // now.
        var isKnown = SupportLootDocument.Knows(text);
        var config = SupportLootDocument.Read(text);
        if (isKnown) LogSupportLootDebug($"config_resolved; source=cache;rules={config?.rules.Count ?? 0}");
        else if (config is not null) LogSupportLootDebug($"config_resolved; source=remote_parsed;rules={config.rules.Count};json={text}");
        // Damaged text leads to an empty list of rules, so callers need no null check.
        return config ?? new SupportLootConfig();
    }

    /// <summary>How often the player came to each place that matches. The end of a battle is no place to count.</summary>
    private Dictionary<string, int> CountVisits(List<SupportLootRuleConfig> rules, int markerIndex,
        int prestige, SupportLootGrantState state)
    {
        var visits = new Dictionary<string, int>();
        foreach (var rule in rules)
        {
            var gate = rule.GateId;
            // Rules that differ only in c share a GateId. Without this check two such rules would
            // count one visit twice.
            if (!IsSupportLootRuleGateMatch(rule, markerIndex) || visits.ContainsKey(gate)) continue;
            // The end of a battle gives 1 without touching the state, which suits Normalize: it
            // lets marker 0 through only with c = 1.
            visits[gate] = markerIndex == 0 ? 1 : SupportLootGrantState.Count(state.reaches, gate, prestige);
            LogSupportLootDebug($"gate_reached; gate_id={gate};prestige={prestige};marker={markerIndex};reach_count={visits[gate]}");
        }
        return visits;
    }

    /// <summary>
    /// A rule with p = -1, l = 3 and m = 2 matches marker 2 of stage 3 after any number of
    /// rebirths; l = 0 would match every stage.
    /// </summary>
    private bool IsSupportLootRuleGateMatch(SupportLootRuleConfig rule, int markerIndex) =>
        rule.m == markerIndex && (rule.l <= 0 || rule.l == GetCurrentStageNumber())
            && (rule.p < 0 || rule.p == Math.Max(0, Logic.PrestigeLevel));
}
