/*
 * Checks how text files on disk become one localization table, working with real files below a
 * temporary asset root. Load picks a fresh root, writes one English and one German file and loads
 * the folder with EN as the source language. The tests then look at the table that comes back and
 * at the messages gathered in Lines. A test that needs a further folder has to write it after
 * Load, because Load moves the root, and then load a second time.
 */
using vendrel.localization;

namespace Services.Tests;

public sealed class LocalizationFilesTests : EngineTest
{
    private static LocalizationTable Load(string english, string german)
    {
        AssetFiles.Root = Directory.CreateTempSubdirectory("texts").FullName;
        Directory.CreateDirectory(AssetFiles.PathOf("texts"));
        File.WriteAllText(AssetFiles.PathOf("texts/EN.txt"), english);
        File.WriteAllText(AssetFiles.PathOf("texts/DE.txt"), german);
        return LocalizationFiles.Load("texts", "EN");
    }

    [Fact]
    public void Texts_come_with_their_notes_and_line_breaks()
    {
        // The value is cut at the first '=' only, so "Play = fun" keeps its second one. In the
        // German file the backslash and the n are two characters, which loading turns into one
        // line break.
        var table = Load("# All\n\n[menu]\n# Big\nplay = Play = fun\nstay = Stay", "play = Los!\\nJetzt!");
        Assert.True(table.TryGet("play", "DE", out var text));
        Assert.Equal("Los!\nJetzt!", text);
        // Index 1 is the English 'play', since the only German text stands before it. Its note is
        // the comment right above it, not "All", which a blank line and the section head separate
        // from it.
        Assert.Equal(("Play = fun", "menu", "Big"), (table.Entries[1]!.Value, table.Entries[1]!.Domain, table.Entries[1]!.Description));
        Assert.Equal(["DE", "EN"], table.Languages);
    }

    [Fact]
    public void Features_share_one_table_and_a_key_that_two_of_them_have_is_told()
    {
        Load("play = Play", "play = Los");
        Directory.CreateDirectory(AssetFiles.PathOf("texts/shop"));
        File.WriteAllText(AssetFiles.PathOf("texts/shop/EN.txt"), "buy = Buy\nPLAY = Go");
        var table = LocalizationFiles.Load("texts", "EN");
        // Keys are compared without case, so 'PLAY' clashes with 'play': the text loaded first
        // stays and the later one is dropped and told.
        Assert.Equal(["Play", "Buy"], table.Entries.Where(entry => entry!.Language == "EN").Select(entry => entry!.Value));
        Assert.Equal("assets/texts/shop/EN.txt(2): 'PLAY' already stands at assets/texts/EN.txt(1).", Assert.Single(Lines).Message);
    }

    [Fact]
    public void Every_mistake_is_told_with_its_line_and_the_other_lines_count()
    {
        var table = Load("cost = @ <sprite=4>\nplay = Play", "cost = @ Taler\nplay\nPlay = Los\nplay = Los\nold = Alt");
        Assert.Equal(
        [
            "assets/texts/DE.txt(2): A line needs a key, a '=' and a text.",
            "assets/texts/DE.txt(4): 'play' already stands at assets/texts/DE.txt(3).",
            "assets/texts/DE.txt(1): 'cost' needs the same marks as in EN: @ <sprite=4>",
            "assets/texts/DE.txt(5): 'old' does not exist in EN.",
        ], Lines.Select(line => line.Message));
        // Of five German lines one is left: those with wrong marks or without an English partner
        // are dropped as well as told.
        Assert.Equal(["Los"], table.Entries.Where(entry => entry!.Language == "DE").Select(entry => entry!.Value));
    }
}
