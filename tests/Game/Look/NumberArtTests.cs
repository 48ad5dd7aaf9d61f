using vendrel.localization;

namespace Dunmere.Tests;

public sealed class NumberArtTests : GameTest
{
    [Fact]
    public void A_number_over_a_fighter_is_written_anew_in_another_language()
    {
        StartGameInHub(640, 360);
        var before = NumberArt.Dealt[1000];
        Assert.Same(before, NumberArt.Dealt[1000]);
        Localization.SetLanguage("DE");
        Assert.NotSame(before, NumberArt.Dealt[1000]);
    }
}
