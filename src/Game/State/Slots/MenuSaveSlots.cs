using vendrel.localization;

namespace Dunmere;

/// <summary>The three save slots, and the copy of all of them in the cloud.</summary>
public sealed class MenuSaveSlots() : PopupMenu("slots_title")
{
    internal const string NothingNewer = "slots_cloud_nothing_newer";

    private const string AboutCloud = "slots_cloud_about", Busy = "slots_cloud_busy", Unreachable = "slots_cloud_unreachable";

    private readonly SaveSlot[] _saveSlots = [.. Logic.KnownProgressSlots.Select(id => new SaveSlot(id))];

    /// <summary>The key of the text that tells how the last request to the cloud went.</summary>
    private string _cloudNews = AboutCloud;

    public override void Show()
    {
        base.Show();
        _cloudNews = AboutCloud;
        Refresh();
    }

    public void BT_ExportToCloud()
    {
        DataManager.instance?.Click();
        _cloudNews = Busy;
        SocialManager.instance?.SaveGame(isSaved => _cloudNews = isSaved ? "slots_cloud_saved" : Unreachable);
    }

    /// <summary>Newer progress from the cloud rebuilds the scene, and these cards with it.</summary>
    public void BT_ImportFromCloud()
    {
        DataManager.instance?.Click();
        _cloudNews = NothingNewer;
        SocialManager.instance?.LoadGame();
        Refresh();
    }

    protected override Widget Content() => new Column
    {
        Gap = 22, Padding = (0, 20, 0, 0),
        Children =
        {
            new Row { Gap = 24, Children = { _saveSlots } },
            new Label(() => Localization.Get(CloudNews(_cloudNews))) { Size = TextSize.Body, Colour = Palette.QuietText },
            new Row
            {
                Gap = 24,
                Children =
                {
                    new Button("slots_export", BT_ExportToCloud) { Icon = Icons.Get("up") },
                    new Button("slots_import", BT_ImportFromCloud) { Icon = Icons.Get("down") },
                },
            },
        },
    };

    /// <summary>The key of what a screen says about the cloud: its own news, unless the cloud is away or at work.</summary>
    internal static string CloudNews(string own) => SocialManager.instance is not { IsSignedIn: true } cloud ? Unreachable
        : cloud.IsCloudLoadInProgress || ResetGuard.IsResetting ? Busy
        : own == NothingNewer && cloud.HasBroughtOthers ? AboutCloud
        : own;

    internal void Refresh()
    {
        foreach (var slot in _saveSlots) slot.ManualUpdate();
    }
}
