using vendrel.localization;

namespace Dunmere.Tests;

public sealed class GameTextsTests : GameTest
{
    [Theory]
    [InlineData("DE")]
    [InlineData("RU")]
    [InlineData("FR")]
    [InlineData("ES")]
    [InlineData("HI")]
    public void Every_text_is_translated(string language)
    {
        var table = LocalizationFiles.Load("texts", "EN");
        Assert.Empty(KeysOf("EN").Except(KeysOf(language)));

        IEnumerable<string?> KeysOf(string code) => table.Entries.Where(e => e!.Language == code).Select(e => e!.Key);
    }
}
