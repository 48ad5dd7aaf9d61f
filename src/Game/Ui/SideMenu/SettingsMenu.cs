using vendrel.links;
using vendrel.localization;

namespace Dunmere;

/// <summary>The settings of this device: language, sound and vibration, and the ways to saved games and legal texts.</summary>
public sealed class SettingsMenu() : ContentSceneMenu<SettingsMenuContent>(ContentScene)
{
    public const string ContentScene = "SettingsContent";

    /// <summary>How often the player has touched the place that does nothing.</summary>
    internal int count;

    public void BT_Close()
    {
        DataManager.instance?.Click();
        Hide();
    }

    public void BT_Vibro()
    {
        DataManager.instance?.Click();
        Haptics.IsOn = !Haptics.IsOn;
        Content?.Refresh();
    }

    public void BT_Privacy() => Open("privacy");
    public void BT_Terms() => Open("terms");

    public void BT_GameSlots()
    {
        DataManager.instance?.Click();
        MenuManager.instance.Alive()?.gameSlots?.Show();
        Hide();
    }

    public void BT_LoadSavesFromApple() => SocialManager.instance.Alive()?.LoadGame();

    protected override void OpenContent(SettingsMenuContent content)
    {
        count = 0;
        content.Bind(this);
    }

    protected override void OnEnabled() => DunmereLanguagePresentation.LanguageChanged += RefreshLocalizedTexts;

    protected override void OnDisabled()
    {
        DunmereLanguagePresentation.LanguageChanged -= RefreshLocalizedTexts;
        base.OnDisabled();
    }

    /// <summary>The greeting with the player's name, or none when the game services aren't there.</summary>
    internal static string Greeting => DunmereLanguagePresentation.Instance.Exists() && SocialManager.instance.Alive() is { } social
        ? $"{Localization.Get("welcome")} {social.GetPlayerName()}!"
        : "";

    private void RefreshLocalizedTexts() => Content?.Refresh();

    private static void Open(string link)
    {
        DataManager.instance?.Click();
        LinksController.OpenConfiguredLink(link);
    }
}
