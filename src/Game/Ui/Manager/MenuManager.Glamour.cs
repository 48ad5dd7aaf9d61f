using System.Collections;

namespace Dunmere;

public sealed partial class MenuManager
{
    /// <summary>Presents what a glamour chest gave, as soon as its pictures are there.</summary>
    public void ShowGlamourDropResult(GlamourDropResult? result)
    {
        if (result?.item is { } item && glamourDetailWindow is { } window) StartRoutine(Present());

        IEnumerator Present()
        {
            using var art = EquipmentArtRuntime.BeginGlamourPopup(item.id);
            yield return art;
            if (art is { Succeeded: true, IsCurrent: true })
                window.ShowDropResult(result, GlamourSystem.IsEquipped(item), rollIndex: 1, rollCount: 1);
        }
    }

    /// <summary>The offer to make more of a boss's chest. Without a screen of its own, the one for gear serves.</summary>
    public BossGlamourChestOfferMenu? GetBossGlamourChestOfferMenu()
    {
        if (bossGlamourChestOfferMenu is null) Log.Error("There is no BossGlamourChestOfferMenu. The gear offer window is used instead.");
        return bossGlamourChestOfferMenu;
    }
}
