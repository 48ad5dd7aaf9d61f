namespace Dunmere;

/// <summary>The small plate that tells what was just granted.</summary>
public sealed partial class RewardedPlate : Component
{
    private static RewardedPlate? _instance;

    public static RewardedPlate? instance => _instance.Alive();

    protected override void OnCreated() => _instance = this;

    public void ShowPerkReward(Sprite? icon) { }
    public void ShowReward(int count) { }
    public void ShowCrystalReward(int count) { }

    /// <summary>Shows that a perk has just worked.</summary>
    public static void ShowPerk(PrestigePerkEffectKey effect)
    {
        if (DataManager.instance?.prestigePerkDatabase is { } perks)
            instance?.ShowPerkReward(perks.perks.Find(p => p?.EffectKey == effect)?.Icon);
    }
}
