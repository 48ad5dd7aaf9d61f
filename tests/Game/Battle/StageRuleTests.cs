/*
 * Plays the real stages and checks the rules that belong to single ones, along with the gates and
 * the length of whole battles. Most tests call Begin, which loads a stage, moves the hero and
 * leaves one kind of enemy active, and then go on with Until and Frames. The tests of gates and
 * battle length let BattleRun.Play run the battle and read its report. Stage numbers count from 1
 * here, while BattleRun takes an index from 0, hence the many subtractions.
 */
using System.Numerics;

namespace Dunmere.Tests.Battle;

/// <summary>What each stage has that no other has, played on the real stages.</summary>
public sealed class StageRuleTests : BattleTest
{
    private static float HeroX => Hero.Object.WorldPosition.X;

    /// <summary>Begins a stage with a hero who is hard to kill, at the given place, and with only the enemies of one kind.</summary>
    private static Enemy[] Begin(int stage, Vector2 at, string kind = "", int attack = 1)
    {
        (Logic.HP, Logic.DEF, Logic.ATK) = (100_000, 0, attack);
        // The hero's stats are set before the load, so the battle begins with them.
        BattleRun.Load(stage - 1);
        // He is moved only after he has begun to run from the start.
        Until(() => HeroX > 0.1f);
        Hero.Object.WorldPosition = at;
        // Kinds are compared by id, so the empty default leaves nobody. Enemies who are still
        // hidden are not found here and can come later from an ambush or a call. The list is made
        // first because switching enemies off changes what the search goes through.
        foreach (var other in Scenes.FindAll<Enemy>().Where(e => e.id != kind).ToList()) other.Object.Active = false;
        // Sorted from left to right; tests that take the first one rely on getting the leftmost.
        return [.. Scenes.FindAll<Enemy>().OrderBy(e => e.Object.WorldPosition.X)];
    }

    private static bool IsHurt() => HeroHealth.Current < HeroHealth.Maximum;

    [Fact]
    public void Everybody_who_is_placed_in_a_stage_has_a_row_in_the_balance()
    {
        // Rows count stages from 0 and files from 1. The comparison uses the id, so an enemy with
        // an id of his own needs a row of his own.
        var rows = AssetFiles.Read<EnemyBalanceAsset>(EnemyBalanceAsset.File).enemies;
        for (var stage = 0; StageFiles.Exists(stage + 1); stage++)
            Assert.None(StageFiles.Read(stage + 1).enemies.Select(e => e.id)
                .Except(rows.Where(r => r.stage == stage).Select(r => r.name)));
    }

    [Fact]
    public void Nobody_is_shoved_off_the_stage_behind_its_start()
    {
        Begin(1, new(-15, 0));
        Hero.Get<Body>()!.Throw(-30, 0.5f);
        Frames(120);
        // The height rules out a fall, and the limit of -20 allows him five units behind the place
        // where he was put.
        Assert.True(Hero.Object.WorldPosition.Y > -1 && HeroX > -20, $"He is at {Hero.Object.WorldPosition}.");
    }

    [Theory]
    [InlineData("in a pit", 15, "brute-15", 161.4f, -2.6f, 155, 0)]
    [InlineData("behind a raised bridge", 16, "brute-16", 162.6f, 1.2f, 168, 1.2f)]
    public void The_hero_does_not_wait_for_ever_on_a_foe_who_cannot_get_at_him(string where, int stage, string kind, float foeX,
        float foeY, float heroX, float heroY)
    {
        var foe = Begin(stage, new(-15, 0), kind)[0];
        var health = foe.Get<FighterHealth>()!;
        // Far more health than the hero can take off, so the foe cannot simply die and clear the
        // way.
        health.Current = health.Maximum = 1_000_000;
        Hero.Object.WorldPosition = foe.Object.WorldPosition - new Vector2(6, 0);
        // The fight must have begun before both are moved apart, since the test is about a hero
        // already engaged with a foe.
        Until(() => health.Current < health.Maximum || IsHurt());
        (foe.Object.WorldPosition, Hero.Object.WorldPosition) = (new(foeX, foeY), new(heroX, heroY));
        Frames(400);
        // The first 400 frames let things settle. In the next 400 he must either lose health or
        // have got 20 units past the foe, which is 181.4 for the pit.
        var before = HeroHealth.Current;
        Frames(400);
        Assert.True(HeroHealth.Current < before || HeroX > foeX + 20, $"He stands at {HeroX}, for a foe {where}.");
    }

    [Fact]
    public void A_drawbridge_bars_the_way_until_its_own_winch_is_broken()
    {
        // From left to right, so the first winch holds the bridge that stops him at 26 to 28. The
        // second one is broken first to show that a foreign winch opens nothing here.
        var winches = Begin(1, new(16, 0), "winch");
        // Out of his way, so that nothing but the bridge stops him.
        winches[0].Object.WorldPosition = new(-10, 0);
        winches[1].Get<FighterHealth>()!.Kill();
        Frames(250);
        Assert.InRange(HeroX, 26, 28);

        winches[0].Get<FighterHealth>()!.Kill();
        Until(() => HeroX > 60, limit: 10);
    }

    [Fact]
    public void A_gargoyle_hits_the_hero_while_he_is_still_down_in_the_court()
    {
        Begin(2, new(1, 0), "gargoyle");
        Until(IsHurt, limit: 5);
        Assert.True(HeroX < 22, $"He was first hit at {HeroX}.");
    }

    [Fact]
    public void The_ball_of_a_mortar_comes_down_on_the_hero_who_has_run_up_to_it()
    {
        Begin(3, new(158, 0), "mortar");
        Until(IsHurt, limit: 4);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(100_000, false)]
    public void A_snowball_rolls_down_and_bursts_on_a_hero_who_cannot_break_it(int attack, bool hurts)
    {
        var ball = Begin(5, new(1, 0), "snowball", attack)[0];
        Until(() => !ball.Get<Character>()!.IsAlive, limit: 6);
        // The ball ends dead on the ground in both cases; only the harm to the hero tells them
        // apart.
        Assert.Equal(0, ball.Object.WorldPosition.Y, tolerance: 0.3);
        Assert.Equal(hurts, IsHurt());
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("wisp", true)]
    public void Only_who_stops_on_the_vanishing_stones_falls_into_the_fire(string met, bool burns)
    {
        Begin(6, new(36, 0), met);
        var burnt = false;
        // Only ticks count as burning, so a plain hit by the wisp does not pass for the fire.
        HeroHealth.DamageTaken += taken => burnt |= taken.Hit.IsTick;
        Until(() => HeroX > 76 || burnt, limit: 10);
        Assert.Equal(burns, burnt);
    }

    [Fact]
    public void The_warlord_calls_his_guards_as_he_weakens_and_each_of_them_once()
    {
        var health = Begin(7, new(1, 0), "warlord")[0].Get<FighterHealth>()!;
        // Calls come between 0.7 and 0.6 and between 0.5 and 0.3. The shares 0.5 and 0.1 add
        // nobody, which shows that a call is not repeated. One is taken off the count for the
        // warlord himself.
        foreach (var (share, guards) in new[] { (0.7f, 0), (0.6f, 1), (0.5f, 1), (0.3f, 3), (0.1f, 3) })
        {
            health.Current = (int)(health.Maximum * share);
            Frames(3);
            Assert.Equal(guards, Scenes.FindAll<Enemy>().Count() - 1);
        }
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_leech_heals_by_its_bites_unless_the_hero_is_protected(bool isProtected, bool heals)
    {
        var leech = Begin(8, new(16, 0), "leech")[0].Get<FighterHealth>()!;
        // Half the health leaves room to heal; a full leech could show no gain.
        var wounded = leech.Current = leech.Maximum / 2;
        HeroHealth.IsInvulnerable = isProtected;
        Frames(200);
        Assert.Equal(heals, leech.Current > wounded);
    }

    [Fact]
    public void Each_bite_gives_a_leech_less_than_the_one_before_so_that_the_weakest_hero_is_not_held_for_ever()
    {
        var leech = Begin(8, new(16, 0), "leech")[0].Get<FighterHealth>()!;
        var gains = new List<int>();
        for (var frame = 0; frame < 3000 && gains.Count < 4; frame++)
        {
            (HeroHealth.Current, leech.Current) = (HeroHealth.Maximum, leech.Maximum / 4);
            Frames(1);
            if (leech.Current > leech.Maximum / 4) gains.Add(leech.Current - leech.Maximum / 4);
        }
        Assert.Equal(4, gains.Count);
        Assert.True(gains[3] < gains[0] * 0.6, string.Join(", ", gains));
    }

    [Fact]
    public void A_ghost_rises_when_its_skeleton_is_beaten_and_not_before()
    {
        var skeleton = Begin(9, new(16, 0), "skeleton")[0].Get<FighterHealth>()!;
        // Nearly dead is not enough: no wisp may be there until the skeleton is killed.
        skeleton.Current = 20;
        Frames(3);
        Assert.DoesNotContain(Scenes.FindAll<Enemy>(), e => e.id == "wisp");
        skeleton.Kill();
        Frames(3);
        Assert.Single(Scenes.FindAll<Enemy>(), e => e.id == "wisp");
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("harpy", true)]
    public void Who_is_stopped_on_the_high_road_falls_to_the_low_one(string met, bool falls)
    {
        // The elite harpy is taken out so that only the others can stop him. With nobody left the
        // list is empty and nothing happens.
        Begin(10, new(125, 0), met).FirstOrDefault(e => e.rank == EnemyRank.Elite)?.Object.Active = false;
        Until(() => HeroX > 176 || Hero.Object.WorldPosition.Y < -1, limit: 15);
        // The wait ends past 176 or below -1, so a smaller X means that he fell.
        Assert.Equal(falls, HeroX < 176);
    }

    [Fact]
    public void A_chamber_holds_the_hero_on_both_sides_until_its_keeper_is_dead()
    {
        var keeper = Begin(11, new(18, 0), "tinman").First(tinman => tinman.Object.WorldPosition.X > 29);
        // The keeper is switched off too but not dead, so the chamber stays shut while nobody in
        // it fights the hero.
        foreach (var tinman in Scenes.FindAll<Enemy>().ToList()) tinman.Object.Active = false;
        Until(() => HeroX > 29, limit: 3);
        Hero.Get<Body>()!.Throw(-40, 0.5f);
        Frames(25);
        // Thrown back, he is held at the near side; after 300 more frames he stands at the far
        // side, between 47 and 50.
        Assert.InRange(HeroX, 25, 28);
        Frames(300);
        Assert.InRange(HeroX, 47, 50);

        keeper.Object.Active = true;
        keeper.Get<FighterHealth>()!.Kill();
        Until(() => HeroX > 60, limit: 6);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_sapper_blows_up_at_the_end_of_his_fuse_unless_he_is_beaten_first(bool isBeaten)
    {
        var sapper = Begin(12, new(34, 6), "sapper")[0];
        var character = sapper.Get<Character>()!;
        // Waits until the fuse is nearly burnt, so a kill here comes at the last moment. The 30
        // frames after it cover the rest of the fuse.
        Until(() => Gather.ShareOf(sapper.Get<Brain>()!) > 0.9f, limit: 5);
        if (isBeaten) sapper.Get<FighterHealth>()!.Kill();
        Frames(30);
        // The sapper is dead either way; the hero is hurt only if the fuse ran out.
        Assert.Equal((false, !isBeaten), (character.IsAlive, IsHurt()));
    }

    /// <summary>
    /// The goal is 25 units beyond the start in both cases: 36 to 61 and 87 to 112.
    /// </summary>
    [Theory]
    [InlineData(4, 36, 2, 61)]
    [InlineData(13, 87, 0, 112)]
    public void The_hero_does_not_run_on_with_somebody_at_his_back(int stage, float x, float y, float farEnough)
    {
        // Only those are left who lie in ambush.
        Begin(stage, new(x, y), attack: 950);
        Until(() => HeroX > farEnough, limit: 20);
        Assert.DoesNotContain(Scenes.FindAll<Enemy>(), e => e.Get<Character>()!.IsAlive && e.Object.WorldPosition.X < HeroX);
    }

    [Fact]
    public void A_worm_is_hurt_only_above_the_sand_and_ice_keeps_it_there()
    {
        var worm = Begin(13, new(1, 0), "worm")[0];
        var health = worm.Get<FighterHealth>()!;
        // A probe that costs a point of health whenever it takes effect. Until calls it again and
        // again, so the worm loses a little with each success.
        bool Bleeds()
        {
            var before = health.Current;
            health.Damage(1, null, 0, 0, Vector2.Zero);
            return health.Current < before;
        }

        Frames(5);
        Assert.False(Bleeds());
        Until(Bleeds, limit: 6);
        Until(() => !Bleeds(), limit: 3);
        Until(Bleeds, limit: 3);
        // Frozen just after a probe has worked, so it is above the sand. It came up and went down
        // before within the limits above, and after 100 frames it must still be up.
        worm.Get<Character>()!.Freeze();
        Frames(100);
        Assert.True(Bleeds());
    }

    [Fact]
    public void A_worm_takes_its_health_bar_below_the_sand_and_leaves_its_heap_where_it_is_beaten()
    {
        var worm = Begin(13, new(118, 0), "worm").Single(e => e.rank == EnemyRank.Elite);
        var health = worm.Get<FighterHealth>()!;
        var bar = health.Bar!.Icon!;
        Frames(5);
        Assert.False(bar.IsShown);
        Until(() => bar.IsShown, limit: 8);
        Until(() => !bar.IsShown, limit: 3);
        // A whole round of hidden, shown, hidden and shown is seen first, so the kill falls in a
        // moment above the sand.
        Until(() => bar.IsShown, limit: 3);

        var place = worm.Object.WorldPosition;
        health.Kill();
        Frames(60);
        Assert.False(worm.Object.Active);
        // The worm itself is switched off by now, so the heap must be a rig of its own, at exactly
        // the place noted before the kill.
        Assert.Contains(Scenes.FindAll<CharacterRig>(), rig => rig.DrawingName == "worm" && rig.Object.WorldPosition == place);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_snapper_pricks_the_swordsman_unless_it_is_frozen(bool isFrozen)
    {
        var snapper = Begin(14, new(21, 0), "snapper")[0];
        var health = snapper.Get<FighterHealth>()!;
        // With its brain off the snapper does not attack, so harm to the hero can only come from
        // his own stroke.
        snapper.Get<Brain>()!.Enabled = false;
        if (isFrozen) snapper.Get<Character>()!.Freeze();
        Frames(3);
        Until(() => health.Current < health.Maximum, limit: 4);
        Assert.Equal(!isFrozen, IsHurt());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_imp_mends_his_guard_unless_he_is_frozen(bool isFrozen)
    {
        var guard = Begin(15, new(-15, 0), "grunt")[0].Get<FighterHealth>()!;
        // Begin has switched the imps off along with the others, so the search must include
        // inactive ones.
        var imp = Scenes.FindAll<Enemy>(includeInactive: true).First(e => e.id == "imp");
        imp.Object.Active = true;
        Frames(3);
        // Frozen before the guard is wounded, so not a single mending can slip in and the health
        // stays at exactly 10.
        if (isFrozen) imp.Get<Character>()!.Freeze();
        guard.Current = 10;
        Frames(60);
        Assert.Equal(isFrozen, guard.Current == 10);
        // The snowflake asks for ice where it helps.
        Assert.Equal(!isFrozen, Mender.Protects(guard.Get<Character>()!));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_cloud_strikes_only_a_hero_who_stops(bool stops)
    {
        Begin(16, new(1, 0), "cloud");
        for (var frame = 0; frame < 400; frame++)
        {
            // Sets him back to 30 each time he gets past it, which holds him in place without
            // touching his stats.
            if (stops && HeroX > 30) Hero.Object.WorldPosition = new(30, 0);
            Frames(1);
        }
        Assert.Equal(stops, IsHurt());
    }

    [Fact]
    public void A_mimic_lies_still_until_the_hero_is_upon_it_and_bites_at_once()
    {
        var mimic = Begin(17, new(14, 0), "mimic")[0];
        Until(() => HeroX > 25);
        // The exact place shows that the mimic has not moved while the hero came within six units.
        Assert.Equal((31f, false), (mimic.Object.WorldPosition.X, IsHurt()));
        Until(IsHurt, limit: 0.6);
    }

    [Theory]
    [InlineData(11, 1)]
    [InlineData(13, 2)]
    [InlineData(15, 3)]
    [InlineData(17, 4)]
    [InlineData(18, 4)]
    public void A_gate_holds_against_any_strength_until_its_own_rebirth(int stage, int level)
    {
        (Logic.HP, Logic.ATK, Logic.LevelItemAvailable, Logic.PrestigeLevel) = (1_000_000, 100_000, stage - 1, level - 1);
        // One level short, even 100,000 attack must lose. The second run changes only the level
        // and must win.
        Assert.False(BattleRun.Play(stage - 1, limit: 70).Won);
        Logic.PrestigeLevel = level;
        Assert.True(BattleRun.Play(stage - 1, limit: 70).Won);
    }

    /// <summary>
    /// Normal enemies are left out, so they may share an id.
    /// </summary>
    [Fact]
    public void No_two_stages_share_the_stored_keys_of_an_elite_or_a_master() =>
        Assert.Distinct(Enumerable.Range(1, StageFiles.Count)
            .SelectMany(n => StageFiles.Read(n).enemies.Where(e => e.rank != EnemyRank.Normal).Select(e => e.id)));

    [Theory]
    [InlineData(8, 220)]
    [InlineData(9, 220)]
    [InlineData(10, 400)]
    [InlineData(11, 400)]
    [InlineData(12, 540)]
    [InlineData(13, 950)]
    [InlineData(14, 1000)]
    [InlineData(15, 1340)]
    [InlineData(16, 1800)]
    [InlineData(17, 2400)]
    [InlineData(18, 3200)]
    public void A_hero_who_is_up_to_a_later_stage_wins_it_in_45_to_90_seconds(int stage, int attack)
    {
        (Logic.HP, Logic.DEF, Logic.ATK) = (attack * 8, 0, attack);
        // Meets the gate of the stage's master exactly; without a gate the level is 0.
        Logic.PrestigeLevel = StageFiles.Read(stage).Master!.gate?.requiredPrestigeLevel ?? 0;
        // The limit is the upper bound of the 90 seconds: a longer battle ends without a victory.
        var report = BattleRun.Play(stage - 1, limit: 90);
        Assert.True(report is { Won: true, Seconds: >= 45 }, report.ToString());
        Assert.None(Errors);
    }

    [Theory]
    [InlineData(1, "chief", 1)]
    [InlineData(2, "knight", 2)]
    [InlineData(3, "crab", 2)]
    [InlineData(4, "stump", 2)]
    [InlineData(5, "yeti", 3)]
    [InlineData(6, "drake", 1)]
    [InlineData(7, "warlord", 3)]
    [InlineData(8, "ferryman", 2)]
    [InlineData(9, "sexton", 2)]
    [InlineData(10, "judge", 3)]
    [InlineData(11, "horologe", 2)]
    [InlineData(12, "spider", 3)]
    [InlineData(13, "scorpion", 3)]
    [InlineData(14, "witch", 2)]
    [InlineData(15, "smith", 3)]
    [InlineData(16, "hound", 3)]
    [InlineData(17, "miser", 2)]
    [InlineData(18, "king", 3)]
    public void A_champion_lands_each_of_his_weapons_and_is_never_run_past(int stage, string kind, int weapons)
    {
        // The place is looked up by enemy, but Begin keeps enemies by id, so a champion's id must
        // equal his kind.
        var place = StageFiles.Read(stage).enemies.Single(e => e.enemy == kind).at;
        var champion = Begin(stage, place - new Vector2(16, 0), kind)[0];
        var health = champion.Get<FighterHealth>()!;
        // The hero's attack is 1, so the champion outlasts the 4000 frames and has time for all
        // his weapons.
        health.Current = health.Maximum = 100_000;
        var landed = new HashSet<string>();
        // Counts names: that of the weapon the hit came from, or of the instigator itself where no
        // weapon stands above it. Two weapons with one name would count once.
        HeroHealth.DamageTaken += taken => landed.Add((taken.Hit.Instigator!.GetInParents<Weapon>()?.Object ?? taken.Hit.Instigator).Name);
        Frames(4000);
        Assert.Equal(weapons, landed.Count);
        Assert.False(Universe.instance!.IsWon);
        Assert.InRange(HeroX - champion.Object.WorldPosition.X, -15, 15);
    }
}
