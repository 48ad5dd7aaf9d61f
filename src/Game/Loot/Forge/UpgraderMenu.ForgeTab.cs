namespace Dunmere;

public sealed partial class UpgraderMenu
{
    private Tab ForgeTab() => new("hub_forge", Icons.Get("anvil"))
    {
        IsAction = true,
        Click = static () =>
        {
            if (Logic.FoundBooster_3) ButtonAnvil.OnClick();
            else LockedNote.Tell("hub_forge");
        },
        Children =
        {
            new Image(Icons.Get("lock"))
            {
                Height = 36, Anchor = Anchor.TopCenter, Margin = (52, 24, 0, 0), ShowWhen = static () => !Logic.FoundBooster_3,
            },
            new Badge(() => Logic.FoundBooster_3 && _noteForge ? 1 : 0) { Anchor = Anchor.TopCenter, Margin = (104, 4, 0, 0) },
        },
    };
}
