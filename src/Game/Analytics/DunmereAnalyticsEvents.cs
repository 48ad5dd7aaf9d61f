/*
 * Turns game state into event texts and hands them to the bound analytics service. The public
 * methods build a PayloadText, mostly with Context or HeroContext inside, and pass it to SendEvent
 * or SendFirebaseOnlyEvent, where DunmereAnalyticsSchema parses it back into entries. Bind must
 * have supplied a service first, as every send goes through RequiredService, which throws without
 * one. Values are read from Logic at the moment of the call, so a caller that changes level or
 * balance decides by its order what is reported.
 */
using vendrel.analytics;

namespace Dunmere;

/// <summary>The way by which the game sends its events, each with a text of key=value pairs that end with a semicolon.</summary>
public static class DunmereAnalyticsEvents
{
    public static IAnalyticsService? Service { get; set; }

    public static IAnalyticsService RequiredService =>
        Service ?? throw new InvalidOperationException("The scene must configure the shared AnalyticsService before gameplay.");

    /// <summary>Where the player stands: the four entries that most events carry.</summary>
    public static string Context => new PayloadText { { "stage_id", Logic.LevelItemActive + 1 }, HeroContext };

    /// <summary>
    /// Lacks the stage, for payloads that write "stage_id" themselves. A PayloadText turns into a
    /// string by itself, so it can be placed inside another as entries already written, closing
    /// semicolon included.
    /// </summary>
    private static string HeroContext => new PayloadText
    {
        { "hero_level", Logic.Level },
        { "step_total", Logic.Step },
        { "prestige_level", Logic.PrestigeLevel },
    };

    /// <summary>
    /// Null unbinds, after which any send throws until the next Bind.
    /// </summary>
    public static void Bind(IAnalyticsService? service) => Service = service;

    /// <summary>
    /// A null or empty payload gives an event without entries. Since nothing is escaped, a value
    /// that holds ";" is cut off there when the text is parsed.
    /// </summary>
    public static void SendEvent(string eventName, string? payload) =>
        RequiredService.TrackProductEvent(DunmereAnalyticsSchema.Event(eventName, payload));

    /// <summary>
    /// Marked with a category that DunmereByteBrewPolicy drops.
    /// </summary>
    public static void SendFirebaseOnlyEvent(string eventName, string? payload) =>
        RequiredService.TrackProductEvent(DunmereAnalyticsSchema.Event(eventName, payload, DunmereAnalyticsSchema.FirebaseOnly));

    public static void TrackRetention(int day, bool hasPurchase) => RequiredService.TrackRetention(new(day, hasPurchase));

    public static void ProgressionEventStart(string name, string progressionId) => Progression(name, progressionId, "start");
    public static void ProgressionEventComplete(string name, string progressionId) => Progression(name, progressionId, "complete");

    /// <summary>
    /// Each step is sent twice, under a name of its own and under a shared one.
    /// ProgressionEventStart("Level", "3") sends "Start_Level" with stage_id=3, then
    /// "Progression_Level" with type=level, action=start and stage_id=3. Any action but "start"
    /// gives the "Complete_" name.
    /// </summary>
    public static void Progression(string name, string progressionId, string action)
    {
        SendEvent((action == "start" ? "Start_" : "Complete_") + name, BuildLegacyProgressionPayload(name, progressionId));
        SendEvent("Progression_Level", BuildUnifiedProgressionPayload(name, progressionId, action));
    }

    public static string BuildLegacyProgressionPayload(string name, string progressionId) =>
        new PayloadText { { IsBattle(name) ? "stage_id" : "progression_id", progressionId }, HeroContext };

    /// <summary>
    /// For "Level" and "Arena" the id is the stage, and progression_id stays empty. For other names
    /// the id goes to progression_id and the stage is the active level, whose index counts from 0
    /// and is reported from 1.
    /// </summary>
    public static string BuildUnifiedProgressionPayload(string name, string progressionId, string action) => new PayloadText
    {
        { "type", name == "Arena" ? "arena" : "level" },
        { "action", action },
        { "stage_id", IsBattle(name) ? progressionId : (Logic.LevelItemActive + 1).ToString(CultureInfo.InvariantCulture) },
        { "progression_id", IsBattle(name) ? "" : progressionId },
        HeroContext,
    };

    /// <summary>A feature was found or unlocked.</summary>
    public static void ProgressionFeature(string progressionId) =>
        SendEvent("Progression_Feature", new PayloadText { { "progression_id", progressionId }, Context });

    /// <summary>
    /// Coins have no target, so that entry is left out, and the empty location becomes the scene's
    /// name.
    /// </summary>
    public static void TrackCoinsSpend(string reason, int amount, int balanceBefore) =>
        TrackCurrencySpend("CoinSpend", reason, amount, balanceBefore, "", "");

    public static void TrackCrystalsSpend(string reason, int amount, int balanceBefore, string? target, string? location) =>
        TrackCurrencySpend("CrystalSpend", reason, amount, balanceBefore, target, location);

    /// <summary>
    /// Negative numbers become 0 and the balance after never falls below 0: spending 50 from 30
    /// reports 50, 30 and 0. The balance must be the one from before the payment, because the
    /// amount is subtracted here.
    /// </summary>
    public static void TrackCurrencySpend(string eventName, string reason, int amount, int balanceBefore, string? target, string? location)
    {
        (amount, balanceBefore) = (Math.Max(0, amount), Math.Max(0, balanceBefore));
        var payload = new PayloadText
        {
            { "reason", reason },
            { "amount", amount },
            { "balance_before", balanceBefore },
            { "balance_after", Math.Max(0, balanceBefore - amount) },
            Context,
            { "location", OrScene(location) },
        };
        if (!string.IsNullOrEmpty(target)) payload.Add("target", target);
        SendEvent(eventName, payload);
    }

    public static void TrackAbilityUtilityOffer(
        string abilityType, string abilityId, string action, string source, string? location, bool adsAvailable, bool crystalsAvailable,
        int timerRemainingSeconds, int crystalCost, bool canAffordCrystals) => SendEvent("ability_action", new PayloadText
        {
            AbilityAction(abilityType, abilityId, action, source),
            { "location", OrScene(location) },
            { "ads_available", adsAvailable },
            { "crystals_available", crystalsAvailable },
            { "timer_remaining_seconds", Math.Max(0, timerRemainingSeconds) },
            { "crystal_cost", Math.Max(0, crystalCost) },
            { "can_afford_crystals", canAffordCrystals },
        });

    /// <summary>What every "ability_action" begins with.</summary>
    public static string AbilityAction(string abilityType, string abilityId, string action, string source) => new PayloadText
    {
        Context,
        { "ability_type", abilityType },
        { "ability_id", abilityId },
        { "action", action },
        { "source", source },
    };

    /// <summary>Counts a watched ad for the player's segment.</summary>
    public static void RegisterRewardedAdAction()
    {
        // The snapshot follows only when the segmentation service answers true.
        if (AnalyticsSegmentationService.RegisterRewardedAdAction()) SendPlayerSegmentSnapshot("ad_active_threshold");
    }

    public static void SendPlayerSegmentSnapshot(string reason) =>
        SendEvent("player_segment_snapshot", AnalyticsSegmentationService.BuildSnapshotPayload(reason));

    public static void SendRebirthProfileSnapshot(
        int heroLevelBefore, int stageIdBefore, int stepTotalBefore, int prestigeLevelBefore,
            int prestigeLevelAfter, int bestStageBefore) =>
        SendEvent("rebirth_profile_snapshot", AnalyticsSegmentationService.BuildRebirthSnapshotPayload(
            heroLevelBefore, stageIdBefore, stepTotalBefore, prestigeLevelBefore, prestigeLevelAfter, bestStageBefore));

    /// <summary>One of the first six bosses was beaten.</summary>
    public static void AcquisitionBossMilestone(int bossNumber)
    {
        // Other boss numbers are ignored without a warning.
        if (bossNumber is < 1 or > 6) return;
        var name = $"Boss_{bossNumber}";
        SendFirebaseOnlyEvent(name, new PayloadText
        {
            { "boss_name", name },
            { "boss_time_passed", TimeBucket(Logic.Time / 60.0) },
            { "boss_interads_count", CountBucket(Logic.AdsInterCount) },
            { "boss_rewardedads_count", CountBucket(Logic.AdsRewardedCount) },
        });
    }

    /// <summary>
    /// The labels are upper bounds in hours: a Logic.Time of 2700 is 45 minutes, which gives
    /// "hours_1", and 150 minutes give "hours_3".
    /// </summary>
    private static string TimeBucket(double minutes) => minutes switch
    {
        <= 0 or > 180 => "hours_3+",
        <= 30 => "hours_0.5",
        <= 60 => "hours_1",
        <= 90 => "hours_1.5",
        <= 120 => "hours_2",
        _ => "hours_3",
    };

    /// <summary>
    /// Upper bounds are exclusive: 9 is "less_10", 10 is "less_20" and 30 is "more_30".
    /// </summary>
    private static string CountBucket(int count) =>
        count switch { < 10 => "less_10", < 20 => "less_20", < 30 => "less_30", _ => "more_30" };

    private static bool IsBattle(string name) => name is "Level" or "Arena";

    /// <summary>
    /// Falls back to the active scene's name, or to an empty text when no scene is active.
    /// </summary>
    private static string OrScene(string? location) => string.IsNullOrEmpty(location) ? Scenes.Active?.Name ?? "" : location;
}
