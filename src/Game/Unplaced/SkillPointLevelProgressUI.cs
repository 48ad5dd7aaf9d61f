/*
 * Gathers the skill point keys of the stage's enemy markers, counts those flagged as collected in
 * SlotPrefs, and writes both numbers as "3/8". Enabling it or loading a scene gathers the keys
 * anew through Recount. A newly added skill point only counts the flags again and lets the label
 * punch if the number has changed.
 */
using System.Collections;

namespace Dunmere;

/// <summary>Counts how many of the skill points that the chosen stage's enemies give once have been collected.</summary>
public sealed class SkillPointLevelProgressUI(Label counterText) : Component
{
    /// <summary>
    /// Being a set, it counts markers that share a key once.
    /// </summary>
    private readonly HashSet<string> _keys = [];
    /// <summary>
    /// No count is ever -1, so the first one always differs from it.
    /// </summary>
    private int _lastCollected = -1;

    /// <summary>
    /// Has to run before counting whenever markers or the chosen stage change, since CountCollected
    /// looks only at the stored keys. Markers without a key are left out, and those without a stage
    /// filter count for every stage.
    /// </summary>
    public void RefreshKeys()
    {
        _keys.Clear();
        foreach (var marker in Scenes.FindAll<EnemySpawnMarker>(includeInactive: true))
            if ((!marker.useStageFilter || marker.stage == Logic.LevelItemActive) && marker.GetSkillPointKey() is { Length: > 0 } key)
                _keys.Add(key);
    }

    public int CountCollected() => _keys.Count(static key => SlotPrefs.GetFlag($"SkillPointReward_{key}"));

    public void UpdateCounter(bool blink)
    {
        var collected = CountCollected();
        counterText.Text = $"{DunmereTextFormat.FormatInteger(collected)}/{DunmereTextFormat.FormatInteger(_keys.Count)}";
        if (blink && collected != _lastCollected) counterText.Punch(1.3f, 0.3f);
        _lastCollected = collected;
    }

    protected override void OnEnabled()
    {
        Scenes.SceneLoaded += HandleSceneLoaded;
        DataManager.SkillPointAdded += HandleSkillPointAdded;
        StartRoutine(RefreshNowAndNextFrame());
    }

    /// <summary>
    /// Must undo both subscriptions, or the next enabling would add the handlers a second time.
    /// </summary>
    protected override void OnDisabled()
    {
        Scenes.SceneLoaded -= HandleSceneLoaded;
        DataManager.SkillPointAdded -= HandleSkillPointAdded;
    }

    /// <summary>The markers of a scene that is arriving may come after this counter.</summary>
    private IEnumerator RefreshNowAndNextFrame()
    {
        Recount();
        yield return null;
        Recount();
    }

    private void HandleSceneLoaded(Scene scene, bool isAdditive) => Recount();
    private void HandleSkillPointAdded() => UpdateCounter(blink: true);

    private void Recount()
    {
        RefreshKeys();
        UpdateCounter(blink: false);
    }
}
