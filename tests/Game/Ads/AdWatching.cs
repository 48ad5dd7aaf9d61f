namespace Dunmere.Tests;

/// <summary>What a player does with a test advertisement.</summary>
public static class AdWatching
{
    public static TestAd? ShownAd => Interface.Find(nameof(TestAd)) as TestAd;

    /// <summary>The first ad is loaded some frames after the start, and each further one after the last.</summary>
    public static HeadlessHost UntilAdIsLoaded(this HeadlessHost game) =>
        game.Until(() => DunmereAdActions.Instance?.adsService is { IsRewardedReady: true }, what: "A loaded ad");

    /// <summary>Taps the button, if one is named, sits through the ad and closes it.</summary>
    public static HeadlessHost WatchAd(this HeadlessHost game, string? button = null) =>
        game.OpenAd(button).Until(() => ShownAd!.IsOver).CloseAd();

    public static HeadlessHost OpenAd(this HeadlessHost game, string? button = null)
    {
        if (button is not null) game.UntilAdIsLoaded().Tap(button);
        return game.Until(() => ShownAd is not null, 5, "The advertisement");
    }

    public static HeadlessHost CloseAd(this HeadlessHost game) =>
        game.Tap(TestAd.CloseButton).Until(() => DunmereAdActions.Instance is { IsBusy: false }, 5, "The end of the advertisement");
}
