using System.Collections;

namespace Dunmere;

/// <summary>What flies out of the window with a drop.</summary>
public enum DropVisualType { None, Coins, Crystals }

/// <summary>A drop comes in three beats: its rarity, the thing itself, and what the copy does to its level.</summary>
public sealed partial class GlamourItemDetailWindow
{
    /// <summary>The better the item, the longer it keeps the player waiting; a run of rolls has no time for that.</summary>
    private const float ShortestSuspense = 0.3f, SuspensePerRarity = 0.18f;

    private static readonly SoundClip[] Fanfares = [Sounds.ItemPop, Sounds.Experience, Sounds.Reward, Sounds.Perk, Sounds.LevelUp];

    public float dropProgressAnimDuration = 0.5f;
    public float popupScalePunch = 1.04f;
    public float popupScaleAnimDuration = 0.12f;

    private Routine? _progressRoutine;

    /// <summary>The card has yet to turn, or its copy to count.</summary>
    public bool IsShowingDrop => _progressRoutine is { IsDone: false };

    /// <summary>Shows what a roll or a chest gave: the index-th of so many, counted from 1.</summary>
    public void ShowDropResult(GlamourDropResult? result, bool isEquipped, float? progressDuration = null,
        int rollIndex = 0, int rollCount = 0, DropVisualType visual = DropVisualType.None)
    {
        if (result?.item is not { } item) return;
        if (onScene) Frame.Panel.Punch(popupScalePunch, popupScaleAnimDuration);
        Begin(item, isEquipped);
        _starDustLabel.Active = result is { overflowConverted: true, starDustAwarded: > 0 };
        _starDustLabel.Text = $"+{DunmereTextFormat.FormatWholeNumber(result.starDustAwarded)} STAR DUST";
        UpdateMultiRollCounter(rollIndex, rollCount);
        var suspense = ShortestSuspense + (rollCount > 1 ? 0 : SuspensePerRarity * ((int)item.rarity + 1));
        _progressRoutine = StartRoutine(Play());

        IEnumerator Play()
        {
            Conceal(item.rarity);
            yield return Wait.RealSeconds(suspense);

            var (level, copies) = result.isNew ? (result.levelAfter, 0) : (result.levelBefore, result.copiesBefore);
            ApplyCommon(item, level, copies);
            Reveal(item, result.isNew);
            PlayPopupUpdateFx(visual);
            SoundManager.Play(Fanfares[(int)item.rarity]);
            var need = GlamourSystem.GetCopiesToNext(item, level);
            var isLevelled = result.levelAfter > level;
            yield return AnimateProgress(copies, isLevelled ? need : result.copiesAfter, need,
                progressDuration ?? dropProgressAnimDuration);

            ApplyCommon(item, result.levelAfter, result.copiesAfter);
            if (isLevelled) BlinkLevel();
        }
    }

    private void Conceal(GlamourRarity rarity)
    {
        Frame.Panel.TitleText = _rarityLabel.Text;
        _spotlight.Conceal(rarity);
        (_levelLabel.Text, _statLabel.Text, _statNextLevelLabel.Text) = ("", "? ? ?", "");
        _copies.Clear();
        _buttons.Active = false;
    }

    private void UpdateMultiRollCounter(int index, int count)
    {
        _multiRollCounterLabel.Active = count > 1 && index > 0 && index <= count;
        _multiRollCounterLabel.Text = DunmereTextFormat.FormatShare(index, count);
    }

    private IEnumerator AnimateProgress(int from, int to, int need, float duration)
    {
        for (var time = 0f; time < duration; time += Clock.UnscaledDeltaTime)
        {
            SetProgressUI(float.Lerp(from, to, time / duration), need);
            yield return null;
        }
    }

    private void PlayPopupUpdateFx(DropVisualType visual)
    {
        if (visual != DropVisualType.None) _spotlight.Shower(Icons.Get(visual == DropVisualType.Coins ? "coin" : "crystal"));
    }

    private void BlinkLevel()
    {
        _levelLabel.Punch(1.5f, 0.3f);
        _statLabel.Punch(1.2f, 0.3f);
        SoundManager.Play(Sounds.SkillUp);
    }
}
