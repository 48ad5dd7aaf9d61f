namespace Dunmere;

public sealed partial class UpgraderMenu
{
    public ItemSlots? itemSlots;

    private Panel StagePage()
    {
        itemSlots = new ItemSlots();
        return Page("hub_stages", itemSlots.stageText, itemSlots);
    }
}
