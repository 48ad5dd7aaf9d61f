namespace Engine;

/// <summary>
/// Plays named motions. A trigger plays one once; in between the resting motion goes on, which a flag can replace.
/// Names that it doesn't know are ignored, so that nobody has to ask first.
/// </summary>
public sealed class Animator : Component
{
    private readonly List<string> _flags = [];
    private string _rest = "";
    private string? _trigger;
    private float _hold;
    private float _calledUpTo = -1;
    private bool _isResting = true;

    /// <summary>Name of the set of motions, for those who want to know what they have before them.</summary>
    public string Controller = "";

    public IReadOnlyList<Motion> Motions = [];

    /// <summary>Is told the name of a motion that is asked for and isn't there.</summary>
    public Action<string>? Lacks { get; init; }

    /// <summary>What the motions' calls do.</summary>
    public Dictionary<string, Action> Operations { get; } = [];

    public float Speed = 1;

    /// <summary>Runs on in a paused game.</summary>
    public bool IsUnscaled;

    /// <summary>The motion that plays now, or none.</summary>
    public Motion? Playing { get; private set; }

    /// <summary>Seconds since the motion began.</summary>
    public float Time { get; private set; }

    /// <summary>Seconds since the motion began, all rounds together.</summary>
    public float Age { get; private set; }

    /// <summary>Counts every begin of a motion, also of the same one.</summary>
    public int Turn { get; private set; }

    /// <summary>The motion between the others; the first one when it is not set.</summary>
    public string Rest
    {
        get => _rest;
        set
        {
            if (_rest == value) return;
            _rest = value;
            if (_isResting) Begin(Resting, 0, isResting: true);
        }
    }

    private Motion? Resting
    {
        get
        {
            for (var i = _flags.Count - 1; i >= 0; i--)
                if (Find(_flags[i]) is { } flagged) return flagged;
            return Find(_rest) ?? (Motions.Count > 0 ? Motions[0] : null);
        }
    }

    /// <summary>Plays the motion of that name once, from the next frame on.</summary>
    public void SetTrigger(string name) => _trigger = name;

    /// <summary>While the flag is up, the motion of that name is the resting one.</summary>
    public void SetBool(string name, bool value)
    {
        if (GetBool(name) == value) return;
        if (value) _flags.Add(name);
        else _flags.Remove(name);
        if (_isResting) Begin(Resting, 0, isResting: true);
    }

    public bool GetBool(string name) => _flags.Contains(name);

    /// <summary>Plays a motion at once, unless one of a higher rank is running.</summary>
    public bool Play(string name, float from = 0)
    {
        if (Find(name) is not { } motion || (!_isResting && Playing is { } running && running.Rank > motion.Rank)) return false;
        Begin(motion, from);
        return true;
    }

    /// <summary>Lets go of a motion that would stay or loop for ever, if it is the one that plays.</summary>
    public void Release(string name)
    {
        if (!_isResting && Playing is { } motion && motion.Name == name && (motion.Stays || motion.Loops))
            Begin(Resting, 0, isResting: true);
    }

    /// <summary>Stops the picture for a moment; it goes on where it was.</summary>
    public void Hold(float seconds) => _hold = MathF.Max(_hold, seconds);

    /// <summary>Back to the state after creation: no flag, no trigger, the resting motion from its start.</summary>
    public void Rebind()
    {
        _flags.Clear();
        _trigger = null;
        _hold = 0;
        Begin(Resting, 0, isResting: true);
    }

    protected internal override void OnEnabled()
    {
        if (Playing is null) Begin(Resting, 0, isResting: true);
    }

    protected internal override void OnFrame()
    {
        if (_trigger is { } trigger)
        {
            _trigger = null;
            Play(trigger);
        }
        var seconds = IsUnscaled ? Clock.UnscaledDeltaTime : Clock.DeltaTime;
        if (_hold > 0)
        {
            _hold -= seconds;
            return;
        }
        Advance(seconds * Speed);
    }

    private void Advance(float seconds)
    {
        if (Playing is not { } motion) return;
        var turn = Turn;
        Time += seconds;
        Age += seconds;
        Call(motion);
        // A call may have begun something else.
        if (turn != Turn) return;
        if (Time >= motion.Length && motion.Length > 0)
        {
            if (motion.Loops)
            {
                Time %= motion.Length;
                _calledUpTo = -1;
                Call(motion);
            }
            else
            {
                Time = motion.Length;
            }
        }
        motion.Apply?.Invoke(Object, motion.Length > 0 ? Time / motion.Length : 1);
        if (Time >= motion.Length && motion is { Loops: false, Stays: false }) Begin(Resting, 0, isResting: true);
    }

    private void Call(Motion motion)
    {
        var (turn, after) = (Turn, _calledUpTo);
        _calledUpTo = Time;
        foreach (var (at, operation) in motion.Calls)
            if (at > after && at <= Time && turn == Turn && Operations.TryGetValue(operation, out var run)) run();
    }

    private void Begin(Motion? motion, float from, bool isResting = false)
    {
        _isResting = isResting;
        Playing = motion;
        Time = Age = from;
        // What is to be called at the very start is still to come.
        _calledUpTo = from > 0 ? from : -1;
        Turn++;
    }

    private Motion? Find(string name)
    {
        foreach (var motion in Motions)
            if (motion.Name == name) return motion;
        if (name.Length > 0) Lacks?.Invoke(name);
        return null;
    }
}
