using System.Collections;
using SkiaSharp;

namespace Dunmere;

/// <summary>
/// The game's half of the hero in battle: his numbers from the player's state, what his skills do, his bow, and his return
/// from the dead. How he runs and fights is told by the other components of his object.
/// </summary>
public sealed partial class Player : Component, ISecondWind
{
    private const float BlinkSeconds = 0.05f;
    private const int SecondsOfHealingAtGate = 60;

    private Character? _character;
    private FighterHealth? _health;
    private Brain? _brain;
    private Patrol? _patrol;
    private WeaponHandler? _weapons;
    private HorizontalMovement? _movement;
    private RenderGroup? _looks;
    private Routine? _regeneration;

    public Feedback? AddHealthFeedbacks, AddResurrectFeedbacks, InvincibleFeedbacks, VulnerableFeedbacks;

    /// <summary>Shown while nothing can hurt him.</summary>
    public SceneObject? invincibleField;

    public SKColor hitColor = new(255, 0, 0);

    /// <summary>He is on his feet, so that a charge spent on him is not lost.</summary>
    public bool CanAct => IsActiveAndEnabled && _character is not { IsAlive: false };

    protected override void OnCreated()
    {
        _character = Get<Character>();
        _health = Get<FighterHealth>();
        _brain = Get<Brain>();
        _patrol = _brain?.Action<Patrol>();
        _weapons = Get<WeaponHandler>();
        _movement = Get<HorizontalMovement>();
        _looks = _character?.Model?.Get<RenderGroup>();
        ComputeStats();
    }

    protected override void OnEnabled()
    {
        if (_health is null) return;
        _health.OnLethalDamage += HandleLethalDamage;
    }

    protected override void OnStart()
    {
        ApplyGodModeState();
        _health?.Bar?.SetIconSprite(new Sprite("level", Medals.Level(Logic.Level)));
    }

    protected override void OnDisabled()
    {
        if (_health is null) return;
        _health.OnLethalDamage -= HandleLethalDamage;
    }

    /// <summary>Whoever has dealt the last blow may stand behind a gate that the player has now learnt about.</summary>
    private static void HandleLethalDamage(SceneObject? instigator)
    {
        if (instigator is null) return;
        var owner = instigator.Get<DamageOnTouch>()?.Owner ?? instigator;
        owner.GetInParents<Enemy>()?.RecordPrestigeGateDefeat();
    }

    /// <summary>The battle is over: he stands still, and nothing can hurt him any more.</summary>
    public void Rest()
    {
        if (_health is not null) _health.IsImmune = true;
        if (_brain is not null) _brain.IsActive = false;
        _weapons?.StopUse();
        StopRoutine(_regeneration);
    }

    public void Cheer() => _character?.Animator?.Play("Cheer");

    /// <summary>Starts what his skills do all the time, until his first death.</summary>
    public void StartFeatures()
    {
        if (DataManager.RegenTotal > 0) _regeneration = StartRoutine(Regenerate());
    }

    private IEnumerator Regenerate()
    {
        var secondsAtGate = 0;
        while (true)
        {
            yield return Wait.Seconds(1);
            if (!_health.Exists()) yield break;
            // Who stands behind a gate can't fall. So the hero has to, or they would fight for ever.
            if (DataManager.RuntimePrestigeGateHit && ++secondsAtGate > SecondsOfHealingAtGate) continue;
            var cap = DataManager.RegenCapPercent;
            if (_health.Current >= _health.Maximum || (cap > 0 && cap / 100 * _health.Maximum <= _health.Current)) continue;
            var amount = _health.Maximum / 100f * DataManager.RegenTotal;
            AddHealth(MathF.Abs(amount) is > 0 and < 1 ? MathF.Sign(amount) : (int)amount);
            _health.UpdateHealthBar(true);
        }
    }

    public void AddHealth(int amount)
    {
        if (_health is null) return;
        AddHealthFeedbacks?.Play(Object.WorldPosition, amount);
        if (amount >= 1)
            _health.Current = _health.Current < _health.Maximum
                ? (int)Math.Min((long)_health.Current + amount, _health.Maximum)
                : _health.Maximum;
        else _health.Current = Math.Max(1, _health.Current < 1 ? 1 : _health.Current + amount);
    }

    /// <summary>He was hit.</summary>
    public void Hit() => StartRoutine(Blink());

    private IEnumerator Blink()
    {
        for (var i = 0; i < 2; i++)
        {
            _looks?.Tint(hitColor);
            yield return Wait.Seconds(BlinkSeconds);
            _looks?.Tint(null);
            if (i == 0) yield return Wait.Seconds(BlinkSeconds);
        }
    }
}
