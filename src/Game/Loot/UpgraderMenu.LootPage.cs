/*
 * Builds the loot tab, a panel of chest slots beside the cauldron, when LootTab is first read, and
 * keeps it. Building it also sets chestSlots and magicSlots, the latter borrowed from the
 * cauldron.
 */
namespace Dunmere;

public sealed partial class UpgraderMenu
{
    private Tab LootTab => field ??= new("hub_hero", Icons.Get("hero"), LootPage()) { Click = () => BT_Tab1(false) };

    private Row LootPage()
    {
        chestSlots = new ChestSlots();
        magicSlots = _cauldron.Slots;
        return new Row("LootPage")
        {
            Gap = Gap, Align = Align.Stretch,
            Children =
            {
                new Panel("hub_loot") { Name = "Loot", Width = 400, Grow = 1, Padding = (28, 64, 20, 28), Components = { chestSlots } },
                _cauldron,
            },
        };
    }
}
