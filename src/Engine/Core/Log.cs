namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>One line of the log.</summary>
public readonly record struct LogLine(LogLevel Level, string Message, Exception? Error);

/// <summary>The game's log. <see cref="Written"/> sees every line; the console only those from <see cref="Threshold"/> on.</summary>
public static class Log
{
    public static event Action<LogLine>? Written;

    public static LogLevel Threshold { get; set; } = LogLevel.Info;
    public static bool ToConsole { get; set; } = true;

    public static void Info(string message) => Write(LogLevel.Info, message, null);
    public static void Warning(string message) => Write(LogLevel.Warning, message, null);
    public static void Error(string message, Exception? error = null) => Write(LogLevel.Error, message, error);
    public static void Error(Exception error) => Write(LogLevel.Error, error.Message, error);

    private static void Write(LogLevel level, string message, Exception? error)
    {
        Written?.Invoke(new LogLine(level, message, error));
        if (!ToConsole || level < Threshold) return;
        var prefix = level switch { LogLevel.Warning => "warning: ", LogLevel.Error => "error: ", _ => "" };
        // A mistake in a file is told by its place there: the place in the code would help nobody.
        Console.Error.WriteLine(error is null or InvalidDataException ? prefix + message : $"{prefix}{message}\n{error}");
    }

    internal static void Reset()
    {
        Written = null;
        Threshold = LogLevel.Info;
    }
}
