namespace AdDirector;

/// <summary>The effects, sounds and chances of a staged fight.</summary>
public sealed record DunmereAdFightSettings
{
    public string? enemyAttackAnimation = "attack";
    public string? enemyHitVfxId = "dm.hit.alt";
    public string? leechVfxId = "dm.leech";
    public float leechProcChance = 0.3f;
    public float burnProcChance = 0.3f;
    public string? burnVfxId = "dm.burn";
    public string? freezeVfxId = "dm.freeze";
    public string? deathVfxId = "dm.death";

    /// <summary>Of the hero's being hit.</summary>
    public string? heroHitSoundId = "dm.hit";

    public string? enemyHitSoundId = "dm.hit";
    public string? deathSoundId = "dm.death";
    public string? projectileShotSoundId = "dm.arrow.shot";
    public string? freezeSoundId = "dm.freeze";
    public string? invincibleSoundId = "dm.invincible";

    /// <summary>A blank id becomes the usual one. Only the effects of leech, burn and death can be left out that way.</summary>
    internal DunmereAdFightSettings WithFallbacks()
    {
        var usual = new DunmereAdFightSettings();
        return this with
        {
            enemyAttackAnimation = enemyAttackAnimation.Or(usual.enemyAttackAnimation!),
            enemyHitVfxId = enemyHitVfxId.Or(usual.enemyHitVfxId!),
            freezeVfxId = freezeVfxId.Or(usual.freezeVfxId!),
            heroHitSoundId = heroHitSoundId.Or(usual.heroHitSoundId!),
            enemyHitSoundId = enemyHitSoundId.Or(usual.enemyHitSoundId!),
            deathSoundId = deathSoundId.Or(usual.deathSoundId!),
            projectileShotSoundId = projectileShotSoundId.Or(usual.projectileShotSoundId!),
            freezeSoundId = freezeSoundId.Or(usual.freezeSoundId!),
            invincibleSoundId = invincibleSoundId.Or(usual.invincibleSoundId!),
        };
    }
}
