/*
 * Compares the stats before and after a reward and floats a number for each one that changed.
 * EmitStatChangeFx settles text, anchor and delay, then starts one C_SpawnStatFx routine per
 * change. That routine places the number unseen, waits, moves and fades it, and destroys it.
 * Timing, offsets and prefab come from the layout, and LogFx traces the steps while debugRewardFx
 * is on.
 */
using static AdDirector.DunmereAdRewardStatKey;

namespace AdDirector;

/// <summary>What a reward has changed rises as coloured numbers, one after the other.</summary>
public sealed partial class DunmereAdMenuStageSetup
{
    /// <summary>
    /// The order in which numbers rise. POW is left out because it reads the same stat as ATK and
    /// would show one change twice.
    /// </summary>
    private static readonly DunmereAdRewardStatKey[] FxOrder = [HP, ATK, DEF, ARW, CRIT, REGEN, LEECH, BURN];

    /// <summary>
    /// The caller must take before as a separate copy ahead of applying the reward: the same object
    /// on both sides shows no change.
    /// </summary>
    public void EmitStatChangeFx(DunmereAdStats? before, DunmereAdStats? after, DunmereAdMenuRewardEntry? reward, Widget? parentOverride)
    {
        if (before is null || after is null || reward?.kind is not (DunmereAdMenuRewardKind.Equipment or DunmereAdMenuRewardKind.Glamour))
            return;
        LogFx("EmitStatChangeFx", reward, parentOverride);
        // The threshold keeps tiny float differences from showing up as "+0".
        var changes = FxOrder
            .Select(key => (Key: key, Delta: ValueOf(after, key) - ValueOf(before, key)))
            .Where(change => Math.Abs(change.Delta) > 0.001f);
        // The queue counts changes, not keys: if HP and CRIT alone changed, they start at 0 and
        // 0.25 seconds with the default step.
        foreach (var (queue, (key, delta)) in changes.Index())
        {
            var delay = layout.statFxDelayStep * queue;
            // The sign is written apart from the absolute value, so CRIT falling by 2.5 reads
            // "CRIT -2.5%" in red.
            var (colour, sign) = delta < 0 ? ("red", '-') : ("green", '+');
            var text = Invariant($"<color={colour}>{key} {sign}{Math.Abs(delta):0.##}{(IsPercent(key) ? "%" : "")}</color>");
            LogFx(Invariant($"Queue StatFx {key} delta={delta:0.###} queue={queue} delay={delay:0.###}"), null, parentOverride);
            var readOut = layout.FindBinding(key);
            // Falls back step by step and ends at the menu's own object, so there is an anchor
            // even when the stat has no read-out.
            var anchor = layout.statFxRoot ?? readOut?.animator?.Object ?? readOut?.text ?? layout.canvas ?? Object;
            StartRoutine(C_SpawnStatFx(text, anchor, delay, parentOverride));
        }
    }

    internal static string Describe(DunmereAdMenuRewardEntry? reward) =>
        reward is null ? "" : $" reward={reward.kind}/{reward.itemId}/{reward.equipmentSlot}";

    internal static string Describe(string role, SceneObject? part) =>
        part is null ? $" {role}=null" : $" {role}={part.Name} active={part.ActiveInHierarchy}";

    private IEnumerator C_SpawnStatFx(string text, SceneObject anchor, float delay, Widget? parentOverride)
    {
        Note(Invariant($"queued value='{text}' delay={delay:0.###} anchor='{anchor.Name}'"));
        var parent = parentOverride ?? layout.statFxRoot ?? layout.canvas;
        // A prefab that doesn't create a Widget ends the routine here too, just like a missing
        // parent.
        if (parent is null || (layout.statFxPrefab?.Create() ?? PlainNumber()) is not Widget number)
        {
            Note($"skipped value='{text}' {(parent is null ? "parent" : "instance")}=null");
            yield break;
        }
        // The layout's offsets have y up, but positions here have y down, so y is flipped: (0, 40)
        // becomes (0, -40), which is above.
        var start = layout.statFxOffset * new Vector2(1, -1);
        // The number is anchored at its parent's middle, so without a statFxRoot the distance from
        // there to the anchor's middle is added.
        if (layout.statFxRoot is null && anchor is Widget from) start += from.MiddleIn(parent);
        (number.Anchor, number.Pivot, number.InLayout) = (Anchor.Center, new Vector2(0.5f), false);
        (number.Offset, number.Opacity, number.Active) = (start, 0, true);
        parent.Children.Add(number);
        if (parentOverride is not null) number.SetAsFirstSibling();
        Note($"created value='{text}' parent='{parent.Name}' activeParent={parent.ActiveInHierarchy}");
        number.First<Label>()?.Text = text;
        if (delay > 0) Note(Invariant($"wait before animate value='{text}' delay={delay:0.###}"));
        // The number is already in place, but its opacity of 0 hides it while it waits its turn.
        yield return AdMenuParts.Pause(delay);
        // At least 0.1 seconds, so a lifetime of 0 still shows something. Halfway through, a move
        // of (0, 120) has lifted the number by 60.
        yield return AdMenuParts.Animate(Math.Max(layout.statFxLifetimeSeconds, 0.1f),
            t => (number.Offset, number.Opacity) = (start + layout.statFxMove * new Vector2(t, -t), 1 - Ease.InOut(t)));
        number.Destroy();

        void Note(string message) => LogFx($"SpawnStatFxRoutine {message}", null, parentOverride);
    }

    /// <summary>
    /// Stands in when the layout has no prefab.
    /// </summary>
    private Label PlainNumber() => new()
    {
        Name = "AdStatFxText", Width = 320, Height = 72, Align = Align.Center, Size = layout.statFxFontSize,
    };

    private void LogFx(string message, DunmereAdMenuRewardEntry? reward, Widget? parentOverride)
    {
        // Tested first, so the descriptions of view and parts aren't built while tracing is off.
        if (!debugRewardFx) return;
        var view = _view is null ? "" : $" view={_view.Object.Name}/{_view.format}";
        Log.Info($"[DM_AD_REWARD_FX] {message}{Describe(reward)}{view}"
            + Describe("parentOverride", parentOverride) + Describe("statFxRoot", layout.statFxRoot));
    }
}
