using vendrel;

namespace Dunmere;

/// <summary>The three save slots, and the copy of all of them in the cloud.</summary>
public sealed class MenuSaveSlots : Menu
{
    private readonly SaveSlot[] _saveSlots = [.. Logic.KnownProgressSlots.Select(id => new SaveSlot(id))];
    private Popup _popup = null!;

    public override void Show()
    {
        base.Show();
        Refresh();
        _popup.Open();
    }

    public void BT_Close()
    {
        DataManager.instance?.Click();
        Hide();
    }

    public void BT_ExportToCloud()
    {
        DataManager.instance?.Click();
        SocialManager.instance?.SaveGame();
    }

    /// <summary>Newer progress from the cloud rebuilds the scene, and these cards with it.</summary>
    public void BT_ImportFromCloud()
    {
        DataManager.instance?.Click();
        SocialManager.instance?.LoadGame();
        Refresh();
    }

    protected override SceneObject Layout() => _popup = new Popup("slots_title", BT_Close)
    {
        Content = new Column
        {
            Gap = 34,
            Children =
            {
                new Row { Gap = 34, Children = { _saveSlots } },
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
        },
    };

    private void Refresh()
    {
        foreach (var slot in _saveSlots) slot.ManualUpdate();
    }
}
