namespace Engine;

/// <summary>What a tween changes. A new one on the same object and channel takes the place of the old one.</summary>
public enum TweenChannel { None, Opacity, Place, Scale, Rotation, Number }

/// <summary>
/// A change over time on an object. Runs on real time, also while the object is inactive, and ends silently with its
/// destruction. The steps and the completion come once a frame, after the frame callbacks.
/// </summary>
public sealed class Tween
{
    private static readonly List<Tween> Running = [];

    private readonly SceneObject _owner;
    private readonly TweenChannel _channel;
    private readonly Action<float> _apply;
    private readonly float _seconds;
    private double _start;
    private bool _isScaled, _repeats;
    private Func<float, float> _ease = Engine.Ease.Out;
    private Action? _completed;

    private Tween(SceneObject owner, TweenChannel channel, float seconds, Action<float> apply)
    {
        (_owner, _channel, _seconds, _apply) = (owner, channel, seconds, apply);
        _start = Clock.RealTime;
    }

    public bool IsRunning { get; private set; } = true;

    /// <summary>Calls <paramref name="apply"/> each frame with the eased way from 0 to 1; the last call gets the end.</summary>
    public static Tween Run(SceneObject owner, float seconds, Action<float> apply, TweenChannel channel = TweenChannel.None)
    {
        if (channel != TweenChannel.None) Cancel(owner, channel);
        var tween = new Tween(owner, channel, seconds, apply);
        Running.Add(tween);
        return tween;
    }

    /// <summary>Stops what changes this side of an object, without its completion.</summary>
    public static void Cancel(SceneObject owner, TweenChannel channel)
    {
        foreach (var tween in Running)
            if (tween._owner == owner && tween._channel == channel) tween.Cancel();
    }

    /// <summary>Waits before it starts.</summary>
    public Tween After(float seconds)
    {
        _start += seconds;
        return this;
    }

    public Tween With(Func<float, float> ease)
    {
        _ease = ease;
        return this;
    }

    /// <summary>Follows the game's time: stands still while the game is paused.</summary>
    public Tween OnGameTime()
    {
        _start += Clock.Time - Clock.RealTime;
        _isScaled = true;
        return this;
    }

    /// <summary>Begins anew each time, until it is cancelled.</summary>
    public Tween Forever()
    {
        _repeats = true;
        return this;
    }

    /// <summary>Calls back once when the end is reached; never after <see cref="Cancel()"/>.</summary>
    public Tween Then(Action completed)
    {
        _completed += completed;
        return this;
    }

    /// <summary>Stops where it is, without the completion.</summary>
    public void Cancel() => IsRunning = false;

    internal static void StepAll()
    {
        var count = Running.Count;
        for (var i = 0; i < count; i++) Running[i].Step();
        Running.RemoveAll(static t => !t.IsRunning);
    }

    internal static void Reset() => Running.Clear();

    private void Step()
    {
        if (!IsRunning) return;
        if (_owner.IsDestroyed)
        {
            IsRunning = false;
            return;
        }
        var passed = (_isScaled ? Clock.Time : Clock.RealTime) - _start;
        if (passed < 0) return;
        if (_repeats && _seconds > 0) passed %= _seconds;
        var isEnd = passed >= _seconds;
        if (isEnd) IsRunning = false;
        Apply(isEnd ? 1 : _ease((float)passed / _seconds), isEnd);
    }

    private void Apply(float way, bool isEnd)
    {
        try
        {
            _apply(way);
            if (isEnd) _completed?.Invoke();
        }
        catch (Exception error)
        {
            IsRunning = false;
            Log.Error($"Tween on '{_owner}': {error.Message}", error);
        }
    }
}
