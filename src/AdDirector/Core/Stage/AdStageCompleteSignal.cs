namespace AdDirector.Core;

/// <summary>Tells once that a stage's business is done. Each enabling arms it anew.</summary>
public sealed class AdStageCompleteSignal : Component
{
    public string signalId = "complete";
    public bool completeOnEnable;
    public Action? onCompleted;

    public string SignalId => signalId;
    public bool IsCompleted { get; private set; }

    public void Complete()
    {
        if (IsCompleted) return;
        IsCompleted = true;
        onCompleted?.Invoke();
    }

    public void ResetSignal() => IsCompleted = false;

    protected override void OnEnabled()
    {
        ResetSignal();
        if (completeOnEnable) Complete();
    }
}
