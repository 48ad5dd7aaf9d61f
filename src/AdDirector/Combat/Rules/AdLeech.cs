namespace AdDirector;

/// <summary>A hit that heals the one who deals it, in the world's fights and in scripted ones.</summary>
internal static class AdLeech
{
    /// <summary>Rolls and heals; 0 when nothing comes of it.</summary>
    public static int TryHeal(DunmereAdCombatActor attacker, DunmereAdDamageResult hit, float chance)
    {
        if (attacker.leechPercent <= 0 || hit.ActualHealthDamage <= 0 || !DunmereAdCombatRules.RollLeechProc(chance)) return 0;
        var amount = DunmereAdCombatRules.ComputeLeechHeal(hit.ActualHealthDamage, attacker.leechPercent);
        attacker.Heal(amount);
        attacker.onLeech?.Invoke();
        return amount;
    }

    public static void Show(IAdGameAdapter? adapter, string? vfxId, DunmereAdCombatActor attacker, DunmereAdCombatActor victim, int amount)
    {
        adapter?.PlayVfx(vfxId, victim.ImpactPoint);
        (adapter as DunmereAdAdapter)?.PresentLeech(victim);
        (adapter as DunmereAdAdapter)?.PresentHeal(attacker, amount, leech: true);
    }
}
