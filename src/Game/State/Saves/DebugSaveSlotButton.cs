namespace Dunmere;

/// <summary>The button of one of the saves that ship with the game, in the developers' panel.</summary>
public sealed class DebugSaveSlotButton(int slotIndex) : Button
{
    /// <summary>The place of the save among all.</summary>
    public int SlotIndex => slotIndex;

    public void SetVisible(bool visible) => Active = visible;
}
