/*
 * Builds the forge's tab, whose badge shows 1 only while FoundBooster_3 and _noteForge both hold.
 */
namespace Dunmere;

public sealed partial class UpgraderMenu
{
    private Tab ForgeTab() => TabToFind("hub_forge", "anvil", FeatureUnlockPresentationId.Forge,
        static () => Logic.FoundBooster_3, ButtonAnvil.OnClick, new Badge(() => Logic.FoundBooster_3 && _noteForge ? 1 : 0));
}
