/*
 * Lights a row of signal icons from two sources: the hero's state, read anew in OnFrame, and the
 * combat world's events, which start a short pulse. OnCreated files the icons in _signals under
 * their normalised names and aliases. An event handler passes through TriggerFor, which lets only
 * the hero's own part through, to TriggerSignal, which notes in _triggerUntil when the pulse ends.
 * Show then combines state and pulse into opacity, scale and the icon's inner parts. Follow keeps
 * the subscriptions on one world at a time, and OnDisabled drops them.
 */
namespace AdDirector;

/// <summary>A row of icons that light up and pulse with what the hero does and suffers. Each icon's name says what it stands for.</summary>
public sealed class DunmereAdCombatSignalHud : AdHeroHud
{
    /// <summary>
    /// Other names under which Register files the same icon, so that one named "Ice" is found when
    /// OnFrame asks for "freeze". Keys and values must be in the form that NormalizeKey returns.
    /// </summary>
    private static readonly Dictionary<string, string[]> Aliases = new(StringComparer.Ordinal)
    {
        ["crit"] = ["critical"], ["critical"] = ["crit"],
        ["freeze"] = ["ice"], ["ice"] = ["freeze"],
        ["leech"] = ["lich"], ["lich"] = ["leech"],
        ["invincible"] = ["invinsible"], ["invinsible"] = ["invincible"],
        ["shield"] = ["defense", "defence"], ["defense"] = ["shield"], ["defence"] = ["shield"],
        ["hp"] = ["health"], ["health"] = ["hp"],
    };

    public string signalsRootName = "combat_signals";
    public float triggerSeconds = 0.32f;
    public float inactiveAlpha = 0.55f, readyAlpha = 1, activeAlpha = 1;
    public float triggerScale = 1.18f;
    public bool showText = true;

    private readonly Dictionary<string, SignalView> _signals = new(StringComparer.Ordinal);
    /// <summary>
    /// The clock time at which a key's pulse ends. Entries that have run out stay and just fail the
    /// comparison in IsTriggered.
    /// </summary>
    private readonly Dictionary<string, double> _triggerUntil = new(StringComparer.Ordinal);
    private DunmereAdCombatWorld? _subscribedWorld;

    private SceneObject Root => Named(Object, signalsRootName) ?? Object;

    /// <summary>
    /// "Combat_Signal" and "combat signal" both become "combatsignal"; null becomes an empty key,
    /// which Register refuses.
    /// </summary>
    public static string NormalizeKey(string? key) => (key ?? "").Trim().Replace(" ", "").Replace("_", "").ToLowerInvariant();

    public void TriggerSignal(string? key)
    {
        // A key without an icon is ignored. A new trigger during a pulse moves its end to
        // triggerSeconds from now, and the times don't add up.
        if (NormalizeKey(key) is var known && _signals.ContainsKey(known)) _triggerUntil[known] = Clock.Time + triggerSeconds;
    }

    public void FireArrowRight() => TryFireArrow(right: true);

    public void UseInvincible()
    {
        // A world tells of it by itself.
        if (TryUseInvincible() && combatWorld is null) TriggerSignal("invincible");
    }

    protected override void OnCreated()
    {
        // Icons may lie directly under the root or one level down in "combatSignal"; Register
        // skips that holder itself by its key.
        foreach (var icon in Root.Children.Concat(Root.FindDeep("combatSignal")?.Children.ToArray() ?? []).OfType<Widget>()) Register(icon);
    }

    protected override void OnEnabled()
    {
        ShowTexts(Root);
        OnFrame();
    }

    protected override void OnDisabled() => Follow(null);

    protected override void OnFrame()
    {
        ResolveReferences();
        // Follows the resolving, so that a world found only now is subscribed to in the same
        // frame.
        Follow(combatWorld);
        var (hero, brain) = (heroActor, heroBrain);
        Show("walk", hero is not null, isActive: brain is { IsMoving: true });
        // The subtraction binds tighter than ??, so the charge is what is left of the cooldown: a
        // progress of 0.25 gives 0.75, and no brain gives 0.
        Show("attack", hero is not null, IsTriggered("attack") || brain is { IsAttackCoolingDown: true },
            charge: 1 - brain?.AttackCooldownProgress01 ?? 0);
        Show("arrow", hero is { CanFireExtraArrow: true });
        Show("crit", hero is { critPercent: > 0 });
        Show("burn", hero is { burnPercent: > 0 });
        Show("leech", hero is { leechPercent: > 0 });
        Show("regen", hero is { regenPercent: > 0 });
        Show("freeze", hero is { frozenCharges: > 0 });
        Show("invincible", hero is { invincibleCharges: > 0 }, isActive: hero is { IsInvulnerable: true });
        Show("shield", hero is { currentShield: > 0 });
        Show("hp", hero is not null);
    }

    private void Register(Widget icon)
    {
        var key = NormalizeKey(icon.Name);
        // The first icon with a key keeps it; a later one whose key is already taken, be it as an
        // alias, is left out.
        if (key is "" or "combatsignal" || _signals.ContainsKey(key)) return;
        Action? click = key switch
        {
            "arrow" => FireArrowRight,
            "invincible" or "invinsible" => UseInvincible,
            _ => null,
        };
        var view = _signals[key] = new SignalView(icon, click);
        foreach (var alias in Aliases.GetValueOrDefault(key, [])) _signals[alias] = view;
    }

    /// <summary>
    /// Goes down through the whole tree, but not below an object named "text", whose children
    /// follow it.
    /// </summary>
    private void ShowTexts(SceneObject parent)
    {
        foreach (var child in parent.Children)
        {
            if (NormalizeKey(child.Name) == "text") child.Active = showText;
            else ShowTexts(child);
        }
    }

    private bool IsTriggered(string key) => _triggerUntil.TryGetValue(key, out var until) && Clock.Time < until;

    private void Show(string key, bool isReady, bool isActive = false, float? charge = null)
    {
        // A signal that has no icon in this row is passed over.
        if (!_signals.TryGetValue(key, out var view)) return;
        var isTriggered = IsTriggered(key);
        // Being active or triggered outranks being ready, so an icon can be at activeAlpha while
        // its button stays disabled.
        view.Root.Opacity = isActive || isTriggered ? activeAlpha : isReady ? readyAlpha : inactiveAlpha;
        view.Active?.Active = isActive;
        view.Trigger?.Active = isTriggered;
        view.Text?.Active = showText;
        view.Charge?.Filled = Math.Clamp(charge ?? 1, 0, 1);
        view.Charge?.Active = isReady && charge is not null;
        view.Button?.Interactable = isReady;
        // A triangle wave from 0 to 1 and back within triggerSeconds. With 0.32 s, a clock time of
        // 0.08 gives 0.5 and 0.16 gives the peak of 1. The phase comes from the clock and not from
        // the trigger; the lower bound of 0.01 avoids dividing by zero.
        var wave = 1 - Math.Abs((float)(2 * Clock.Time / Math.Max(triggerSeconds, 0.01f) % 2) - 1);
        // Worked out from the scale the icon had at first, so pulses don't build on each other. A
        // wave of 0.5 with a triggerScale of 1.18 gives 1.09.
        view.Root.Scale = view.BaseScale * (isTriggered ? float.Lerp(1, triggerScale, wave) : 1);
    }

    private void Follow(DunmereAdCombatWorld? world)
    {
        // OnFrame calls this with the same world again and again; without this return the handlers
        // would be taken off and put on each time.
        if (world == _subscribedWorld) return;
        if (_subscribedWorld is { } old)
        {
            old.AttackRequested -= OnAttack;
            old.ExtraArrowRequested -= OnArrow;
            old.ImpactResolved -= OnImpact;
            old.BurnApplied -= OnBurn;
            old.LeechApplied -= OnLeech;
            old.FreezeApplied -= OnFreeze;
            old.InvincibleUsed -= OnInvincible;
        }
        if ((_subscribedWorld = world) is null) return;
        world!.AttackRequested += OnAttack;
        world.ExtraArrowRequested += OnArrow;
        world.ImpactResolved += OnImpact;
        world.BurnApplied += OnBurn;
        world.LeechApplied += OnLeech;
        world.FreezeApplied += OnFreeze;
        world.InvincibleUsed += OnInvincible;
    }

    private void OnAttack(DunmereAdCombatActor attacker, DunmereAdCombatActor defender) => TriggerFor(attacker, "attack");
    private void OnArrow(DunmereAdCombatActor attacker, DunmereAdCombatActor? defender) => TriggerFor(attacker, "arrow");
    private void OnBurn(DunmereAdCombatActor attacker, DunmereAdCombatActor defender) => TriggerFor(attacker, "burn");
    private void OnLeech(DunmereAdCombatActor attacker, DunmereAdCombatActor defender, int heal) => TriggerFor(attacker, "leech");
    private void OnFreeze(DunmereAdCombatActor attacker, DunmereAdCombatActor defender) => TriggerFor(attacker, "freeze");
    private void OnInvincible(DunmereAdCombatActor actor) => TriggerFor(actor, "invincible");

    /// <summary>
    /// A crit belongs to the one who strikes, lost shield and health to the one who is struck. A
    /// blow that costs the hero 5 shield and 3 health pulses both "shield" and "hp".
    /// </summary>
    private void OnImpact(DunmereAdCombatActor attacker, DunmereAdCombatActor defender, DunmereAdDamageResult result)
    {
        if (result.Crit) TriggerFor(attacker, "crit");
        if (result.ActualShieldDamage > 0) TriggerFor(defender, "shield");
        if (result.ActualHealthDamage > 0) TriggerFor(defender, "hp");
    }

    private void TriggerFor(DunmereAdCombatActor actor, string key)
    {
        if (actor == heroActor) TriggerSignal(key);
    }

    private sealed class SignalView
    {
        public SignalView(Widget icon, Action? click)
        {
            (Root, BaseScale, Button) = (icon, icon.Scale, icon as Pressable);
            (Active, Trigger, Text) = (icon.FindDeep("active"), icon.FindDeep("trigger"), icon.FindDeep("text"));
            Charge = icon.FindDeep("charge") as Image;
            if (click is null) return;
            // A clickable icon that is no Pressable itself gets a child button stretched over it
            // to take the click.
            if (Button is null) icon.Children.Add(Button = new UnseenButton { Anchor = Anchor.Stretch });
            // Taking the handler off first keeps it from being attached twice to one button.
            Button.Click -= click;
            Button.Click += click;
        }

        public Widget Root { get; }
        public Vector2 BaseScale { get; }
        public SceneObject? Active { get; }
        public SceneObject? Trigger { get; }
        public SceneObject? Text { get; }
        public Image? Charge { get; }
        public Pressable? Button { get; }
    }

    private sealed class UnseenButton : Pressable;
}
