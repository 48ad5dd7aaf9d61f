/*
 * Waits in a routine, started by enabling or by Play, and then completes the signal; disabling
 * stops the wait.
 */
namespace AdDirector.Core;

/// <summary>Completes a signal after some seconds of game time.</summary>
public sealed class AdCompleteAfterSeconds : Component
{
    public float delaySeconds = 3;
    public bool playOnEnable = true;
    public AdStageCompleteSignal? signal;

    private Routine? _timer;

    public void Play()
    {
        signal ??= Get<AdStageCompleteSignal>();
        // A second call starts the wait over, so that no two timers run side by side.
        _timer?.Stop();
        _timer = StartRoutine(C_Complete());
    }

    protected override void OnEnabled()
    {
        if (playOnEnable) Play();
    }

    protected override void OnDisabled() => _timer?.Stop();

    private IEnumerator C_Complete()
    {
        yield return AdWaitCommand.For(delaySeconds);
        signal?.Complete();
    }
}
