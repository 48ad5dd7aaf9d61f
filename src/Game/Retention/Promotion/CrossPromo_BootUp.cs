using System.Collections;

namespace Dunmere;

/// <summary>One large picture of another game, soon after the start. The first two starts are left in peace.</summary>
public sealed class CrossPromo_BootUp() : CrossPromo("[BOOTUPPROMO]")
{
    private const string Starts = "bootup_promo", LastTime = "bootup_promo_last_time", Section = "bootup_promo";

    private static bool _isChecked;

    /// <summary>The least time between two promotions.</summary>
    public int delayMinutes;
    public Orientation orientation;
    public Image? icon;

    public enum Orientation { Landscape, Portrait }

    protected override Image? Picture => icon;
    protected override (string, string) Wording => ("Downloaded image from web: ", "image Loaded");

    public static void ResetStatics() => _isChecked = false;

    public void BT_Click() => OpenStore("bootup", "bootup");

    public void BT_Close(SceneObject? panel)
    {
        DataManager.instance?.Click();
        Release();
        panel?.Active = false;
    }

    protected override void OnStart()
    {
        if (_isChecked)
        {
            Tell("Skip: already checked in this app session.");
            return;
        }
        _isChecked = true;
        Tell($"Orientation {orientation}");
        StartRoutine(Check());
    }

    /// <summary>By now the player may be in his first battle, and the picture would lie over it.</summary>
    protected override IEnumerator? WaitForRoom()
    {
        using var place = MenuPresentationGate.Reserve("boot_up_promo", MenuPresentationGate.Priority.BackgroundOffer);
        for (var freeFrames = 0; freeFrames < 2 && MenuManager.instance.Alive() is { } menus;)
        {
            freeFrames = menus.upgradeMenu.onScene && MenuPresentationGate.CanPresent(place) ? freeFrames + 1 : 0;
            if (freeFrames < 2) yield return null;
        }
    }

    private IEnumerator Check()
    {
        yield return MenuManager.WaitForFirstInteractiveReady(3);
        yield return Wait.RealSeconds(5);
        if (!long.TryParse(Prefs.GetString(LastTime, "0"), CultureInfo.InvariantCulture, out var last)) yield break;
        var starts = Prefs.GetInt(Starts);
        var minutes = ((double)Clock.UtcNow.Ticks - last) / TimeSpan.TicksPerMinute;
        // One that lies ahead was written while the clock ran fast, and holds nothing back.
        if (starts <= 1 || (minutes >= 0 && minutes < delayMinutes))
        {
            Prefs.SetInt(Starts, starts + 1);
            Tell($"Should not load textures - {starts + 1}, delay not passed: {minutes} min");
            yield break;
        }
        Tell("Should load textures");
        CrossPromoDataProvider.Get(catalog =>
        {
            if (catalog is null || !IsActiveAndEnabled || Choose(catalog) is not { } game) return;
            StartRoutine(Promote(catalog, game, orientation == Orientation.Portrait ? "image_portrait" : "image_landscape"));
        });
    }

    /// <summary>The next game of the running game's own list, or of the one that all the maker's games share.</summary>
    private string? Choose(PromoCatalog catalog)
    {
        var (games, key) = catalog.Text(game_id, device, Section, "enable") switch
        {
            "1" => (catalog.Games(game_id, device, Section), "big_promo_game_count"),
            "2" => (catalog.Games("_vendrel", device), "main_promo_game_count"),
            _ => ([], ""),
        };
        if (games.Count == 0) return null;
        var position = PositionIn(games, key);
        Tell("Selected game to show: " + games[position]);
        if (games[position] == game_id)
        {
            if (games.Count <= 2) return null;
            position = position + 1 < games.Count ? position + 1 : 1;
        }
        Prefs.SetInt(key, position + 1);
        Prefs.SetString(LastTime, Clock.UtcNow.Ticks.ToString(CultureInfo.InvariantCulture));
        return games[position];
    }
}
