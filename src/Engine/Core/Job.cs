namespace Engine;

/// <summary>Work on another thread that a routine can wait for. It must touch nothing of the game, the log included.</summary>
public sealed class Job<T>(Func<T> work) : IOperation
{
    private readonly Task<T> _task = Task.Run(work);

    public bool IsDone => _task.IsCompleted;

    /// <summary>What the work has given; the default until then, and when it has failed.</summary>
    public T? Result => _task.IsCompletedSuccessfully ? _task.Result : default;

    public Exception? Error => _task.Exception?.InnerException;
}
