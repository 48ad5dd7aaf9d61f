using vendrel.links;
using vendrel.localization;

namespace Dunmere;

/// <summary>The settings of this device: language, sound and vibration, and the ways to saved games and legal texts.</summary>
public sealed partial class SettingsMenu() : ContentSceneMenu<SettingsMenuContent>(ContentScene, "Settings content")
{
    public const string ContentScene = "SettingsContent";

    private const int TapsForDevelopers = 4;

    /// <summary>How often the player has touched the place that does nothing.</summary>
    private int count;

    private bool _hasAskedCloud;

    internal static string FrameRateLabel => Logic.LowFPS ? "30 FPS" : "60 FPS";

    /// <summary>How the player's request to the cloud went; nothing before he has made one.</summary>
    internal string CloudNews => _hasAskedCloud ? Localization.Get(MenuSaveSlots.CloudNews(MenuSaveSlots.NothingNewer)) : "";

    public void BT_Trick() => count++;

    public void BT_Close()
    {
        Click();
        if (count != TapsForDevelopers)
        {
            Hide();
            return;
        }
        count = 0;
        WithDebugSaveSlots(() =>
        {
            Content?.ShowDeveloperPanel();
            RefreshDebugSaveSlots();
        });
    }

    public void BT_Vibro()
    {
        Click();
        Haptics.IsOn = !Haptics.IsOn;
        Content?.Refresh();
    }

    public void BT_Privacy() => Open("privacy");
    public void BT_Terms() => Open("terms");

    public void BT_GameSlots()
    {
        Click();
        MenuManager.instance.Alive()?.gameSlots?.Show();
        Hide();
    }

    public void BT_LoadSavesFromApple()
    {
        _hasAskedCloud = true;
        SocialManager.instance.Alive()?.LoadGame();
    }

    /// <summary>Whatever its name says, the cloud copy stays.</summary>
    public static void BT_ResetCloudSave() => SocialManager.instance.Alive()?.ResetAchievements();

    public static void BT_Login() => Click();

    /// <summary>Every start restores by itself, so only the developer panel has a button for it.</summary>
    public void BT_RestorePurchases()
    {
        Click();
        DunmerePurchaseActions.Instance?.RequestRestore(isDone => Tell(isDone
            ? "Your purchases are restored."
            : "The store didn't answer."));
    }

    protected override void OpenContent(SettingsMenuContent content)
    {
        (count, _hasAskedCloud, DebugNews) = (0, false, "");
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
        ? Localization.Get("welcome").Replace("@", social.GetPlayerName())
        : "";

    private void RefreshLocalizedTexts() => Content?.Refresh();

    private static void Open(string link)
    {
        Click();
        LinksController.OpenConfiguredLink(link);
    }
}
