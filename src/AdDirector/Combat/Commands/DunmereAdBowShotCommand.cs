/*
 * Plays one bow shot over several frames: the arrow is taken and the animation begins, the shot is
 * heard and seen after the hero's impact delay, and damage falls when the travel time is over. The
 * effects follow the result that ApplyDamage gives back.
 */
namespace AdDirector;

/// <summary>The hero shoots one of his arrows at somebody. No booster doubles it.</summary>
public sealed class DunmereAdBowShotCommand : AdCommand
{
    public string? heroActorId = DunmereAdCombatActor.HeroId;
    public string? targetActorId = "enemy";
    public int damage = 25;
    public string? shotAnimation = "shoot";
    public string? shotVfxId = "dm.arrow.shot";
    public string? impactVfxId = "dm.arrow.impact";
    public string? shotSoundId = "dm.arrow.shot";
    public string? hitSoundId = "dm.hit";
    public string? deathSoundId = "dm.death";
    public float travelDuration = 0.25f;

    public override IEnumerator Execute(AdPlaybackContext context)
    {
        // No arrow left, or one of the two missing: the command ends without a shot and costs
        // nothing.
        if (context.FindFighter(heroActorId) is not { arrows: > 0 } hero || context.FindFighter(targetActorId) is not { } target)
            yield break;
        // Paid before the first wait, so another shot begun meanwhile already sees the smaller
        // number.
        hero.arrows--;
        hero.PlayAnimation(shotAnimation);
        yield return AdWaitCommand.For(hero.AttackImpactDelay);

        context.PlaySound(shotSoundId.Or("dm.arrow.shot"));
        context.Adapter.PlayVfx(shotVfxId, hero.Object.WorldPosition);
        yield return AdWaitCommand.For(travelDuration);

        // Decided on impact and not at the start, so protection that the target gained during the
        // flight still counts.
        var result = target.ApplyDamage(damage, allowCrit: true, hero.critPercent);
        context.ShowHit(hero, target, result, hitSoundId);
        context.Adapter.PlayVfx(impactVfxId, target.ImpactPoint);
        if (result.Killed) context.ShowDeath(target, deathSoundId);
    }
}
