namespace Engine;

/// <summary>Something to fight with, on an object of its own below its owner.</summary>
public abstract class Weapon : Component
{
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

    /// <summary>Seconds from the motion's begin to the moment when it hits.</summary>
    public float WindUp = 0.12f;

    /// <summary>Played with each use, where its owner stands; the intensity is his side, -1 or 1.</summary>
    public Feedback? UseFeedbacks;

    public Character? Owner { get; private set; }

    /// <summary>A use has been asked for and has not had its effect yet.</summary>
    public bool IsBusy => _isWanted || _isDue;

    protected abstract void Use();

    public void StartUse() => _isWanted = true;
    public void StopUse() => _isWanted = false;

    protected internal override void OnCreated() => Owner = Object.GetInParents<Character>();

    protected internal override void OnDisabled() => (_wait, _isWanted, _isDue) = (0, _isWanted && IsAutomatic, false);

    protected internal override void OnPhysicsStep()
    {
        _wait -= Clock.DeltaTime;
        if (Owner is { Condition: not ConditionState.Normal })
        {
            _isDue = false;
            return;
        }
        if (!_isDue && _isWanted && _wait <= 0)
        {
            _isDue = true;
            _isShown = false;
            _isWanted = IsAutomatic;
            _wait = DelayBeforeUse;
            if (DelayBeforeUse > WindUp + 0.1f) Owner?.Animator?.Play("Ready");
        }
        if (!_isDue) return;
        if (!_isShown && _wait <= WindUp)
        {
            _isShown = true;
            Owner?.Animator?.Play(Motion, WindUp - MathF.Max(0, _wait));
        }
        if (_wait > 0) return;
        _isDue = false;
        _wait += MathF.Max(0, TimeBetweenUses - DelayBeforeUse);
        UseFeedbacks?.Play((Owner?.Object ?? Object).WorldPosition, Owner?.Side ?? 1);
        Use();
    }
}
