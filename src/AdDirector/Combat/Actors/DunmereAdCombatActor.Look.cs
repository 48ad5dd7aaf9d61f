/*
 * Controls his facing, visibility, tints and the field shown while he is invulnerable. ResetLook
 * shows him, clears old tints and only then captures each sprite's own colour in _sprites, which
 * tints and flips work through afterwards. Blinks and freezes run as routines, one of each kind at
 * a time, and both end in RestoreColour, which decides between frost and his own colours.
 */
using SkiaSharp;

namespace AdDirector;

/// <summary>Which way he faces, whether he is seen, and the colours of hits and frost.</summary>
public sealed partial class DunmereAdCombatActor
{
    public enum FacingMode { None, VisualRootScale, SpriteRendererFlipX }

    public SceneObject? visualRoot;
    public FacingMode facingMode;

    /// <summary>His drawing looks to the left.</summary>
    public bool invertFacing;

    public float deathVisualHideDelay = 0.35f;
    public Template? invincibleFieldPrefab;
    public SceneObject? invincibleFieldRoot;
    public SKColor hitColor = new(255, 0, 0);
    public SKColor frozenColor = new(64, 186, 255);
    public float heroHitBlinkStepSeconds = 0.05f;
    public float enemyHitBlinkStepSeconds = 0.1f;

    /// <summary>
    /// The sprites that are tinted and flipped, each with the colour it had when captured; later
    /// renderers are missed until the next capture.
    /// </summary>
    private (Renderer Sprite, SKColor Colour)[] _sprites = [];
    private Routine? _blink, _freeze;

    public bool FacingRight { get; private set; } = true;
    public int FacingSign => FacingRight ? 1 : -1;
    public float DeathVisualHideDelay => deathVisualHideDelay;

    public void SetFacing(bool faceRight)
    {
        FacingRight = faceRight;
        // A drawing that looks right is flipped when he faces left; with invertFacing it is
        // flipped when he faces right.
        var isFlipped = faceRight == invertFacing;
        // The sign is put on the absolute scale, so facing the same way twice doesn't turn him
        // back, and a scale of 2 stays 2 or -2.
        if (facingMode == FacingMode.VisualRootScale && (visualRoot ?? Object) is var turned)
            turned.Scale = turned.Scale with { X = Math.Abs(turned.Scale.X) * (isFlipped ? -1 : 1) };
        else if (facingMode == FacingMode.SpriteRendererFlipX)
            foreach (var (sprite, _) in _sprites) sprite.FlipX = isFlipped;
    }

    public void PlayHitBlink()
    {
        _blink?.Stop();
        if (!IsActiveAndEnabled) return;
        // The hero gets two flashes with one gap, 3 × 0.05 = 0.15 seconds by default; others get
        // three with two gaps, 5 × 0.1 = 0.5 seconds.
        _blink = StartRoutine(actorId == HeroId ? C_Blink(2, heroHitBlinkStepSeconds) : C_Blink(3, enemyHitBlinkStepSeconds));
    }

    public void FreezeFor(float duration)
    {
        var seconds = Math.Max(duration, LeastDuration);
        // Counts from now and replaces the earlier end, so freezes don't add up.
        _frozenUntil = Clock.Time + seconds;
        _freeze?.Stop();
        _freeze = StartRoutine(C_Freeze(seconds));
    }

    public void SetVisualVisible(bool visible)
    {
        // Without a visual object the renderers are switched one by one, which leaves the actor's
        // own object active.
        if ((visualRoot ?? Object.Find("Visual")) is { } visual) visual.Active = visible;
        else foreach (var renderer in Object.AllInChildren<Renderer>()) renderer.Enabled = visible;
    }

    public void HideVisualAfter(float delay)
    {
        // An inactive actor gets no routine to wait in, so he is hidden at once.
        if (IsActiveAndEnabled) StartRoutine(C_Hide(delay));
        else SetVisualVisible(false);
    }

    public void ConfigurePresentationRoots(SceneObject? visual, SceneObject? groundAlignment) =>
        (visualRoot, groundAlignmentRoot) = (visual, groundAlignment);

    public void ConfigureInvincibleFieldPrefab(Template? template)
    {
        if (template is null) return;
        // The old field goes with its template; ShowInvincibleField builds one from the new
        // template when next called.
        invincibleFieldRoot?.Destroy();
        (invincibleFieldRoot, invincibleFieldPrefab) = (null, template);
    }

    private IEnumerator C_Blink(int times, float step)
    {
        step = Math.Max(step, 0.01f);
        for (var i = 0; i < times; i++)
        {
            // The pause lies between flashes only, so the routine ends as soon as the last colour
            // is restored.
            if (i > 0) yield return Wait.Seconds(step);
            Tint(hitColor);
            yield return Wait.Seconds(step);
            RestoreColour();
        }
    }

    private IEnumerator C_Freeze(float seconds)
    {
        var speedBefore = animator?.Speed ?? _baseAnimatorSpeed;
        SetAnimatorSpeed(0);
        Tint(frozenColor);
        yield return Wait.Seconds(seconds);
        // The animator's speed already includes the base, which SetAnimatorSpeed multiplies in
        // again: with a base of 2, a speed of 3 must go back as 1.5.
        SetAnimatorSpeed(speedBefore / Math.Max(_baseAnimatorSpeed, 0.01f));
        RestoreColour();
    }

    /// <summary>Who dies in the ice falls at once, in his own colours, and nothing wakes him later.</summary>
    private void Thaw()
    {
        _freeze?.Stop();
        _frozenUntil = -1;
    }

    private IEnumerator C_Hide(float delay)
    {
        yield return AdWaitCommand.For(delay);
        SetVisualVisible(false);
    }

    private void ResetLook()
    {
        SetVisualVisible(true);
        // A tint that is still on him must not become his own colour.
        Tint(null);
        CaptureSprites();
        ShowInvincibleField(IsInvulnerable);
    }

    /// <summary>
    /// Other kinds of renderer are left out, and so are never tinted.
    /// </summary>
    private void CaptureSprites() =>
        _sprites = [.. Object.AllInChildren<Renderer>().Where(r => r is SpriteRenderer or CharacterRig).Select(r => (r, r.Colour))];

    /// <summary>
    /// A blink that ends while he is frozen must return him to the frost colour, not to his own.
    /// </summary>
    private void RestoreColour() => Tint(IsControlFrozen ? frozenColor : null);

    /// <summary>None gives each sprite its own colour back.</summary>
    private void Tint(SKColor? tint)
    {
        foreach (var (sprite, own) in _sprites) sprite.Colour = tint ?? own;
    }

    private void ShowInvincibleField(bool isShown)
    {
        // The field is made once, at the first call with a template, even if it is to be hidden;
        // later calls only switch it.
        if (invincibleFieldRoot is null && invincibleFieldPrefab is { } template)
        {
            invincibleFieldRoot = template.Create();
            (invincibleFieldRoot.Name, invincibleFieldRoot.Active) = (template.Name, isShown);
            (visualRoot ?? Object).Children.Add(invincibleFieldRoot);
        }
        invincibleFieldRoot?.Active = isShown;
    }
}
