/*
 * Checks how a link becomes an address and how the controller opens it. The first tests call the
 * address and query helpers directly; the others replace Browser.Show, which notes or judges each
 * address, and open a scene with a LinksController. Its static methods need that controller, and
 * failures are read from the error lines in Lines.
 */
using vendrel.links;

namespace Services.Tests;

public sealed class LinksTests : EngineTest
{
    [Theory]
    [InlineData(LinkPlatform.Android, "https://play.google.com/store/apps/details?id=com.my%20game")]
    [InlineData(LinkPlatform.Ios, "https://apps.apple.com/app/id123")]
    [InlineData(LinkPlatform.Web, "https://web")]
    [InlineData(LinkPlatform.Unknown, "https://fallback")]
    public void Each_platform_has_its_address(LinkPlatform platform, string url)
    {
        // The blank Android address is passed over for the store id, which is trimmed and escaped.
        // "ID123" becomes "id123", and an unknown platform gets the fallback.
        var entry = new LinkEntry
        {
            AndroidUrl = " ", AndroidStoreId = " com.my game", IosStoreId = "ID123", WebUrl = "https://web",
            FallbackUrl = "https://fallback",
        };
        Assert.Equal(url, entry.ResolveUrl(platform));
    }

    /// <summary>
    /// New parameters go before the fragment, and a key that already has a value keeps it. In the
    /// last case the bare "a" does not count as present and "?a=5" belongs to the fragment, so a=1
    /// is added. The later a=2 and the blank key are dropped each time.
    /// </summary>
    [Theory]
    [InlineData("https://x/p#top", "https://x/p?a=1&b%20c=d%20e#top")]
    [InlineData("https://x/p?b=2", "https://x/p?b=2&a=1&b%20c=d%20e")]
    [InlineData("https://x/p?a=5", "https://x/p?a=5&b%20c=d%20e")]
    [InlineData("https://x/p?a#?a=5", "https://x/p?a&a=1&b%20c=d%20e#?a=5")]
    public void Parameters_join_the_query_once(string url, string result) =>
        Assert.Equal(result, UrlQueryUtility.AppendQueryParameters(url, [new("a", "1"), new("b c", "d e"), new("a", "2"), new(" ", "x")]));

    /// <summary>
    /// Store schemes are rewritten to their web addresses, and a space is escaped. Paths, bare
    /// hosts and other schemes are refused before Browser.Show is called, with one error each.
    /// </summary>
    [Theory]
    [InlineData("https://example.com/a b", "https://example.com/a%20b")]
    [InlineData("mailto:help@example.com", "mailto:help@example.com")]
    [InlineData("market://details?id=com.game", "https://play.google.com/store/apps/details?id=com.game")]
    [InlineData("itms-apps://apps.apple.com/app/id1", "https://apps.apple.com/app/id1")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("/usr/bin/true", null)]
    [InlineData("example.com", null)]
    [InlineData("javascript:alert(1)", null)]
    [InlineData(@"\\server\share\run.exe", null)]
    public void Only_web_and_mail_addresses_reach_the_desktop(string url, string? shown)
    {
        Browser.Show = address => { Seen.Add(address); return true; };
        Open(new SceneObject("Links") { Components = { new LinksController(new()) } });
        Assert.Equal(shown is not null, LinksController.OpenRawLink(url));
        Assert.Equal(shown is null ? [] : [shown], Seen);
        Assert.Equal(shown is null ? 1 : 0, Lines.Count(l => l.Level == LogLevel.Error));
    }

    [Fact]
    public void Two_clicks_on_a_link_open_its_page_once_and_a_later_one_opens_it_again()
    {
        // Show answers false to its first call only, so the second click on a must try again. The
        // third is taken as a repeat and returns true without a call.
        Browser.Show = address => { Seen.Add(address); return Seen.Count > 1; };
        Open(new SceneObject("Links") { Components = { new LinksController(new()) } });
        // The first page could not be shown at once.
        Assert.Equal([false, true, true, true],
            new[] { "https://a/", "https://a/", "https://a/", "https://b/" }.Select(LinksController.OpenRawLink));
        // After these frames the same address counts as a new click, so b is shown twice.
        Frames(60);
        Assert.True(LinksController.OpenRawLink("https://b/"));
        Assert.Equal(["https://a/", "https://a/", "https://b/", "https://b/"], Seen);
    }

    [Fact]
    public void Links_open_by_key_and_say_why_not()
    {
        // Only addresses with "privacy" in them open; the one for "terms" is therefore refused by
        // the opener.
        Browser.Show = address => address.Contains("privacy");
        // No controller is open yet, which gives the first of the expected errors.
        Assert.False(LinksController.OpenConfiguredLink("privacy"));
        var settings = new LinksSettingsAsset();
        // The disabled entry comes first under the same key, so the lookup has to pass over it to
        // reach the enabled one.
        settings.ConfigureRuntime(
        [
            new() { Key = "privacy", Enabled = false }, new() { Key = "privacy", WebUrl = "https://example.com/privacy" },
            new() { Key = "terms", WebUrl = "https://example.com/terms" }, new() { Key = "empty" },
        ]);
        // " Privacy " is found despite its spaces and capital. A key without an address and a key
        // without an entry both fail as url_not_found.
        Open(new SceneObject("Links") { Components = { new LinksController(settings) } });
        Assert.Equal([true, false, false, false],
            new[] { " Privacy ", "terms", "empty", "other" }.Select(LinksController.OpenConfiguredLink));
        Assert.Equal(
            [
                "[Links] LinksController is missing in the scene. Cannot open 'privacy'.",
                "[Links] Link key 'terms' failed for platform Android: opener_failed",
                "[Links] Link key 'empty' failed for platform Android: url_not_found",
                "[Links] Link key 'other' failed for platform Android: url_not_found",
            ],
            Lines.Where(l => l.Level == LogLevel.Error).Select(l => l.Message));
    }
}
