namespace Dunmere;

// The gate that only a rebirth opens, and what a hit does to him who stands behind it.
public sealed partial class Enemy
{
    private const float LeechProcChance = 0.35f;

    private float _gateDamageScale = 1;
    private float _gateVisibleFloor = -1;

    /// <summary>A stage that was won before is played again.</summary>
    public static bool IsReplayLevelRun => Logic.LevelItemActive < Logic.LevelItemAvailable;

    public bool ShouldDisableSecondPlusPrestigeGate =>
        gate.requiredPrestigeLevel >= 2
        && DunmereRemoteTuning.instance?.PrestigeGateDisableFromRebirthLevel is > 0 and var from && gate.requiredPrestigeLevel >= from;

    public bool IsPrestigeGateLocked =>
        gate.requirePrestigeGate && !IsReplayLevelRun && !ShouldDisableSecondPlusPrestigeGate
        && Logic.PrestigeLevel < gate.requiredPrestigeLevel
        && !(GetPrestigeGateKey() is { } key && Prefs.GetInt(key) == 1);

    private string GateId => id.Length > 0 ? id : Object.Name;

    public string? GetPrestigeGateKey() => GateId.Length > 0 ? SlotPrefs.Key("PrestigeGate_", GateId) : null;
    public string? GetEliteKillPrefsKey() => GateId.Length > 0 ? SlotPrefs.Key("EliteKill_", GateId) : null;

    public string GetPrestigeGateDiscoveryKey() =>
        string.Create(CultureInfo.InvariantCulture, $"{Logic.LevelItemActive}:{remoteStatMarkerId}:{id}");

    /// <summary>He has beaten the hero: from now on the player sees what he is.</summary>
    public void RecordPrestigeGateDefeat()
    {
        if (isArena || !IsPrestigeGateLocked) return;
        Logic.MarkPrestigeGateDiscovered(GetPrestigeGateDiscoveryKey());
        Prefs.Save();
        ApplyHealthBarIcon();
    }

    /// <summary>Runs when a hit has taken its health, and before the question of death.</summary>
    private void HandleHit()
    {
        var locked = IsPrestigeGateLocked;
        if (locked)
        {
            if (!DataManager.RuntimePrestigeGateHit)
            {
                DataManager.RuntimePrestigeGateHit = true;
                Logic.PrestigeGateAttempts++;
            }
            TryKillPlayerOnGodModeGateHit();
            ApplyGateDamageFalloff();
        }
        else
        {
            ApplyDebugTwoHitRule();
        }
        HealByLeech();
    }

    /// <summary>Nobody looks behind the gate, not even a developer who can't die.</summary>
    private static void TryKillPlayerOnGodModeGateHit()
    {
        if (DebugTraceFlags.GodMode) Universe.instance?.Lose();
    }

    private void ApplyGateDamageFalloff()
    {
        if (!gate.gateImmortal || _health is not { LastDamage: > 0 and var dealt }) return;
        var falloff = Math.Clamp(gate.gateDamageFalloff, 0, 1);
        falloff = Chance.Range(falloff, Math.Min(falloff + 0.18f, 0.98f));
        var allowed = Math.Max(SingleMath.Round(falloff * (_gateDamageScale * dealt)), gate.gateMinDamagePerHit);
        _gateDamageScale *= falloff;
        if (dealt > allowed) _health.Current = Math.Min(_health.Maximum, _health.Current + dealt - allowed);

        var jitter = gate.gateVisibleHealthFloorJitter;
        var share = SingleMath.Clamp01(GetGateVisibleHealthFloor() + Chance.Range(-jitter, jitter));
        _health.Current = Math.Max(_health.Current, Math.Max(1, SingleMath.Round(share * _health.Maximum)));
        _health.UpdateHealthBar(false);
    }

    /// <summary>The share of his health that he keeps whatever happens; rolled once for each of his lives.</summary>
    public float GetGateVisibleHealthFloor()
    {
        if (_gateVisibleFloor >= 0) return _gateVisibleFloor;
        float a = SingleMath.Clamp01(gate.gateVisibleHealthFloorMin), b = SingleMath.Clamp01(gate.gateVisibleHealthFloorMax);
        return _gateVisibleFloor = Chance.Range(Math.Min(a, b), Math.Max(a, b));
    }

    /// <summary>Two hits are enough for a developer who can't die.</summary>
    private void ApplyDebugTwoHitRule()
    {
        if (!DebugTraceFlags.GodMode || _health is not { Current: > 0, LastDamage: > 0 } life) return;
        var half = Math.Max(1, (int)Math.Ceiling(life.Maximum * 0.5));
        if (life.LastDamage >= half) return;
        life.Current = Math.Max(0, life.Current + life.LastDamage - half);
        life.UpdateHealthBar(false);
        if (life.Current == 0) life.Kill();
    }

    private void HealByLeech()
    {
        if (_health is not { LastDamageCanLeech: true } life || DataManager.LeechTotal is not (> 0 and var leech)) return;
        if (Chance.Value >= LeechProcChance) return;
        var dealt = life.LastHealthBeforeDamage - Math.Max(0, life.Current);
        if (dealt <= 0) return;
        var heal = CombatStatMath.CeilClamped(dealt * leech / 100, 0);
        if (heal <= 0) return;
        life.LeechDamageFeedbacks?.Play(Object.WorldPosition, heal);
        var hero = Universe.instance?.player ?? Scenes.Find<Player>();
        hero?.AddHealth(heal);
        hero?.Get<FighterHealth>()?.UpdateHealthBar(true);
    }
}
