/*
 * Keeps one button per perk under buttonsRoot and moves their positions to and from the layout by
 * perk ID. Generate comes first, as SaveLayout and LoadLayout only deal with buttons that exist.
 */
namespace Dunmere;

/// <summary>Gives every perk a button, and carries the buttons' places from and to a layout.</summary>
public sealed class PrestigeBoardBuilder(Widget buttonsRoot)
{
    public PrestigePerkDatabaseSO? perkDatabase;
    public PrestigeBoardLayoutSO layout = new();

    private IEnumerable<PrestigePerkButton> Buttons => buttonsRoot.AllWidgets<PrestigePerkButton>();

    public void Generate()
    {
        foreach (var perk in perkDatabase?.perks ?? [])
        {
            if (string.IsNullOrEmpty(perk?.ID)) continue;
            // A button that already carries the ID is used again, so Generate can be repeated
            // without doubling the tree, and keeps its place while its perk data is renewed.
            var button = Buttons.LastOrDefault(known => known.perkData?.ID == perk.ID) ?? CreateButtonInstance();
            (button.perkData, button.Name) = (perk, perk.ID);
            button.Init();
        }
    }

    public void SaveLayout() => layout.entries =
    [
        .. Buttons.Where(button => !string.IsNullOrEmpty(button.perkData?.ID))
            .Select(button => new PerkLayoutEntry { id = button.perkData!.ID, anchoredPosition = button.Centre }),
    ];

    public void LoadLayout()
    {
        // A button without an entry in the layout stays where it is.
        foreach (var button in Buttons)
            if (layout.TryGetPosition(button.perkData?.ID, out var position)) button.Centre = position;
    }

    private PrestigePerkButton CreateButtonInstance()
    {
        var button = new PrestigePerkButton();
        buttonsRoot.Children.Add(button);
        return button;
    }
}
