namespace Dunmere.Tests;

/// <summary>The loot board and the worn gear on a screen, over an economy of their own.</summary>
public abstract class LootTest : EconomyTest
{
    protected ChestSlots Board { get; private set; } = null!;
    protected ClothesSlots Worn { get; private set; } = null!;
    protected GearOfferMenu Offer { get; } = new();

    /// <summary>Lays these items on the board and shows it.</summary>
    protected HeadlessHost Show(IEnumerable<LootItemData> items, int width = 1920, int height = 1080)
    {
        var host = new HeadlessHost(width, height, Clock.UtcNow);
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
        Scenes.Active.Add(new Canvas("GearOfferMenu") { Active = false, Components = { Offer } });
        Worn.ManualUpdate();
        return host.Step(40);
    }

    /// <summary>A player's finger on a widget, and half a second for what follows.</summary>
    protected void Tap(string name)
    {
        Interface.Tap(name);
        Frames(1);
        Board.ManualUpdate();
        Worn.ManualUpdate();
        Frames(25);
    }

    protected static LootItemData Coins(int amount) => new() { kind = LootItemKind.Coins, amount = amount };

    protected static LootItemData GearOffer(LootItemType type, int power, string source, string id = "offer", int price = 0) => new()
    {
        kind = LootItemKind.LockedGearOffer, gearType = type, amount = power, rarity = 3, iconIndex = 0,
        gearOffer = new GearOfferPayload { id = id, source = source, crystalPrice = price },
    };
}
