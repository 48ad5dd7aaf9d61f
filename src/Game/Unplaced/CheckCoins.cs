/*
 * Sets each listed coin active or not, once on creation, from one remote flag per stage.
 */
namespace Dunmere;

/// <summary>Switches the coins of each stage by the remote values.</summary>
public sealed class CheckCoins : Component
{
    /// <summary>The coins by stage, from the first on.</summary>
    public List<SceneObject>?[] levels = new List<SceneObject>?[18];

    protected override void OnCreated()
    {
        // Without the remote values the coins stay as the scene has them.
        if (DunmereRemoteTuning.instance is not { } tuning) return;
        bool[] shown =
        [
            tuning.coins_Level_1, tuning.coins_Level_2, tuning.coins_Level_3, tuning.coins_Level_4,
            tuning.coins_Level_5, tuning.coins_Level_6,
            tuning.coins_Level_7, tuning.coins_Level_8, tuning.coins_Level_9, tuning.coins_Level_10,
            tuning.coins_Level_11, tuning.coins_Level_12,
            tuning.coins_Level_13, tuning.coins_Level_14, tuning.coins_Level_15, tuning.coins_Level_16,
            tuning.coins_Level_17, tuning.coins_Level_18,
        ];
        // Index 0 is stage 1, so levels[4] follows coins_Level_5. The array needs an entry for
        // each of the 18 flags; a null entry is a stage without coins.
        for (var i = 0; i < shown.Length; i++)
            foreach (var coin in levels[i] ?? []) coin.Active = shown[i];
    }
}
