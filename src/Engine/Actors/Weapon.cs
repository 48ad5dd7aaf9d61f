namespace Engine;

/// <summary>Something to fight with, on an object of its own below its owner.</summary>
public abstract class Weapon : Component
{
    /// <summary>The motion in which the owner waits for a blow that takes its time.</summary>
    public const string Ready = "Ready";

    private float _wait;
    private bool _isWanted, _isDue, _isShown;

    /// <summary>Is used again and again while its owner wants it.</summary>
    public bool IsAutomatic = true;

    /// <summary>Seconds from the begin of one use to the next.</summary>
    public float TimeBetweenUses = 1;

    /// <summary>Seconds from the begin of a use to its effect: what the opponent has to get away.</summary>
    public float DelayBeforeUse;

    /// <summary>The animator's motion for a use.</summary>
    public string Motion = "Strike";

    /// <summary>The motion that is held before it.</summary>
    public string ReadyMotion = Ready;

    /// <summary>Seconds from the motion's begin to the moment when it hits.</summary>
    public float WindUp = 0.12f;

    /// <summary>Played with each use, where its owner stands; the intensity is his side, -1 or 1.</summary>
    public Feedback? UseFeedbacks;

    public Character? Owner { get; private set; }

    /// <summary>A use has been asked for and has not had its effect yet.</summary>
    public bool IsBusy => _isWanted || _isDue;

    /// <summary>How near the next use is while the owner winds up for it, from 0 to 1; none at other times.</summary>
    public float? Readiness => _isDue ? 1 - Math.Clamp(_wait / MathF.Max(DelayBeforeUse, 0.01f), 0, 1) : null;

    protected abstract void Use();

    public void StartUse() => _isWanted = true;
    public void StopUse() => _isWanted = false;

    /// <summary>One use that takes no longer than its motion, whatever the weapon's own rhythm is.</summary>
    public void UseAtOnce() => (_isDue, _isShown, _wait) = (true, false, WindUp);

    protected internal override void OnCreated() => Owner = Object.GetInParents<Character>();

    protected internal override void OnDisabled()
    {
        Abandon();
        (_wait, _isWanted) = (0, _isWanted && IsAutomatic);
    }

    private void Abandon()
    {
        if (_isDue) Owner?.Animator?.Release(ReadyMotion);
        _isDue = false;
    }

    protected internal override void OnPhysicsStep()
    {
        _wait -= Clock.DeltaTime;
        if (Owner is { Condition: not ConditionState.Normal })
        {
            Abandon();
            return;
        }
        if (!_isDue && _isWanted && _wait <= 0)
        {
            _isDue = true;
            _isShown = false;
            _isWanted = IsAutomatic;
            _wait = DelayBeforeUse;
            if (DelayBeforeUse > WindUp + 0.1f) Owner?.Animator?.Play(ReadyMotion);
        }
        if (!_isDue) return;
        if (!_isShown && _wait <= WindUp)
        {
            _isShown = true;
            Owner?.Animator?.Release(ReadyMotion);
            Owner?.Animator?.Play(Motion, WindUp - MathF.Max(0, _wait));
        }
        if (_wait > 0) return;
        _isDue = false;
        _wait += MathF.Max(0, TimeBetweenUses - DelayBeforeUse);
        UseFeedbacks?.Play((Owner?.Object ?? Object).WorldPosition, Owner?.Side ?? 1);
        Use();
    }
}
