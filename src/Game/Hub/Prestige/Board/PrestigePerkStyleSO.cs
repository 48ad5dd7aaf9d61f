/*
 * Turns a perk's style group and state into a colour. Of gives the three groups the same locked,
 * available and maxed colours, so only the upgradable one tells the families apart.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>The colours of frames and branches: one family for wealth, one for battle and one for crafts.</summary>
public sealed class PrestigePerkStyleSO
{
    public static readonly PrestigePerkStyleSO Shipped = new();

    public GroupColors group1 = Of(Palette.Pay), group2 = Of(Palette.Danger), group3 = Of(Palette.Frost);

    public SKColor GetColor(int group, PrestigePerkState state)
    {
        // Numbers other than 2 and 3 fall back to the first group, so 0 or 7 looks like 1.
        var colours = group switch { 3 => group3, 2 => group2, _ => group1 };
        return state switch
        {
            PrestigePerkState.Locked => colours.locked,
            PrestigePerkState.Upgradable => colours.upgradable,
            PrestigePerkState.Maxed => colours.maxed,
            _ => colours.available,
        };
    }

    private static GroupColors Of(Swatch family) => new(Palette.Disabled.Lip, Palette.Cream, family.Face, Palette.Gold);

    public sealed record GroupColors(SKColor locked, SKColor available, SKColor upgradable, SKColor maxed);
}
