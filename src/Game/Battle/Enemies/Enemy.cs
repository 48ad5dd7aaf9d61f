using System.Collections;
using SkiaSharp;

namespace Dunmere;

/// <summary>
/// The game's half of an enemy: his numbers, what a hit and his death lead to, and the gate that a rebirth opens. How he
/// walks and fights is told by the other components of his object.
/// </summary>
public sealed partial class Enemy : Component, IArenaEnemy
{
    private static readonly SKColor HitRed = new(255, 0, 0), FrozenBlue = new(64, 186, 255);

    private Character? _character;
    private Brain? _brain;
    private WeaponHandler? _weapons;
    private FighterHealth? _health;
    private RenderGroup? _looks;

    /// <summary>The key to his template and his row in the balance.</summary>
    public string id = "";

    /// <summary>The key of the marker on which he appeared.</summary>
    public string remoteStatMarkerId = "";

    public EnemyRank rank;

    public int health, damage;

    /// <summary>The experience he is worth.</summary>
    public int score;

    public float damageFrequency = 1, delayBeforeUse;
    public float arenaCoef = 1;

    /// <summary>Fights with a weapon that shoots.</summary>
    public bool longRange;

    /// <summary>Has health and nothing else: a thing in the way.</summary>
    public bool obstacle;

    public bool isArena;
    public bool immuneToBurn;

    public PrestigeGate gate = new();

    public bool easeAfterPrestige;
    public bool easeAfterPrestigeNonLethal = true;
    public float easeAfterPrestigeDamageMultiplier = 0.25f;

    public SKColor hitColor = HitRed, frozenColor = FrozenBlue;

    /// <summary>Shown while he burns, and while he is frozen.</summary>
    public SceneObject? burn, ice;

    public Feedback? IceFeedbacks;

    public void SetHealthEnemy(int value) => health = (int)(value * arenaCoef);
    public void SetDamage(int value) => damage = value;
    public void SetDamageFrequency(float value) => damageFrequency = value;
    public void SetDelayBeforeUse(float value) => delayBeforeUse = value;
    public void SetXP(int value) => score = value;
    public void SetArena() => isArena = true;

    public void ApplyBurnOverride(EnemySpawnMarker marker)
    {
        if (marker.overrideBurnImmunity) immuneToBurn = marker.immuneToBurn;
    }

    public void ApplyRebirthSafetyOverride(EnemySpawnMarker marker)
    {
        easeAfterPrestige = marker.easeAfterPrestige;
        easeAfterPrestigeNonLethal = marker.easeAfterPrestigeNonLethal;
        easeAfterPrestigeDamageMultiplier = Math.Clamp(marker.easeAfterPrestigeDamageMultiplier, 0.01f, 1);
    }

    public void ApplyPrestigeGateOverride(EnemySpawnMarker marker)
    {
        if (marker.overridePrestigeGate) gate = marker.gate;
    }

    protected override void OnCreated()
    {
        _character = Get<Character>();
        _brain = Get<Brain>();
        _weapons = Get<WeaponHandler>();
        _health = Get<FighterHealth>();
        _looks = _character?.Model?.Get<RenderGroup>();
    }

    protected override void OnEnabled()
    {
        _lootGranted = false;
        _gateDamageScale = 1;
        _gateVisibleFloor = -1;
        StartRoutine(ManualUpdate());
        if (_health is null) return;
        _health.WasHit += HandleHit;
        _health.DamageTaken += HandleDamageTaken;
        _health.Died += HandleDeath;
        _health.Died += AddLoot;
    }

    protected override void OnStart() => ApplyHealthBarIcon();

    protected override void OnDisabled()
    {
        _burning = null;
        if (_health is null) return;
        _health.WasHit -= HandleHit;
        _health.DamageTaken -= HandleDamageTaken;
        _health.Died -= HandleDeath;
        _health.Died -= AddLoot;
    }

    private bool IsEased => easeAfterPrestige && Logic.PrestigeLevel >= 1;

    private IEnumerator ManualUpdate()
    {
        yield return null;
        ApplyStatsToComponentsSafe();
        if (!IsEased) yield break;
        // The hero's health limits his blows, and the hero has his own only after a physics step, however quick the frames are.
        for (var step = 0; step < 2; step++) yield return Wait.PhysicsStep;
        ApplyStatsToComponentsSafe();
    }

    /// <summary>Hands his numbers to the components that fight with them, with all that rebirths change about them.</summary>
    public void ApplyStatsToComponentsSafe()
    {
        int life = health, strength = damage;
        if (IsPrestigeGateLocked)
        {
            life = CombatStatMath.RoundClamped(life * Math.Max(1, gate.lockedHealthMultiplier), 1);
            strength = CombatStatMath.RoundClamped(strength * Math.Max(1, gate.lockedDamageMultiplier), 1);
        }
        if (DataManager.instance is { } rules)
            strength = CombatStatMath.RoundClamped(strength * rules.GetPrestigeEnemyDamageMultiplier(rules.GetCurrentStageNumber()), 1);
        if (IsEased)
        {
            strength = CombatStatMath.RoundClamped(strength * Math.Clamp(easeAfterPrestigeDamageMultiplier, 0.01f, 1), 1);
            if (easeAfterPrestigeNonLethal && GetNonLethalDamageCapAgainstPlayer() is > 0 and var cap) strength = Math.Min(strength, cap);
        }
        if (_health is not null)
        {
            _health.Current = _health.Initial = _health.Maximum = life;
            _health.UpdateHealthBar(false);
        }
        ApplyHealthBarIcon();
        if (obstacle || _weapons?.Current is null) return;
        foreach (var weapon in Object.AllInChildren<Weapon>())
        {
            weapon.IsAutomatic = true;
            weapon.TimeBetweenUses = damageFrequency;
            weapon.DelayBeforeUse = delayBeforeUse;
            if (weapon is ProjectileWeapon bow) bow.Damage = strength;
            else if (weapon.Object.GetInChildren<DamageOnTouch>() is { } area) area.Damage = strength;
        }
    }

    /// <summary>One less than the hero's full health: what may hit him at most without killing him at once. 0 for no limit.</summary>
    public static int GetNonLethalDamageCapAgainstPlayer()
    {
        if (Scenes.Find<Player>()?.Get<FighterHealth>() is not { } hero) return 0;
        var most = Math.Max(hero.Current, hero.Maximum);
        return most >= 2 ? most - 1 : 0;
    }

    /// <summary>Colours all his pictures, so far that the drawing is still to be seen.</summary>
    public void SetColor(SKColor colour) => _looks?.Tint(colour, colour == frozenColor ? 0.45f : 0.25f);

    public void ResetColor() => _looks?.Tint(null);
}
