/*
 * Builds the stage tab once, on first use, with the label that ItemSlots fills placed above its
 * grid.
 */
namespace Dunmere;

public sealed partial class UpgraderMenu
{
    public ItemSlots? itemSlots;

    private Tab StageTab => field ??= new("hub_stages", Icons.Get("stages"), StagePage()) { Click = () => BT_Tab4(false) };

    private Panel StagePage()
    {
        itemSlots = new ItemSlots();
        return Page("hub_stages", itemSlots.stageText, itemSlots);
    }
}
