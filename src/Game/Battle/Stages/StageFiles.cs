/*
 * Loads a stage by its number and refuses it when its contents don't hold together. Read is the
 * strict way and throws with the whole list of mistakes; Find wraps it for those who can do
 * without the stage, and reports a damaged one instead. The checking is done by the constructor of
 * StageCheck, which also completes the stage by filling in missing names and ids and switching on
 * gates. Other code counts on that, so a stage should come from here and not straight from
 * AssetFiles.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>The stages that exist, read from assets/stages and checked: a mistake names its file and field.</summary>
public static class StageFiles
{
    /// <summary>How many stages the campaign has.</summary>
    public const int Count = 18;

    /// <summary>The file of a stage as the player counts it, from 1.</summary>
    public static string PathOf(int number) => $"stages/{number:00}.json";

    public static bool Exists(int number) => AssetFiles.Exists(PathOf(number));

    /// <summary>A stored stage, counted from 0, within the campaign: after the last victory it points beyond.</summary>
    public static int Clamp(int index) => Math.Clamp(index, 0, Count - 1);

    /// <summary>The kind of the master who ends a stage, counted from 1; none for a stage that does not exist.</summary>
    public static EnemyKind? MasterOf(int number) => Find(number)?.Master is { } master ? EnemyKinds.Find(master.enemy) : null;

    /// <summary>For whoever only tells of a stage, perhaps among others: none where its file is missing or damaged.</summary>
    public static Stage? Find(int number)
    {
        // Only InvalidDataException is turned into none; any other failure goes on to the caller.
        try
        {
            // Asking first keeps a missing file silent, while a damaged one is reported.
            return Exists(number) ? Read(number) : null;
        }
        catch (InvalidDataException error)
        {
            AssetFiles.Report(error.Message);
            return null;
        }
    }

    public static Stage Read(int number)
    {
        // Relative to the assets folder; the message below puts that folder's name before it.
        var file = PathOf(number);
        var stage = AssetFiles.Read<Stage>(file);
        // Making the check runs it, and changes the stage where something was left out, so this
        // must come before the stage is handed on.
        var mistakes = new StageCheck(stage, number).Mistakes;
        return mistakes.Count == 0 ? stage : throw new InvalidDataException($"assets/{file}: {string.Join(" ", mistakes)}");
    }

    /// <summary>Looks for what would spoil a stage: a hole without a floor, an enemy in the air, a call for nobody.</summary>
    private sealed class StageCheck
    {
        /// <summary>
        /// Headroom is how far above the ground a place still counts as standing on it. Farthest
        /// bounds coordinates and sizes on both sides of 0.
        /// </summary>
        private const float Headroom = 0.7f, Farthest = 2000;

        private readonly Stage _stage;

        /// <summary>
        /// The order matters. Enemies must run before Bonds and Zones, since it fills in the names
        /// that those two look up.
        /// </summary>
        public StageCheck(Stage stage, int number)
        {
            _stage = stage;
            // A wrong number also ends the check early: the scene's name is derived from it, and
            // the music and the citadel would be judged by the wrong scene.
            if (stage.number != number) Say("number", $"is {stage.number} instead of {number}");
            // Ground takes a step for every half unit up to the finish, so the bound keeps it to
            // about 4000 steps.
            Extents();
            // The other checks walk along the stage.
            if (Mistakes.Count > 0) return;
            Track(stage.music, "music");
            Passage(stage.music, stage.passage, "passage");
            Ground();
            if (stage.finish.X < 10) Say("finish", "is too near to the start");
            Stands(stage.finish, "finish");
            for (var i = 0; i < stage.jumps.Length; i++)
            {
                Stands(stage.jumps[i].at, $"jumps[{i}].at");
                if (stage.jumps[i].height is < 0.5f or > 9) Say($"jumps[{i}].height", "is not between 0.5 and 9");
            }
            // Fills in names and ids as well as checking them.
            Enemies();
            Bonds();
            Path();
            Zones();
            Scenery();
            Citadel();
        }

        /// <summary>
        /// Mistakes are gathered and not thrown one by one, so that a designer sees them together.
        /// </summary>
        public List<string> Mistakes { get; } = [];

        private void Say(string field, string mistake) => Mistakes.Add($"{field} {mistake}.");

        private void Scenery()
        {
            // Without a world there is nothing to look the props up in, so one mistake is told
            // instead of one for each prop.
            if (World.Find(_stage.world) is not { } world)
            {
                Say("world", $"'{_stage.world}' is unknown: {World.Names}");
                return;
            }
            for (var i = 0; i < _stage.props.Length; i++)
                if (world.Prop(_stage.props[i].prop) is null)
                    Say($"props[{i}].prop", $"'{_stage.props[i].prop}' is unknown: it is neither in art/props nor in the world's folder");
        }

        /// <summary>Scenery is made for every step of what a stage spans.</summary>
        private void Extents()
        {
            Within("finish", _stage.finish.X, _stage.finish.Y);
            foreach (var (i, piece) in _stage.ground.Index())
            {
                Within($"ground[{i}].left", piece.left);
                Within($"ground[{i}].right", piece.right);
                Within($"ground[{i}].top", piece.top);
                Within($"ground[{i}].thick", piece.thick);
            }
            foreach (var (i, zone) in _stage.zones.Index())
            {
                Within($"zones[{i}].at", zone.at.X, zone.at.Y);
                Within($"zones[{i}].size", zone.size.X, zone.size.Y);
            }
            foreach (var (i, enemy) in _stage.enemies.Index()) Within($"enemies[{i}].at", enemy.at.X, enemy.at.Y);
            foreach (var (i, point) in _stage.path.Index()) Within($"path[{i}].at", point.at.X, point.at.Y);
            foreach (var (i, prop) in _stage.props.Index())
            {
                Within($"props[{i}].at", prop.at.X, prop.at.Y);
                // The scale has its own, tighter range: 0 is refused and 10 is allowed.
                if (prop.scale is <= 0 or > 10) Say($"props[{i}].scale", "is not between 0 and 10");
            }

            // Takes several values so that a place counts as one field: with both x and y too far
            // out it is told once. Exactly 2000, or -2000, still passes.
            void Within(string field, params float[] values)
            {
                if (values.Any(value => Math.Abs(value) > Farthest)) Say(field, $"is beyond {Farthest} units");
            }
        }

        private void Track(MusicTrackId track, string field)
        {
            // Which tracks are loaded depends on the scene, not on the stage, so a track that
            // suits one stage can be refused in another.
            var loaded = MusicAddressableCatalog.GetBattleTracks(_stage.SceneName);
            if (!loaded.Contains(track)) Say(field, $"'{track}' is not loaded by this stage's scene: {string.Join(", ", loaded)}");
        }

        /// <summary>The legendary gear and the princess come with the art of one scene only.</summary>
        private void Citadel()
        {
            var isThere = _stage.SceneName == LevelFiveEquipmentArt.SceneName;
            // Wrong in both directions: the place must be given where the scene shows the gear,
            // and must be absent elsewhere.
            if (_stage.legendary.HasValue != isThere) Say("legendary", isThere ? "is missing" : "is not shown by this stage's scene");
            if (_stage.legendary is { } foot) Stands(foot, "legendary");
            // At most one princess in the citadel's scene, and none in the others.
            if (_stage.zones.Count(zone => zone.kind == StageZoneKind.Princess) > (isThere ? 1 : 0))
                Say("zones", "has more princesses than this stage's scene brings");
        }

        private void Passage(MusicTrackId track, string passage, string field)
        {
            // A score that can't be read has told its own mistake; the stage is played in silence.
            if (passage.Length > 0 && SoundBank.Find(MusicAddressableCatalog.GetAddress(track)) is MusicScore score
                && score.Passage(passage) is null)
                Say(field, $"'{passage}' is no passage of {track}");
        }

        private void Ground()
        {
            if (_stage.ground.Length == 0) Say("ground", "is empty");
            for (var i = 0; i < _stage.ground.Length; i++)
            {
                var piece = _stage.ground[i];
                if (piece.right - piece.left < 0.5f) Say($"ground[{i}]", "is narrower than half a unit");
                if (piece.thick <= 0) Say($"ground[{i}].thick", "is not above 0");
                // What vanishes must leave a lasting floor under its middle, at least 0.1 lower: a
                // piece with its top at 3 needs one at 2.9 or below.
                if (piece.vanishes && !HasFloor((piece.left + piece.right) / 2, piece.top - 0.1f))
                    Say($"ground[{i}].vanishes", "needs ground below");
            }
            // Nobody may fall out of the world.
            for (var x = 0f; x <= _stage.finish.X; x += 0.5f)
            {
                // The greatest float as the limit accepts a floor at any height. Only the first
                // hole is told, since a wide one would be repeated at every step.
                if (HasFloor(x, float.MaxValue)) continue;
                Say("ground", $"has a hole without a floor at x {x}");
                break;
            }
        }

        /// <summary>
        /// Vanishing pieces never count as a floor, so a hole covered by one alone is still a hole.
        /// </summary>
        private bool HasFloor(float x, float below) =>
            Array.Exists(_stage.ground, g => !g.vanishes && x >= g.left && x <= g.right && g.top <= below);

        private void Enemies()
        {
            // Names are compared letter by letter, so two that differ only in case are two names.
            var names = new HashSet<string>(StringComparer.Ordinal);
            for (var i = 0; i < _stage.enemies.Length; i++)
            {
                var enemy = _stage.enemies[i];
                // Written into the stage, where markers, calls and bridges find it. The number is
                // his place in the whole list, so the third enemy ends in -3 even if he is the
                // first of his kind, and moving him changes it.
                if (enemy.name.Length == 0) enemy.name = $"{enemy.enemy}-{i + 1}";
                // Done before the comparison below, so that the enemies before him have their ids
                // too.
                if (enemy.id.Length == 0) enemy.id = enemy.enemy;
                // An id names one row of the balance, so several enemies may share it only when
                // they are of the same kind.
                if (_stage.enemies.Take(i).Any(other => other.id == enemy.id && other.enemy != enemy.enemy))
                    Say($"enemies[{i}].id", $"'{enemy.id}' is that of another kind");
                if (enemy.hidden && enemy.calls.Length > 0) Say($"enemies[{i}].calls", "can never fire: he is hidden");
                if (!names.Add(enemy.name)) Say($"enemies[{i}].name", $"'{enemy.name}' is there twice");
                // For an unknown kind it can't be told whether he flies, so his place is then not
                // judged.
                if (EnemyKinds.Find(enemy.enemy) is not { } kind)
                    Say($"enemies[{i}].enemy", $"'{enemy.enemy}' is unknown: {EnemyKinds.Names}");
                else if (!kind.Flies) Stands(enemy.at, $"enemies[{i}].at");
                // The finish must lie far enough to the right of the master; one that lies before
                // him is refused as well.
                if (enemy.rank == EnemyRank.Boss && _stage.finish.X < enemy.at.X + Master.Bars + 2)
                    Say($"enemies[{i}].at", $"is a master's place, and less than {Master.Bars + 2} before the finish");
                // Giving a gate in the file is enough to make it count; the file need not switch
                // it on.
                if (enemy.gate is { } gate) gate.requirePrestigeGate = true;
            }
        }

        private void Path()
        {
            if (_stage.path.Length < 2) Say("path", "needs two points or more");
            // Starts at the second point, as each is measured against the one before, and no leg
            // may be shorter than 0.1.
            for (var i = 1; i < _stage.path.Length; i++)
                if (Vector2.Distance(_stage.path[i].at, _stage.path[i - 1].at) < 0.1f)
                    Say($"path[{i}].at", "is the place of the point before");
        }

        private void Zones()
        {
            for (var i = 0; i < _stage.zones.Length; i++)
            {
                var zone = _stage.zones[i];
                if (zone.size.X <= 0 || zone.size.Y <= 0) Say($"zones[{i}].size", "is not above 0");
                if (zone.kind == StageZoneKind.Booster && zone.booster is < 1 or > 5) Say($"zones[{i}].booster", "is not between 1 and 5");
                // A missing track is told as missing, and not a second time as one that isn't
                // loaded.
                if (zone.kind == StageZoneKind.Music && zone.track == MusicTrackId.None) Say($"zones[{i}].track", "is missing");
                else if (zone.kind == StageZoneKind.Music) Track(zone.track, $"zones[{i}].track");
                // Runs for zones of any kind, but does nothing where the passage is empty, as it
                // is by default.
                Passage(zone.track, zone.passage, $"zones[{i}].passage");
                if (zone.kind == StageZoneKind.Ambush) AreHidden(zone.enemies, $"zones[{i}].enemies");
            }
        }

        /// <summary>What names an enemy: the bridge that he holds, the help that he calls.</summary>
        private void Bonds()
        {
            // The holder must be there from the start and stand to the left of the bridge; a
            // hidden one is refused.
            foreach (var (i, piece) in _stage.ground.Index())
                if (piece.form == GroundForm.Drawbridge
                    && !Array.Exists(_stage.enemies, e => e.name == piece.heldBy && !e.hidden && e.at.X < piece.left))
                    Say($"ground[{i}].heldBy", $"'{piece.heldBy}' is no enemy who stands before the bridge");
            foreach (var (i, enemy) in _stage.enemies.Index())
                foreach (var (k, call) in enemy.calls.Index())
                {
                    // 0 is allowed and means his death. 1 is refused, for he would call while
                    // still unhurt.
                    if (call.below is < 0 or >= 1) Say($"enemies[{i}].calls[{k}].below", "is not between 0 and 1");
                    AreHidden(call.enemies, $"enemies[{i}].calls[{k}].enemies");
                }
            // The names that some call or ambush brings. AreHidden makes sure that whoever is
            // called is hidden; the loop below asks the reverse, because a hidden enemy whom
            // nobody calls would never appear.
            var called = _stage.enemies.SelectMany(enemy => enemy.calls).SelectMany(call => call.enemies)
                .Concat(_stage.zones.Where(zone => zone.kind == StageZoneKind.Ambush).SelectMany(zone => zone.enemies)).ToHashSet();
            foreach (var (i, enemy) in _stage.enemies.Index())
                if (enemy.hidden && !called.Contains(enemy.name)) Say($"enemies[{i}]", "is hidden, and no ambush or call brings him");
        }

        private void AreHidden(string[] names, string field)
        {
            if (names.Length == 0) Say(field, "is empty");
            // A name that is unknown and one whose enemy is not hidden give the same mistake.
            foreach (var name in names)
                if (!Array.Exists(_stage.enemies, e => e.name == name && e.hidden))
                    Say(field, $"'{name}' is no hidden enemy of this stage");
        }

        private void Stands(Vector2 at, string field)
        {
            // GroundBelow allows a place to lie up to 0.05 under the top. With ground at 0, a
            // place at 0.6 stands, one at 0.8 hangs in the air, and one at -0.1 finds no ground
            // there.
            if (!(_stage.GroundBelow(at) is { } ground && at.Y - ground.top < Headroom)) Say(field, "is not on the ground");
        }
    }
}
