/*
 * Puts a purchase to the player as a popup and hands back the one choice that ends it. `Open`
 * builds the sheet, its page of buttons and a canvas that is kept across scenes. A button calls
 * `Answer`, and so may the holder of the returned sheet, as the store does with `Fail` when its
 * line is cut. Whichever call comes first closes the sheet and reaches the `chosen` callback.
 */
using vendrel.purchases.storepackage;

namespace Dunmere.StandIns;

public enum TestStoreChoice { Buy, Cancel, PayLater, Fail }

/// <summary>
/// Where a phone would ask for money, this asks how the purchase is to end. It lies over the game and outlives its scenes.
/// </summary>
public sealed class TestStoreSheet(Action<TestStoreChoice> chosen) : Component
{
    private const int Order = 1600;
    private const float PageWidth = 860;

    public static TestStoreSheet Open(StoreProduct product, Action<TestStoreChoice> chosen)
    {
        // The sheet has to exist before its page, as the buttons call `Answer` on this very
        // instance.
        var sheet = new TestStoreSheet(chosen);
        var popup = new Popup("test_store_title") { Content = sheet.Page(product), Panel = { BannerColours = Palette.Calm } };
        Scenes.Keep(new Canvas("TestStoreSheet") { Order = Order, Components = { sheet }, Children = { popup } });
        popup.Open();
        return sheet;
    }

    public void Answer(TestStoreChoice choice)
    {
        // Being active stands for "not yet answered". A second tap, or a cut line after a tap,
        // ends here, so `chosen` runs once at most.
        if (!Object.Active) return;
        Object.Active = false;
        Object.Destroy();
        SoundManager.Play(choice switch
        {
            TestStoreChoice.Buy => Sounds.Purchase,
            TestStoreChoice.Fail => Sounds.Refusal,
            _ => Sounds.PanelClose,
        });
        // Comes last, so that the callback finds this sheet already closed and may open another.
        chosen(choice);
    }

    private Column Page(StoreProduct product) => new()
    {
        Gap = 24, Width = PageWidth, Align = Align.Stretch,
        Children =
        {
            new Paper { Padding = (32, 24, 32, 32), Children = { Bill(product) } },
            new Ribbon { Height = 56, Colours = Palette.Fire, Label = { Key = "test_store_note", Size = new(30, IsOutlined: true) } },
            Choice("test_store_buy", TestStoreChoice.Buy, ButtonStyle.Pay),
            new Grid
            {
                Columns = 3, Gap = 20, Stretches = true, CellSize = new(1, 76),
                Children =
                {
                    Choice("test_store_cancel", TestStoreChoice.Cancel, ButtonStyle.Calm),
                    Choice("test_store_later", TestStoreChoice.PayLater, ButtonStyle.Calm),
                    Choice("test_store_fail", TestStoreChoice.Fail, ButtonStyle.Danger),
                },
            },
        },
    };

    private static Row Bill(StoreProduct product) => new()
    {
        Gap = 28,
        Children =
        {
            new Image(Products.Picture(product.Definition.Id)) { Width = 170, Height = 150 },
            new Label { Text = Products.Title(product.Definition.Id), Size = 40, Colour = Palette.TextOnCream, Wraps = true, Grow = 1 },
            new Label
            {
                Name = "TestStorePrice", Text = product.Metadata.PriceText ?? "", Size = 52, Colour = Palette.Pay.Lip, MinSize = 52,
            },
        },
    };

    /// <summary>
    /// The buying button is set larger, at 40 pixels against 30 for the others.
    /// </summary>
    private Button Choice(string key, TestStoreChoice choice, ButtonStyle style) =>
        new(key, () => Answer(choice)) { Style = style, Size = TextSize.Button with { Pixels = choice == TestStoreChoice.Buy ? 40 : 30 } };
}
