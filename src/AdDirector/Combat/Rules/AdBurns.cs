namespace AdDirector;

/// <summary>Everybody who burns in one fight. A new burn on the same target takes the old one's place.</summary>
/// <param name="killed">Shows the death of somebody who has burnt down.</param>
internal sealed class AdBurns(DunmereAdAdapter? adapter, string? vfxId, float firstTickDelay, Action<DunmereAdCombatActor> killed)
{
    private const float TickSeconds = 0.2f, Seconds = 2;

    private readonly List<PendingBurn> _burns = [];

    /// <summary>The flames go back to their pool when their particles are gone, also before the burn is over.</summary>
    public bool AutoReleasesVfx { get; init; }

    public bool Any => _burns.Count > 0;

    /// <summary>Whether this hit sets its target on fire.</summary>
    public static bool Roll(DunmereAdCombatActor attacker, DunmereAdDamageResult hit, float chance) =>
        attacker.burnPercent > 0 && hit.ActualHealthDamage > 0 && DunmereAdCombatRules.RollBurnProc(chance);

    public void Schedule(DunmereAdCombatActor target, float burnPercent, float now)
    {
        if (_burns.Find(other => other.target == target) is not { } burn) _burns.Add(burn = new PendingBurn(target));
        (burn.burnPercent, burn.nextTickTime, burn.endTime) = (burnPercent, now + firstTickDelay, now + Seconds);
        if (!burn.burnVfx.Exists()) burn.burnVfx = adapter?.SpawnVfx(vfxId, target.ImpactPoint, AutoReleasesVfx);
    }

    /// <summary>One tick of each at most: a long frame delays ticks and adds none.</summary>
    public void ApplyDue(float now)
    {
        using var scope = AdProfiler.Scope("AdDirector.CombatWorld.ApplyBurns");
        for (var i = _burns.Count - 1; i >= 0; i--)
        {
            var burn = _burns[i];
            if (burn.target.IsFighting() && now <= burn.endTime)
            {
                Follow(burn);
                if (now < burn.nextTickTime || Tick(burn)) continue;
            }
            DunmereAdAdapter.ReleaseVfxObject(burn.burnVfx);
            _burns.RemoveAt(i);
        }
    }

    /// <summary>Puts all fires out.</summary>
    public void Clear() => ApplyDue(float.PositiveInfinity);

    private static void Follow(PendingBurn burn)
    {
        using var scope = AdProfiler.Scope("AdDirector.CombatWorld.BurnVfx");
        if (burn.burnVfx.Exists()) burn.burnVfx.WorldPosition = burn.target.ImpactPoint;
    }

    /// <summary>False when it has killed.</summary>
    private bool Tick(PendingBurn burn)
    {
        using var scope = AdProfiler.Scope("AdDirector.CombatWorld.BurnTick");
        burn.nextTickTime += TickSeconds;
        var damage = DunmereAdCombatRules.ComputeBurnTickDamage(burn.target.maximumHealth, burn.burnPercent);
        if (damage < 1) return true;
        var result = burn.target.ApplyDamage(damage, allowCrit: false);
        burn.target.onBurnTick?.Invoke();
        adapter?.PresentBurn(burn.target, result.ActualHealthDamage);
        if (result.Killed) killed(burn.target);
        return !result.Killed;
    }

    private sealed class PendingBurn(DunmereAdCombatActor burning)
    {
        public readonly DunmereAdCombatActor target = burning;
        public float burnPercent, nextTickTime, endTime;
        public SceneObject? burnVfx;
    }
}
