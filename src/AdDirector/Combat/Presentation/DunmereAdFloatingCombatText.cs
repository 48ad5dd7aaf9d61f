/*
 * Play rolls a start, scale, velocity and lifetime, and OnLateFrame then derives place, scale and
 * opacity from the elapsed share of that lifetime. A _playLifetime above zero means that a run is
 * on; at its end the object goes to the release callback, or is destroyed when there is none.
 * WarmupForPool starts no run: it only writes a text at zero opacity and reads the label's bounds.
 */
namespace AdDirector;

/// <summary>A number that rises from a fighter and fades, never twice in quite the same way.</summary>
public sealed class DunmereAdFloatingCombatText : Component
{
    public AdWorldLabel? label;
    public Vector2 velocity = new(0, 1.15f);
    public float lifetime = 0.85f;
    public Vector2 startOffset;
    public Vector2 randomStartOffset = new(0.08f, 0.04f);
    public Vector2 randomVelocityOffset = new(0.14f, 0.12f);
    public float randomLifetimeOffset = 0.08f;
    public float randomScaleOffset = 0.08f;
    public AdCurve motionCurve = AdCurve.EaseInOut(0, 1);
    public AdCurve scaleCurve = new((0, 1), (1, 1));
    public AdCurve alphaCurve = AdCurve.EaseInOut(1, 0);

    private Action<SceneObject>? _release;
    private Vector2? _templateScale;
    private Vector2 _startPosition, _startScale, _playVelocity;
    private float _playLifetime, _elapsed;

    /// <summary>From where it stands. With a direction, it drifts to that side.</summary>
    public void Play(string text, Action<SceneObject>? release, float horizontalDirection, Vector2 globalStartOffset)
    {
        (_release, _elapsed) = (release, 0);
        _startPosition = Object.WorldPosition + globalStartOffset + startOffset + Around(randomStartOffset);
        // The template's scale is read once, at the first play, because OnLateFrame overwrites
        // Object.Scale. Starting from the current scale would let the random changes of repeated
        // plays pile up.
        _startScale = (_templateScale ??= Object.Scale) * Math.Max(1 + Around(randomScaleOffset), 0.01f);
        _playVelocity = velocity + Around(randomVelocityOffset);
        // A direction keeps the rolled sideways speed but forces its side, with half the random
        // range as the least: a roll of -0.03 and a direction of 1 give 0.07. Within 0.01 of zero
        // the roll stays as it is.
        if (Math.Abs(horizontalDirection) > 0.01f)
            _playVelocity.X = Math.Max(Math.Abs(_playVelocity.X), randomVelocityOffset.X / 2) * Math.Sign(horizontalDirection);
        _playLifetime = Math.Max(lifetime + Around(randomLifetimeOffset), 0.05f);
        (Object.WorldPosition, Object.Scale) = (_startPosition, _startScale);
        Write(text, opacity: 1);
    }

    /// <summary>Has the signs shaped once, unseen.</summary>
    public void WarmupForPool(string? sample)
    {
        Object.Active = true;
        Write(sample.Or("100"), opacity: 0);
        _ = label?.LocalBounds;
    }

    protected override void OnLateFrame()
    {
        if (_playLifetime <= 0) return;
        _elapsed += Clock.DeltaTime;
        var time = Math.Min(_elapsed / _playLifetime, 1);
        // Worked out from the start and not added up per frame, so the frame rate doesn't change
        // the way: 1.15 a second over 0.85 seconds rises about 0.98.
        Object.WorldPosition = _startPosition + _playVelocity * _playLifetime * (motionCurve.Evaluate(time) ?? time);
        Object.Scale = _startScale * Math.Max(scaleCurve.Evaluate(time) ?? 1, 0);
        label?.Opacity = Math.Clamp(alphaCurve.Evaluate(time) ?? 1 - time, 0, 1);
        if (time < 1) return;
        // Cleared before the hand-over: a callback that plays the object again keeps its new
        // lifetime, and a late frame after it does nothing.
        _playLifetime = 0;
        if (_release is null) Object.Destroy();
        else _release(Object);
    }

    private static float Around(float range) => Chance.Range(-range, range);
    private static Vector2 Around(Vector2 range) => new(Around(range.X), Around(range.Y));

    private void Write(string text, float opacity)
    {
        label ??= Object.GetInChildren<AdWorldLabel>();
        if (label is not null) (label.Text, label.Opacity) = (text, opacity);
    }
}
