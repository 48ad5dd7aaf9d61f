namespace Dunmere;

/// <summary>The offers of a game that gets no remote document.</summary>
public sealed class ProgressionOfferSettingsSO
{
    public GearOfferRemoteConfig? defaults;

    /// <summary>Features that can be scheduled by progress steps.</summary>
    public enum FeatureId { BoosterXp, BoosterSkill, Forge, BoosterAtk, BoosterHp }

    /// <summary>A copy of the defaults, so that nobody changes the authored ones.</summary>
    public GearOfferRemoteConfig BuildConfig() =>
        defaults is null ? new() : Json.Read<GearOfferRemoteConfig>(Json.Write(defaults))!;
}
