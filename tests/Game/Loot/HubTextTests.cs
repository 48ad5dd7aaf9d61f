/*
 * Fills the hub with long numbers and a crowded board, switches the language and measures the
 * labels. Everything is set before Open; the language is requested after it, and the wait lets the
 * texts settle. The hub is checked first, then the popups are hidden and the question before
 * melting is shown once for each of its reasons.
 */
namespace Dunmere.Tests;

/// <summary>The hub of a rich collector in long and short languages, on narrow and wide windows.</summary>
public class HubTextTests : LootTest
{
    [Theory, InEveryLanguage(1440)]
    [InlineData("RU", 1920)]
    [InlineData("DE", 2400)]
    public void No_text_runs_out_of_its_place(string language, int width)
    {
        (Logic.Coins, Logic.Crystals) = (1_234_567, 86_000);
        Logic.Step = 50;
        Logic.SetTutorial(2, 1);
        // Brings up the tutorial hand too, so its presence counts in the picture.
        Logic.SetTutorialHand(TutorialHand.WearHand, 1);
        Logic.SaveMagic([11_128_870, 22_128_870, 33_128_870, 44_128_870]);
        var board = new List<LootItemData>
        {
            DataManager.CreatePotionLootItem("atk", 128_870),
            GearOffer(LootItemType.Bow, 123_456, "rewarded"), GearOffer(LootItemType.Armor, 99_999, "paid", "two"),
        };
        // With the three entries above this makes 201. Types and rarities go round, every third
        // piece has an extra stat, and power grows from 10 to 116,437, so short and long numbers
        // are both measured.
        for (var i = 0; i < 198; i++)
            board.Add(Gear((LootItemType)(i % 4), 10 + 3 * i * i, i % 5, i % 3 == 0 ? "leech_coef" : null, 12.25f));
        var game = Open(board,
            [Gear(LootItemType.Sword, 96_000, 4, "crit_coef", 12.5f), Gear(LootItemType.Armor, 100_000), Gear(LootItemType.Bow, 50_000, 3)],
            width);
        DunmereLanguagePresentation.Instance!.RequestLanguage(language);
        game.Wait(2).Picture($"hub-{language}-{width}");

        var hub = (Widget)UpgraderMenu.instance!.Object;
        Assert.None(hub.AllWidgets<Label>(includeInactive: false).Where(l => l.ActiveInHierarchy && !l.Fits).Select(l => l.Text));
        // Card labels may shrink to fit, but not below the small text size; fitting alone would
        // let them become too tiny to read.
        Assert.None(hub.AllWidgets<ItemCard>(includeInactive: false).SelectMany(card => card.AllWidgets<Label>(includeInactive: false))
            .Where(l => l.FittedSize < TextSize.Small.Pixels).Select(l => l.Text));

        // Copied to a list first, as hiding a popup may change the scene being searched.
        foreach (var popup in Scenes.FindAll<PopupMenu>().ToList()) popup.Hide();
        foreach (var reason in new[] { "body", "bought", "bare" })
        {
            var question = (SpoilConfirmMenu)Menus.spoilConfirmMenu!;
            // The reason picks the text key. For bare, the value beside the bow's 123,456 is 0, as
            // with nothing else to wear. Agreeing would do nothing, since only the look is tested.
            question.Show(LootItemType.Bow, 123_456, reason == "bare" ? 0 : 99_999, static () => { }, $"spoil_confirm_{reason}");
            game.Wait(0.5).Picture($"melting/{language}-{reason}");
            TextFit.Check(question);
        }
    }
}
