/*
 * Checks which achievements are reported for stored progress and for new events. Each test stores
 * its counters, calls the static tracker and then reads what arrived at a fake client, which the
 * social manager of the opened scene passes reports to. Counters are kept under keys that begin
 * with "achv.".
 */
namespace Dunmere.Tests;

public sealed class AchievementTests : StateTest
{
    /// <summary>Game services that accept everything at once.</summary>
    private sealed class Client : IGameServicesClient
    {
        public readonly List<string> Reported = [];
        public bool IsAuthenticated => true;
        public string PlayerName => "Ida";
        public void SignIn(Action<GameServicesStatus> done) { }
        public void OpenSavedGame(string name, Action<GameServicesStatus, SavedGame?> done) { }
        public void ReadSavedGame(SavedGame game, Action<GameServicesStatus, byte[]> done) { }
        public void CommitSavedGame(SavedGame game, string description, TimeSpan playedTime, byte[] data,
            Action<GameServicesStatus, SavedGame?> done)
        { }
        public void ReportScore(string id, long score, Action<bool> done) { }
        public void ShowAchievements() { }
        public void ShowLeaderboard(string? id) { }

        public void ReportAchievement(string id, double percent, Action<bool> done)
        {
            // Keeps the part after the common prefix, so that the expected lists stay short.
            Reported.Add(id["achievement.".Length..]);
            // Answers within the call, so a report counts as accepted at once.
            done(true);
        }
    }

    private readonly Client _client = new();

    public AchievementTests() => Open(new SceneObject { Components = { new SocialManager { client = _client } } });

    /// <summary>
    /// Runs 20 seconds of frames first, because reports are sent on over time and not within the
    /// tracker's call.
    /// </summary>
    private List<string> Reported()
    {
        Frames(200, 0.1);
        return _client.Reported;
    }

    [Fact]
    public void The_saved_state_tells_what_was_reached()
    {
        // Prestige 7 reaches the steps 1 and 5, and the perk levels 14 + 1 make the 15. Arena
        // number 1 means no win yet, and level 99 earns nothing.
        Stored(("PrestigeLevel", 7), ("arenaNumber", 1), ("UpgradeRankATK", 100), ("Level", 99),
            ("PrestigePerkSave_slot_default", """{"perks":[{"id":"a","level":14},{"id":"b","level":1}]}"""));
        AchievementProgressTracker.EvaluateBackfill();
        Assert.Equal(["rebirth_1", "rebirth_5", "prestige_perk_1", "prestige_perk_15", "upgrade_atk_100"], Reported());
        Assert.Equal((7, 0), (Prefs.GetInt("achv.rebirth_count"), Prefs.GetInt("achv.arena_win_count")));
    }

    [Fact]
    public void Counters_only_grow()
    {
        Stored(("achv.x", 5));
        // Evaluated from left to right: 3 is below the stored 5, a negative step is ignored, and 7
        // raises it.
        Assert.Equal((5, 5, 7),
            (AchievementProgressTracker.SetMax("x", 3), AchievementProgressTracker.Increment("x", -2),
                AchievementProgressTracker.SetMax("x", 7)));
    }

    [Fact]
    public void Rolls_and_their_finds_are_counted()
    {
        // Both stand one short of a step: the roll makes 300 and 5, and the lower steps are
        // reported along with them.
        Stored(("achv.glamour_roll_count", 299), ("achv.glamour_legendary_count", 4));
        AchievementProgressTracker.OnGlamourRollResult(new() { item = new() { rarity = GlamourRarity.Legendary }, levelAfter = 3 });
        // A result of 0 is still a roll. The upgrade after it reports nothing.
        AchievementProgressTracker.OnGamblerRollResult(0);
        AchievementProgressTracker.OnStatUpgrade("hp");
        Assert.Equal(
        [
            "glamour_roll_1", "glamour_roll_100", "glamour_roll_300", "glamour_item_legendary",
            "glamour_5_item_legendary", "gambler_roll_1",
        ],
            Reported());
    }
}
