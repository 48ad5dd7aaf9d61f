/*
 * Builds two doors of equal size in one place, one that plays and one that is locked. Both start
 * inactive and are handed, with their place, to the menu manager, through which they can be
 * switched.
 */
namespace Dunmere;

/// <summary>The arena's place beside Play: locked, open with the number of the next arena, or resting.</summary>
public sealed partial class UpgraderMenu
{
    private const float ArenaWidth = 150;

    private static Widget ArenaButtons(Action play)
    {
        var rest = new Label { Name = "ArenaRest", Size = new TextSize(26, IsOutlined: true), Anchor = Anchor.BottomCenter };
        var arenaNumber = new Label(static () => Logic.ArenaNumber)
        {
            Name = "ArenaNumber", Size = new TextSize(32, IsOutlined: true), Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, -4),
        };
        var open = Door("PlayArena", play, arenaNumber, rest);
        open.Style = ButtonStyle.Danger;
        open.Add(new TimerButtonArena(open, rest));
        // Number and rest label share the bottom centre of the door, so the number gives way while
        // the door cannot be pressed.
        arenaNumber.ShowWhen = () => open.Interactable;

        var padlock = new Padlock(FeatureUnlockPresentationId.Dungeon) { Height = 48, Anchor = Anchor.BottomCenter };
        // A press on the locked door goes to the padlock's Answer instead of to play.
        var locked = Door("ArenaLocked", padlock.Answer, padlock);

        var place = new Widget("Arena") { Width = ArenaWidth, Height = TabHeight, Children = { open, locked } };
        if (MenuManager.instance.Alive() is { } menus) (menus.arena, menus.buttonArena, menus.buttonArenaInactive) = (place, open, locked);
        return place;

        static Button Door(string name, Action click, params Widget[] signs) => new()
        {
            Name = name, Width = ArenaWidth, Height = TabHeight, Padding = (6, 8, 6, 14), Active = false, Click = click,
            Children =
            {
                new Widget
                {
                    // The door's size less its padding: 150 - 6 - 6 = 138 wide and 124 - 8 - 14 =
                    // 102 high. Change them together.
                    Width = ArenaWidth - 12, Height = TabHeight - 22,
                    Children =
                    {
                        new Image(Icons.Get("dungeon")) { Height = 64, Anchor = Anchor.TopCenter },
                        signs,
                    },
                },
            },
        };
    }
}
