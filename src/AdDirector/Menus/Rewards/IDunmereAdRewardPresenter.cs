namespace AdDirector;

/// <summary>What a reward card asks of its owner, and tells him.</summary>
public interface IDunmereAdRewardPresenter
{
    void HandleSlotClicked(int index);
    void HandleSlotSpoilClicked(int index);
    Sprite? ResolveFrame(DunmereAdMenuRewardEntry? reward);
    Sprite? ResolveIcon(DunmereAdMenuRewardEntry? reward);

    /// <summary>An empty text hides the label.</summary>
    string ResolveRarityLabel(DunmereAdMenuRewardEntry? reward);

    bool ShowSpoilButton(DunmereAdMenuRewardEntry? reward);
    DunmereAdEquipmentItem? ResolveEquippedItem(DunmereAdEquipmentSlot slot);
}
