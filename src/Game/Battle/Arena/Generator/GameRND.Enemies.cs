/*
 * Chooses, loads and arms the enemies of an arena. Populate draws an index for each place in front
 * of the door, has the content prepared, activates it, and fills the groups first and the single
 * places after them. Only when all of that succeeds is the selection committed; otherwise it is
 * rolled back and the arena is marked as failed, which Build checks next. The strength of the
 * enemies comes from the stat snapshot in Logic and the cycle's tier, so the snapshot must be
 * taken before Populate runs.
 */
using System.Collections;
using Content = Dunmere.ArenaEnemyAddressableRuntime;

namespace Dunmere;

// The enemies are measured against the hero as he was when he first entered this arena: who loses can grow and come back.
public sealed partial class GameRND
{
    private const float AttemptSeconds = 120, DamageShare = 0.15f;

    /// <summary>
    /// Grows in a straight line with the tier, and tier 1 gives the bare start value. A start of 1
    /// and a growth of 0.2 would give 1.4 at tier 3.
    /// </summary>
    public static float GetArenaCycleHealthMultiplier() =>
        (DataManager.instance?.GetArenaCycleHealthStartMultiplier() ?? DataManager.DefaultArenaCycleHealthStartMultiplier)
        + (DataManager.instance?.GetArenaCycleHealthGrowthPerTier() ?? DataManager.DefaultArenaCycleHealthGrowthPerTier)
        * (Logic.ArenaCycleTier - 1);

    public static float GetArenaCycleDamageMultiplier() =>
        (DataManager.instance?.GetArenaCycleDamageStartMultiplier() ?? DataManager.DefaultArenaCycleDamageStartMultiplier)
        + (DataManager.instance?.GetArenaCycleDamageGrowthPerTier() ?? DataManager.DefaultArenaCycleDamageGrowthPerTier)
        * (Logic.ArenaCycleTier - 1);

    /// <summary>
    /// Build calls this only while Logic.NewArena is set, and clears that flag only after the
    /// enemies stand. A retry after a defeat therefore meets the same numbers, even if the hero has
    /// gained levels.
    /// </summary>
    private static void TakeStatSnapshot() =>
        (Logic.hpArena, Logic.atkArena, Logic.defArena) = DataManager.ComputeFinalStats(
            (Logic.GetConcreteHP(Logic.Level), Logic.GetConcreteATK(Logic.Level), Logic.GetConcreteDEF(Logic.Level)));

    private IEnumerator Populate(float doorX)
    {
        if (!Content.IsManifestLoaded)
        {
            FailArenaContent("Arena enemy manifest was not prepared before the scene started. " + Content.LastError);
            yield break;
        }
        // Held in locals because the loading spans frames: preparing, activating, committing and
        // rolling back must all name the same selection.
        var (number, tier) = (Number, Logic.ArenaCycleTier);
        // Places are dropped before the draw, so the number in a draw's name is the position among
        // the places that remain.
        var places = KeepBefore(doorX, enemies);
        var groups = KeepBefore(doorX, enemiesRun);
        int[] ravo = [.. places.Select((_, i) => DrawRavoEnemy(i, Content.RavoEnemyCount))];
        int[] run = [.. groups.Select((_, i) => DrawRunEnemy(i, Content.RunEnemyCount))];

        IsPreparingContent = true;
        // The wait can also end by cancelling or giving up, so readiness is asked again below.
        yield return Load(() => Content.PrepareSelection(number, tier, ravo, run), () => Content.IsPreparedOrCurrent(number, tier));
        IsPreparingContent = false;

        // Stops at the first failure: nothing is activated unless prepared, and the single places
        // are filled only if the groups gave no error.
        var failure = !Content.IsPreparedOrCurrent(number, tier)
            ? "Arena seed-selected enemy content did not become ready. " + Content.LastError
            : !Content.ActivatePreparedSelection(number, tier)
            ? "Arena seed-selected enemy content could not be activated. " + Content.LastError
            : Fill(groups, run) ?? Fill(places, ravo);
        // A failed commit leaves failure null, which is why the message below has a text of its
        // own for that case.
        if (failure is null && Content.CommitActivatedSelection(number, tier)) yield break;
        Content.RollbackActivatedSelection(number, tier);
        FailArenaContent(failure ?? "Arena seed-selected enemy content could not commit after spawning.");
    }

    /// <summary>
    /// Switches off what stands level with the door or beyond it, and returns the rest in its old
    /// order. Places that were already inactive are left out too.
    /// </summary>
    private static T[] KeepBefore<T>(float doorX, T[] places) where T : Component
    {
        foreach (var place in places)
            if (place.Object.ActiveInHierarchy && place.Object.WorldPosition.X >= doorX) place.Object.Active = false;
        return Array.FindAll(places, place => place.Object.ActiveInHierarchy);
    }

    private IEnumerator Load(Func<IEnumerator> prepare, Func<bool> ready)
    {
        // The menu runs the loading if there is one. Otherwise the flow runs by itself, with
        // AskNobody in place of a question to the player.
        return MenuManager.instance.Alive()?.LoadContentStep(prepare, ready, Content.CancelPreparedSelection, IsCancelled, GiveUp)
            ?? new ContentLoadFlow().Run(prepare, ready, IsCancelled, AskNobody, seconds => ContentLoadPolicy.Delay(seconds, IsCancelled),
                Content.CancelPreparedSelection, null, AttemptSeconds);

        bool IsCancelled() => !IsActiveAndEnabled || HasFailed;

        static void GiveUp() => FailArenaContent("Arena content could not be prepared.");

        static void AskNobody(int attempt, Action? retry)
        {
            // An offered retry has nobody to accept it, so it counts as giving up. That sets
            // HasFailed, which in turn makes IsCancelled true.
            if (retry is not null) GiveUp();
        }
    }

    /// <summary>Returns what went wrong, if anything.</summary>
    private static string? Fill(ArenaHiddenEnemy[] groups, int[] indices)
    {
        var rules = DataManager.instance;
        foreach (var (group, index) in groups.Zip(indices))
        {
            Arm(group.Object, rules?.GetArenaRunEnemyHealthMultiplier() ?? 1, rules?.GetArenaRunEnemyDamageMultiplier() ?? 1,
                between: 0.75f, delay: 0.2f, experience: 1);
            if (!Content.TryGetRunEnemy(index, out var template)) return $"Arena run enemy is missing at index {index}.";
            group.ManualUpdate(template);
        }
        return null;
    }

    private static string? Fill(AreanEnemyRavo[] places, int[] indices)
    {
        var rules = DataManager.instance;
        foreach (var (place, index) in places.Zip(indices))
        {
            if (!Content.TryGetRavoEnemy(index, out var template)) return $"Arena ravo enemy is missing at index {index}.";
            var enemy = template.Create();
            enemy.Get<Enemy>()?.SetArena();
            // Armed before it is added to its place, so it joins the arena with these values
            // already set.
            Arm(enemy, rules?.GetArenaRavoEnemyHealthMultiplier() ?? 1, rules?.GetArenaRavoEnemyDamageMultiplier() ?? 1,
                between: 0.5f, delay: 0.1f, experience: 15);
            place.Object.Children.Add(enemy);
        }
        return null;
    }

    private static void Arm(SceneObject target, float health, float damage, float between, float delay, int experience) =>
        target.Send<IArenaEnemy>(enemy =>
        {
            // Health follows the hero's attack: with an attack of 50, a factor of 4 and a cycle
            // multiplier of 1.5, the enemy gets 300. The cast drops any fraction.
            enemy.SetHealthEnemy((int)(GetArenaCycleHealthMultiplier() * (health * Logic.atkArena)));
            // Damage follows what the hero can bear: 1000 health and 200 defence give 180 when
            // both factors are 1. The sum is made as long, so that two large stats cannot overflow
            // an int.
            enemy.SetDamage((int)(GetArenaCycleDamageMultiplier() * (damage * (((long)Logic.hpArena + Logic.defArena) * DamageShare))));
            enemy.SetDamageFrequency(between);
            enemy.SetDelayBeforeUse(delay);
            enemy.SetXP(experience);
        });
}
