/*
 * Gives the commands short ways to find a fighter and to show a hit or a death. Sounds and damage
 * numbers go through the context's Adapter and are left out when it is not a DunmereAdAdapter, so
 * a script still plays its course without them.
 */
namespace AdDirector;

/// <summary>What the commands of a scripted fight ask of their run.</summary>
internal static class AdCommandContext
{
    /// <summary>
    /// Null both for an unknown id and for an actor of another kind, so callers need only one
    /// check.
    /// </summary>
    public static DunmereAdCombatActor? FindFighter(this AdPlaybackContext context, string? actorId) =>
        context.TryGetActor(actorId, out var actor) ? actor as DunmereAdCombatActor : null;

    public static void PlaySound(this AdPlaybackContext context, string soundId) =>
        (context.Adapter as DunmereAdAdapter)?.PlaySound(soundId, 1);

    /// <summary>Number and sound.</summary>
    public static void ShowHit(this AdPlaybackContext context,
        DunmereAdCombatActor attacker, DunmereAdCombatActor defender, DunmereAdDamageResult result, string? soundId)
    {
        (context.Adapter as DunmereAdAdapter)?.PresentDamage(attacker, defender, result);
        context.PlaySound(soundId.Or("dm.hit"));
    }

    /// <summary>
    /// Only sound and hiding; the death animation has already been started by ApplyDamage.
    /// </summary>
    public static void ShowDeath(this AdPlaybackContext context, DunmereAdCombatActor dead, string? soundId)
    {
        context.PlaySound(soundId.Or("dm.death"));
        dead.HideVisualAfter(dead.DeathVisualHideDelay);
    }
}
