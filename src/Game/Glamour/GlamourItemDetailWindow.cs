using vendrel;

namespace Dunmere;

/// <summary>The popup that shows one cosmetic item.</summary>
public partial class GlamourItemDetailWindow : Menu
{
    /// <summary>Shows what a roll or a chest gave: the index-th of so many.</summary>
    public void ShowDropResult(GlamourDropResult result, bool isEquipped, float? progressDuration = null,
        int rollIndex = 0, int rollCount = 0)
    { }
}
