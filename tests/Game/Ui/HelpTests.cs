/*
 * Pages through the help in the shipped languages and some other widths, then opens it again. The
 * ends are proved by the arrows: Tap throws where one is not to be had, so "page-left" must throw
 * on the first page and "page-right" on the fifth.
 */
namespace Dunmere.Tests;

/// <summary>The pages of the help.</summary>
public sealed class HelpTests : GameTest
{
    [Theory, InEveryLanguage(1440)]
    [InlineData("EN", 1920)]
    [InlineData("RU", 2400)]
    public void Every_page_can_be_reached_and_the_first_comes_again(string language, int width)
    {
        var game = StartGameInHub(width);
        DunmereLanguagePresentation.Instance!.RequestLanguage(language);
        Menus.BT_Help();
        game.Until(() => Interface.Find("page-right") is not null).Wait(0.4).Picture($"help-{language}-1");
        Assert.Throws<InvalidOperationException>(() => Interface.Tap("page-left"));
        for (var page = 2; page <= 5; page++) game.Tap("page-right").Wait(0.2).Picture($"help-{language}-{page}");
        Assert.Throws<InvalidOperationException>(() => Interface.Tap("page-right"));
        game.Tap("ButtonClose").Step(4);
        // The second opening proves a fresh start only if the content of the first is gone.
        Assert.Null(Scenes.Get(HelpMenu.ContentScene));
        Menus.BT_Help();
        game.Until(() => Interface.Find("page-right") is not null).Wait(0.4);
        Assert.Throws<InvalidOperationException>(() => Interface.Tap("page-left"));
        Assert.None(Errors);
    }
}
