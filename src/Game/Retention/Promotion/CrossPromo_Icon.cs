/*
 * Offers one of the catalogue's other games on a button and moves on to the next once the current
 * one has had its time. OnStart asks for the catalogue, which comes through a callback. OnEnabled
 * checks whether a period is over and, if so, starts a new one and lets ShowNextGame pick a game
 * and hand its picture to Promote. The position in the list lives in Prefs, so it carries on
 * across sessions.
 */
namespace Dunmere;

/// <summary>A small button with the icon of another game, which changes every few times that its screen is shown.</summary>
public sealed class CrossPromo_Icon() : CrossPromo("[CROSSPROMO]")
{
    private const string Section = "cross_promo", NextPosition = "cross_promo_game_count";

    public bool isShowAfterTutorial;
    public TypeOfAds typeOfAds;

    /// <summary>How long an icon stays: in seconds or in showings, by <see cref="typeOfAds"/>.</summary>
    public int adsDelay = 60, promoThreshold = 3;

    public Image? gameIcon, outlineColor, buttonColor;

    private int _promoShowCount;
    /// <summary>
    /// The moment from which another icon may come, so it lies ahead while the current one still
    /// has time left.
    /// </summary>
    private DateTime _startTime;

    /// <summary>The catalogue, once it has come and enables this promotion.</summary>
    private PromoCatalog? _itemData;

    public enum TypeOfAds { count, time }

    public bool isEnable => _itemData is not null;

    protected override Image? Picture => gameIcon;
    protected override (string, string) Wording => ("Downloaded image: ", "image loaded and data applied");

    public void BT_Click() => OpenStore("cross_promo", "win_menu");

    /// <summary>
    /// The count begins at its threshold and the time at now, so the first check after this passes
    /// in both modes: with a threshold of 3 the count goes to 4, and 4 &gt;= 3.
    /// </summary>
    protected override void OnStart()
    {
        (_startTime, _promoShowCount) = (Clock.Now, promoThreshold);
        Tell("cross promo is inited");
        // Text gives a number as its digits, so both 1 and "1" enable the promotion, while true, a
        // missing member or no catalogue leaves it off.
        CrossPromoDataProvider.Get(catalog => _itemData = catalog?.Text(game_id, device, Section, "enable") == "1" ? catalog : null);
    }

    protected override void OnEnabled()
    {
        Tell("Checking if should load new game");
        if (!IsTimeForAnother()) return;
        Tell("RESET");
        Release();
        (_startTime, _promoShowCount) = (Clock.Now.AddSeconds(adsDelay), 0);
        if (_itemData is null) Tell("Will not load [isEnable == False && IsLevelCorrect() == True]");
        else ShowNextGame(_itemData);
    }

    private bool IsTimeForAnother()
    {
        if (typeOfAds == TypeOfAds.count)
        {
            // Counted up before it is compared: after a reset to 0 and with a threshold of 3, the
            // third showing brings the next game.
            Tell($"Showing icon ({++_promoShowCount}/{promoThreshold})");
            return _promoShowCount >= promoThreshold;
        }
        var seconds = (_startTime - Clock.Now).TotalSeconds;
        if (seconds > 0) Tell($"Timer is still working: {seconds}");
        return seconds <= 0;
    }

    private void ShowNextGame(PromoCatalog catalog)
    {
        var games = catalog.Games(game_id, device, Section);
        Tell("loading new game");
        Tell($"games in promo - {games.Count - 1}");
        for (var i = PositionIn(games, NextPosition); i < games.Count; i++)
        {
            if (games[i] is not { } game || game == game_id)
            {
                Warn($"Skipping invalid or same-as-current game at index {i}");
                continue;
            }
            // Wraps at the end of the list: of 4 games, index 3 saves 0.
            Prefs.SetInt(NextPosition, (i + 1) % games.Count);
            if (catalog.FrameColour(game, device) is { } colour)
            {
                buttonColor?.Colour = colour;
                outlineColor?.Colour = colour;
            }
            StartRoutine(Promote(catalog, game, "image_icon"));
            return;
        }
        Warn("No valid promo games found.");
    }
}
