/*
 * Builds the scene objects through which the game reaches advertisements, and binds each reward
 * name to what runs when it is earned or missed. Install registers the ad platform, and AddObjects
 * gives a scene its own service, rewards and actions. The first DunmereAdActions is kept across
 * scenes; a later one hands it these handlers and is destroyed. Reset forgets the kept one.
 */
using vendrel.ads;
using vendrel.ads.max;
using static Dunmere.DunmereRewardActions;

namespace Dunmere;

/// <summary>Advertisements and what they pay.</summary>
public sealed class AdsSubsystem : Subsystem
{
    /// <summary>
    /// RequestReward refuses a name that is not listed here. DunmereAdsTelemetry matches the same
    /// strings, so an entry renamed only here falls to its default words: the revenue location of
    /// "glamourChest", for example, would turn into "upgradeMenu".
    /// </summary>
    private static DunmereAdActions.RewardAction[] RewardActions =>
    [
        new("levelUp", LevelUp, BadGift),
        new("getSkill", GetSkill, BadGift),
        new("getChest", GetChest, BadGift),
        new("doubleDamage", DoubleDamage, BadGift),
        new("doubleHP", DoubleHP, BadGift),
        new("xpBoost", XPBoost, BadGift),
        new("generateMagic", GenerateMagic, BadGift),
        new("coinsFree", CoinsFree, BadGift),
        new("crystalsFree", CrystalsFree, BadGift),
        new("arenaDoubleCoins", ArenaDoubleCoins, ArenaBadGift),
        new("resurrect", Resurrect, ResurectBadGift),
        new("gearOffer", ClaimGearOffer, CancelGearOffer),
        new("boardCurrencyOffer", ClaimRewardedCurrencyOffer, CancelRewardedCurrencyOffer),
        new("glamourChest", ClaimGlamourChest, CancelGlamourChest),
    ];

    public override void Reset() => DunmereAdActions.ResetStatics();

    public override void Install() => MaxAdsPlatformRegistration.Register();

    public override void AddObjects(Scene scene)
    {
        var service = new AdsService();
        var rewards = new DunmereRewardActions { halfShutter = new HalfShutter() };
        var actions = new DunmereAdActions
        {
            adsService = service,
            settings = AssetFiles.ReadOrDefault<AdsConfig>("settings/ads.json"),
            enableBanners = true,
            rewards = rewards,
            rewardedActions = RewardActions,
            next = Next,
            restart = DunmereRewardActions.Restart,
            exit = Exit,
            showHalfShutter = ShowShutter,
            hideHalfShutter = HideShutter,
        };
        scene.Add(new SceneObject("RewardActions") { Components = { rewards }, Children = { rewards.halfShutter } });
        scene.Add(new SceneObject("Ads") { Components = { service, actions } });
    }
}
