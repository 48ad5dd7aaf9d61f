/*
 * Defines a scene in which a fixed list of commands plays a duel between the hero and the first
 * foe of a fight. Define sets a camera position for each format, places the markers and hands
 * everything to AdFightStage. The commands refer to actors and places by id, so the ids in Script
 * must match those of the markers and of the spawned foe. Positions are measured from where the
 * foe stands.
 */
namespace AdDirector;

/// <summary>A fight that no brain decides: commands put both on the stage and say who hits when. The camera stands still.</summary>
internal static class AdDuelStage
{
    private const string Foe = "enemy";

    public static void Define(string scene, AdFight fight, DunmereAdCatalog catalog)
    {
        // Only the first foe is used; AdFight.Read has already refused a fight without any.
        var (build, foe) = (AdBuilds.Read(fight.build), fight.foes[0]);
        Scenes.Define(scene, into =>
        {
            var player = new AdSegmentPlayer { playOnStart = true, commands = Script(build, foe) };
            var still = new DunmereAdFormatCameraProfile { player = player };
            foreach (var profile in still.profiles)
            {
                var framing = AdFraming.Of(profile!.format);
                // The middle lies left of the foe, between the two. Its height is the format's
                // lead plus an extra: 2.5 + 2 = 4.5 in portrait, 3.4 + 0.3 = 3.7 in landscape.
                var middle = new Vector2(foe.at, framing.Lead.Y) + (framing.IsTall ? new(-2.5f, 2) : new Vector2(-2, 0.3f));
                (profile.position, profile.orthographicSize) = (middle, framing.Zoom);
            }
            var stage = AdFightStage.Set(fight, catalog, player, new SceneObject("Actors"), still);
            stage.Children.Add(
            [
                Marker("start", new(foe.at - 5.9f, 0)),
                Marker("foe", new(foe.at, 0)),
                Marker("target", new(foe.at, 2.6f)),
                new AdFightStory(fight, build),
            ]);
            into.Add(stage);
        });
    }

    /// <summary>
    /// An actor is spawned before its build is applied. The last hit carries the foe's whole
    /// health, to end him whatever is left: of 1000, the arrow asks for 200 and the three plain
    /// blows for 285. By these numbers alone, a foe with 356 or less would be spent before that
    /// hit.
    /// </summary>
    private static List<AdCommand?> Script(DunmereAdBuildSnapshot build, AdFight.Foe foe) =>
    [
        new AdSpawnActorCommand { prefabId = "hero", markerId = "start" },
        new DunmereAdApplyBuildCommand { buildSnapshot = build },
        new AdSpawnActorCommand { actorInstanceId = Foe, prefabId = foe.figure, markerId = "foe" },
        new DunmereAdApplyBuildCommand { actorId = Foe, buildSnapshot = new() { stats = { hp = foe.hp } } },
        new AdWaitCommand { duration = 0.6f },
        new AdTapFeedbackCommand { targetId = "target" },
        new DunmereAdBowShotCommand { damage = foe.hp / 5 },
        new AdMoveActorCommand { targetMarkerId = "foe", stopDistance = 3.9f, duration = 0.5f },
        new DunmereAdCombatBeatCommand
        {
            duration = 2.2f, heroHitSoundId = "dm.hurt",
            hits =
            [
                Blow(0),
                Blow(0.4f),
                new() { time = 0.55f, heroAttacks = false, damage = foe.attack, impactVfxId = "dm.hit.alt" },
                Blow(1.3f),
                new() { time = 1.75f, damage = foe.hp, allowCrit = true },
            ],
        },
        new AdPlayVfxCommand { vfxId = "dm.death", markerId = "target" },
    ];

    /// <summary>
    /// Crits are ruled out here, which leaves the finishing hit as the only one of the hero's blows
    /// in the beat that allows them.
    /// </summary>
    private static DunmereAdHitBeat Blow(float time) => new() { time = time, damage = 95, allowCrit = false };

    private static SceneObject Marker(string id, Vector2 at) =>
        new(id) { Position = at, Components = { new AdStageMarker { markerId = id } } };
}
