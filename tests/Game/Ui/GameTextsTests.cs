/*
 * Checks the shipped texts against the code and settings that name them, the spelling rules of
 * their languages, the fonts and the room on the screens. The checks of keys and signs need only
 * the table and the source files. Those of fonts and room start the game through Speak, because
 * the fonts of a language are ready only some frames after it is requested. Offending entries are
 * collected before the assertion, so a failure lists them together.
 */
using System.Text.RegularExpressions;
using vendrel.localization;

namespace Dunmere.Tests;

/// <summary>The texts as they are shipped: all there, all to be drawn, and with room for them.</summary>
public sealed partial class GameTextsTests : GameTest
{
    private readonly LocalizationTable _table = LocalizationFiles.Load("texts", "EN");

    /// <summary>A key that stands whole in the code, or in a field of the settings that is named for one.</summary>
    [GeneratedRegex("""(?:Localization\.(?:Get|Format)|new (?:Label|Button|Popup)|: PopupMenu"""
        + """|(?:Label|Button) \w+ = new|Translated?)\("(\w+)"[,)]"""
        + """|"(?i:title|description|\w+Localization)Key": "(\w+)"[ ,]""")]
    private static partial Regex UsedKey { get; }

    /// <summary>
    /// OfType drops null elements as well, so the filter can read Language without a check.
    /// </summary>
    private IEnumerable<LocalizationTable.Entry> In(string language) =>
        _table.Entries.OfType<LocalizationTable.Entry>().Where(e => e.Language == language);

    [Fact]
    public void Every_key_that_the_game_names_has_a_text()
    {
        var files = Directory.GetFiles(AssetFiles.PathOf("../src/Game"), "*.cs", SearchOption.AllDirectories)
            .Concat(Directory.GetFiles(AssetFiles.PathOf("settings"), "*.json"));
        // One of the two groups takes part in a match and the other is empty, so joining them
        // gives the key whichever alternative was found.
        var used = files.SelectMany(file => UsedKey.Matches(File.ReadAllText(file)))
            .Select(m => m.Groups[1].Value + m.Groups[2].Value).ToHashSet();
        // Two keys known to be in use must be found; a pattern that matched nothing would
        // otherwise pass the next check with an empty set.
        Assert.Superset(new HashSet<string> { "quit_body", "perk_gold_text" }, used);
        Assert.None(used.Where(key => !_table.TryGet(key, "EN", out _)));
    }

    [Theory, InEveryLanguage]
    public void Every_text_is_translated(string language) =>
        Assert.None(In("EN").Select(e => e.Key).Except(In(language).Select(e => e.Key)));

    /// <summary>
    /// The patterns describe what must not occur. In French a "!" straight after a letter is a
    /// mistake, while one after U+00A0 or after another "!" or "?" is not. Spanish stands in two
    /// rows and has to meet both.
    /// </summary>
    [Theory]
    [InlineData("FR", "(?<![\u00A0!?])[!?:;»]|«(?!\u00A0)|['\"]", "no-break spaces within its punctuation, and no typewriter's quotes")]
    [InlineData("JA ZH_CN ZH_TW", """[!?,;:'"]|\.\.""", "signs as wide as its letters")]
    [InlineData("DE ES HI ID IT KO PL PT RU TH TR UK VI", """['"]""", "no typewriter's quotes")]
    [InlineData("ES", @"^[^¿]*\?|^[^¡]*!", "a sign before a question and before a call, too")]
    public void Each_language_is_written_with_its_own_signs(string languages, string never, string rule)
    {
        var mistakes = languages.Split(' ').SelectMany(In).Where(e => Regex.IsMatch(e.Value!, never));
        Assert.Equal("", string.Join('\n', mistakes.Select(e => $"{e.Language} {e.Key} = {e.Value}: {rule}")));
    }

    [Theory, InEveryLanguage]
    public void The_fonts_of_a_language_have_all_its_signs_and_those_of_its_numbers(string language)
    {
        Speak(language);
        var signs = string.Concat(In(language).Select(e => e.Value)) + DunmereTextFormat.FormatNumber(-1234567.5, "N1");
        // Upper-case forms are looked up too, and one font of the chain is enough for a sign.
        // Control characters such as line breaks need no glyph.
        var missing = (signs + signs.ToUpperInvariant()).Distinct()
            .Where(sign => !char.IsControl(sign) && !Fonts.Fallbacks.Append(Fonts.Default).Any(font => font.Has(sign)));
        Assert.None(missing.Select(sign => $"U+{(int)sign:X4}"));
    }

    [Theory, InEveryLanguage]
    public void Every_popup_has_room_for_its_words_on_a_narrow_screen(string language)
    {
        LateCareer.Begin();
        Logic.SaveChestItems(
            [new() { kind = LootItemKind.GlamourChest, glamourChest = new() { id = "boss", upgradeAvailable = true, crystalPrice = 25 } }]);
        var game = Speak(language);
        var menus = MenuManager.instance!;
        menus.updateMenu!.Configure("updateHeadline_soft", "updateBody_hard", showLater: true, null, null);
        // ToList settles the choice of screens before the first one opens, so that showing and
        // hiding them cannot disturb the loop.
        foreach (var screen in Scenes.FindAll<PopupMenu>(includeInactive: true).Append(menus.rightSideMenu!).ToList())
        {
            if (screen == menus.bossGlamourChestOfferMenu) menus.bossGlamourChestOfferMenu!.ShowForChest(0);
            else screen.Show();
            game.Wait(0.4);
            TextFit.Check(screen);
            if (screen == menus.busters2TutorialMenu) game.Picture($"lesson-{language}");
            screen.Hide();
        }
    }

    /// <summary>
    /// Returns only when the fonts are prepared; a check made earlier could still meet those of the
    /// language before.
    /// </summary>
    private static HeadlessHost Speak(string language)
    {
        var game = StartGameInHub(width: 1440);
        DunmereLanguagePresentation.Instance!.RequestLanguage(language);
        return game.Until(() => LocalizationFontRuntime.IsPreparedForLanguage(language));
    }
}
