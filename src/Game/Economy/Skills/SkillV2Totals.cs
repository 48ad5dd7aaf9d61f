/*
 * Holds the running sums of skill effects, one field for each effect type, filled by repeated
 * calls of Add. It is a struct that changes itself, so Add must be called on the variable that
 * keeps the sums; on a copy the addition is lost.
 */
namespace Dunmere;

/// <summary>What all active skills add together.</summary>
public record struct SkillV2Totals(int hpPercent, int atkPercent, int defPercent, int xpPercent, int critPercent, int regenPercent,
    int leechPercent, int burnPercent, int arrowFlat, int frozenCharges, int invincibleCharges, int frozenDurationSeconds,
    int invincibleDurationSeconds)
{
    public void Add(SkillEffectValue effect)
    {
        // Values are added as they are, so 10 and 5 percent make 15, in whatever order they come.
        // A type without a case changes nothing.
        switch (effect.type)
        {
            case SkillEffectType.HPPercent: hpPercent += effect.value; break;
            case SkillEffectType.ATKPercent: atkPercent += effect.value; break;
            case SkillEffectType.DEFPercent: defPercent += effect.value; break;
            case SkillEffectType.XPPercent: xpPercent += effect.value; break;
            case SkillEffectType.CritPercent: critPercent += effect.value; break;
            case SkillEffectType.RegenPercent: regenPercent += effect.value; break;
            case SkillEffectType.LeechPercent: leechPercent += effect.value; break;
            case SkillEffectType.BurnPercent: burnPercent += effect.value; break;
            case SkillEffectType.ArrowFlat: arrowFlat += effect.value; break;
            case SkillEffectType.FrozenCharges: frozenCharges += effect.value; break;
            case SkillEffectType.InvincibleCharges: invincibleCharges += effect.value; break;
            // Durations add up too: effects of 2 and 3 seconds make 5, not the longer of the two.
            case SkillEffectType.FrozenDurationSeconds: frozenDurationSeconds += effect.value; break;
            case SkillEffectType.InvincibleDurationSeconds: invincibleDurationSeconds += effect.value; break;
        }
    }
}
