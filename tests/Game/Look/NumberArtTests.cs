/*
 * Checks that a language change replaces the dealt number drawing, once the fonts of the new
 * language are prepared.
 */
namespace Dunmere.Tests;

public sealed class NumberArtTests : GameTest
{
    [Fact]
    public void A_number_over_a_fighter_is_written_anew_in_another_language()
    {
        var game = StartGameInHub(640, 360).Wait(1);
        var before = NumberArt.Dealt[1000];
        // Without this, the last check would also pass if each read made a new drawing.
        Assert.Same(before, NumberArt.Dealt[1000]);
        DunmereLanguagePresentation.Instance!.RequestLanguage("DE");
        game.Until(() => LocalizationFontRuntime.IsPreparedForLanguage("DE")).Step();
        Assert.NotSame(before, NumberArt.Dealt[1000]);
    }
}
