using SkiaSharp;

namespace Dunmere;

/// <summary>What the hub opens on its sides, as far as the scene has it.</summary>
public sealed partial class MenuManager
{
    public SceneObject? buttonQuests, buttonHelmet, buttonHelmetInactive, buttonDailyReward, buttonArena, buttonArenaInactive;
    public SceneObject? arena, coinsShop, button_coinsShop;

    public bool OpenSkillPopup(Skill? skill) => (skillPopupMenu as SkillPopupMenu)?.ShowForSkill(skill) is true;

    /// <summary>The colour of a price: red when the player can't pay it, unless the remote values keep the usual one.</summary>
    public static SKColor GetPriceColor(bool canAfford, SKColor colour) => KeepsPriceColour(canAfford) ? colour : SKColors.Red;

    /// <inheritdoc cref="GetPriceColor"/>
    public static string GetPriceColorTag(bool canAfford, string colour) => KeepsPriceColour(canAfford) ? colour : "red";

    private static bool KeepsPriceColour(bool canAfford) =>
        canAfford || DunmereRemoteTuning.instance?.currencyPriceUseBaseColorOnInsufficient is true;
}
