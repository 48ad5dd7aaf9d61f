/*
 * Builds the hub's tab for the glamour hall, with a badge of 1 while _noteGlamour is set, and
 * attaches the hall's preparer.
 */
namespace Dunmere;

public sealed partial class UpgraderMenu
{
    private Tab GlamourTab()
    {
        var tab = TabToFind("hub_glamour", "glamour", FeatureUnlockPresentationId.Glamour, static () => Logic.FoundComode,
            ButtonGlamurHall.OnClick,
            new Widget { Components = { new ButtonGlamurHall() }, Children = { new Badge(() => _noteGlamour ? 1 : 0) } });
        tab.Components.Add(new GlamourHallMenu.Preparer());
        return tab;
    }
}
