/*
 * Keeps the hero's counters and buff icons in step with his actor and turns button clicks into
 * actions. OnCreated fills the unset fields by object name and hooks up the clicks; OnFrame looks
 * for the hero until he is found and copies his state through Refresh. A click goes through the
 * base class or straight to the route brain, and its result goes to RefreshIf, which records it in
 * HasTakenTap.
 */
namespace AdDirector;

/// <summary>The hero's counters, buttons and buffs. What isn't named is looked for below, and what isn't there is left out.</summary>
public sealed class DunmereAdCombatHudControls : AdHeroHud
{
    public SceneObject? arrowIcon, invincibleIcon, iceIcon;
    public Label? arrowCountText, invincibleCountText, iceCountText;
    public Pressable? arrowLeftButton, arrowRightButton, invincibleButton, iceButton;
    public SceneObject? leechIcon, burnIcon, criticalIcon, regenIcon, doubleDamageIcon, doubleHPIcon, doubleXPIcon;

    /// <summary>The last click on a button has used something: there was a charge left, and somebody whom it could meet.</summary>
    public bool HasTakenTap { get; private set; }

    public void FireArrowLeft() => RefreshIf(TryFireArrow(right: false));

    public void FireArrowRight() => RefreshIf(TryFireArrow(right: true));

    public void UseInvincible() => RefreshIf(TryUseInvincible());

    public void UseIce()
    {
        // The brain is asked directly here, so the references must be resolved first; the other
        // clicks get that from the base class's helpers.
        ResolveReferences();
        RefreshIf(heroBrain?.TryFreezeCurrentTarget() ?? false);
    }

    public void Refresh()
    {
        // Until a hero is found the display stays as it was.
        if (heroActor is not { } hero) return;
        ShowCount(arrowIcon, arrowCountText, hero.arrows);
        ShowCount(invincibleIcon, invincibleCountText, hero.invincibleCharges);
        ShowCount(iceIcon, iceCountText, hero.frozenCharges);
        leechIcon?.Active = hero.leechPercent > 0;
        burnIcon?.Active = hero.burnPercent > 0;
        criticalIcon?.Active = hero.critPercent > 0;
        regenIcon?.Active = hero.regenPercent > 0;
        doubleDamageIcon?.Active = hero.doubleDamageActive;
        doubleHPIcon?.Active = hero.doubleHPActive;
        doubleXPIcon?.Active = hero.doubleXPActive;
    }

    protected override void OnCreated()
    {
        arrowIcon ??= Named(Object, "ArrowIcon");
        invincibleIcon ??= Named(Object, "InvincibleIcon");
        iceIcon ??= Named(Object, "Ice");
        arrowCountText ??= CountOf(arrowIcon);
        invincibleCountText ??= CountOf(invincibleIcon);
        iceCountText ??= CountOf(iceIcon);
        leechIcon ??= Named(Object, "Leech");
        burnIcon ??= Named(Object, "Burn");
        criticalIcon ??= Named(Object, "Critical");
        regenIcon ??= Named(Object, "Regen");
        doubleDamageIcon ??= Named(Object, "DoubleDamage");
        doubleHPIcon ??= Named(Object, "DoubleHP");
        doubleXPIcon ??= Named(Object, "DoubleXP");
        Bind(ref arrowLeftButton, "BT_Left", FireArrowLeft);
        Bind(ref arrowRightButton, "BT_Right", FireArrowRight);
        Bind(ref invincibleButton, "BT_Invinsibles", UseInvincible);
        Bind(ref iceButton, "Ice", UseIce);
        Refresh();
    }

    protected override void OnEnabled() => OnFrame();

    protected override void OnFrame()
    {
        if (heroActor is null) ResolveReferences();
        Refresh();
    }

    /// <summary>
    /// A label named exactly "Text" wins because false sorts before true; otherwise the first label
    /// found is taken. An icon that is no Widget has none.
    /// </summary>
    private static Label? CountOf(SceneObject? icon) =>
        (icon as Widget)?.AllWidgets<Label>().OrderBy(label => label.Name != "Text").FirstOrDefault();

    /// <summary>
    /// A count of 0 hides the icon but still writes "0" to the label; a negative count is written
    /// as "0" too.
    /// </summary>
    private static void ShowCount(SceneObject? icon, Label? label, int count)
    {
        icon?.Active = count > 0;
        label?.Text = Invariant($"{Math.Max(count, 0)}");
    }

    private void Bind(ref Pressable? button, string name, Action click)
    {
        button ??= Named(Object, name) as Pressable;
        button?.Click += click;
    }

    private void RefreshIf(bool isDone)
    {
        // Written on failure too, or a refused click would leave the true of an earlier one
        // standing.
        HasTakenTap = isDone;
        if (isDone) Refresh();
    }
}
