/*
 * Gives the hero back a share of his full shield on touch, the share being the value of a prestige
 * perk; without that perk the anvil and its picture are switched off at creation.
 */
namespace Dunmere;

/// <summary>An anvil by the road mends the hero's shield, for players who own that power.</summary>
public sealed class AnvilTrigger : Component
{
    private const PrestigePerkEffectKey Perk = PrestigePerkEffectKey.UnlockAnvilsRestoreDef;

    public bool hideAfterUse = true;
    public Animator? ani;

    private static int Percent => DataManager.instance?.GetPrestigeEffectValue(Perk) ?? 0;

    protected override void OnCreated()
    {
        if (Percent > 0) return;
        Object.Active = false;
        if (ani is not null) ani.Object.Active = false;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (!other.IsHero() || other.Object.GetInParents<FighterHealth>() is not { MaximumShield: >= 1 } health || Percent < 1) return;
        // A share of 30 on a maximum of 50 gives 15; a share of 1 on 20 rounds to 0 and still
        // mends 1.
        var amount = Math.Max(1, SingleMath.Round(unchecked(Percent * health.MaximumShield) / 100f));
        health.CurrentShield = Math.Min(health.CurrentShield + amount, health.MaximumShield);
        health.UpdateHealthBar(false);
        ani?.SetTrigger("Collected");
        RewardedPlate.ShowPerk(Perk);
        if (hideAfterUse) Object.Active = false;
    }
}
