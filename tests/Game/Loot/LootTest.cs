namespace Dunmere.Tests;

/// <summary>The loot board and the worn gear on a screen, over an economy of their own.</summary>
public abstract class LootTest : EconomyTest
{
    protected ChestSlots Board { get; private set; } = null!;
    protected ClothesSlots Worn { get; private set; } = null!;

    /// <summary>Lays these items on the board and shows it.</summary>
    protected HeadlessHost Show(IEnumerable<LootItemData> items, int width = 1920, int height = 1080)
    {
        var host = new HeadlessHost(width, height);
        Logic.SetTutorial(1, 1);
        Economy.chest.AddRange(items);
        Scenes.Active!.Add(new SceneObject("Tuning") { Components = { DunmereRemoteTuning.Authored() } });
        Scenes.Active.Add(new Canvas("Hub")
        {
            Children =
            {
                new Image { Colour = new(0xFF7CC8F0), Anchor = Anchor.Stretch },
                new Row
                {
                    Margin = 40, Gap = 24, Align = Align.Stretch, Children =
                    {
                        new Column
                        {
                            Gap = 40, Width = 592, Children =
                            {
                                new Pill(Icons.Get("coin"), () => Logic.Coins) { Name = "Coins", Width = 260 },
                                new Pill(Icons.Get("crystal"), () => Logic.Crystals) { Name = "Crystals", Width = 260 },
                                new Panel { Width = 592, Height = 216, Components = { (Worn = new ClothesSlots()) } },
                            },
                        },
                        new Panel("hub_loot") { Grow = 1, Components = { (Board = new ChestSlots()) } },
                    },
                },
            },
        });
        Worn.ManualUpdate();
        return host.Step(40);
    }
}
