namespace Engine;

/// <summary>Raises events in such a way that an error in one listener keeps no other from the news, nor the game from going on.</summary>
internal static class Listeners
{
    public static void Tell(Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try
            {
                listener();
            }
            catch (Exception error)
            {
                Report(listener, error);
            }
    }

    public static void Tell<T>(Action<T>? listeners, T news)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try
            {
                listener(news);
            }
            catch (Exception error)
            {
                Report(listener, error);
            }
    }

    private static void Report(Delegate listener, Exception error) =>
        Log.Error($"{(listener.Target ?? listener.Method.DeclaringType)?.ToString()}: {error.Message}", error);
}
