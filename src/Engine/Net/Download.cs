using System.Text;

namespace Engine;

/// <summary>
/// Fetches an https address on another thread, and ends on the frame loop: with the answer, or with the reason why there is none.
/// An answer that is too large or takes too long is such a reason.
/// </summary>
public sealed class Download : IOperation
{
    /// <summary>Real seconds that a whole answer may take.</summary>
    public const double TimeLimit = 30;

    private readonly double _deadline = Clock.RealTime + TimeLimit;

    private Download() { }

    /// <summary>Makes the connections. A test puts one here that trusts its own server.</summary>
    public static Func<HttpMessageHandler> Connect { get; set; } = DefaultConnection;

    public bool IsDone => Bytes is not null || Error is not null;
    public byte[]? Bytes { get; private set; }
    public string? Error { get; private set; }

    /// <summary>The answer as UTF-8 text; empty when there is none.</summary>
    public string Text => Encoding.UTF8.GetString(Bytes ?? []).TrimStart('\uFEFF');

    public static bool IsHttps(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme == Uri.UriSchemeHttps;

    public static Download Start(string address, int mostBytes)
    {
        var download = new Download();
        if (!IsHttps(address))
        {
            download.Error = $"'{address}' is no https address.";
            return download;
        }
        var client = new HttpClient(Connect()) { MaxResponseContentBufferSize = mostBytes, Timeout = Timeout.InfiniteTimeSpan };
        download.Watch(Task.Run(() => client.GetByteArrayAsync(address)), client);
        return download;
    }

    internal static void Reset() => Connect = DefaultConnection;

    private static SocketsHttpHandler DefaultConnection() => new();

    private void Watch(Task<byte[]> answer, HttpClient client)
    {
        if (answer.IsCompletedSuccessfully) Bytes = answer.Result;
        else if (answer.IsCompleted) Error = answer.Exception?.InnerException?.GetBaseException().Message ?? "The request was cancelled.";
        else if (Clock.RealTime >= _deadline) Error = $"No whole answer came within {TimeLimit} seconds.";
        // Closing the client also ends a request that still runs.
        if (IsDone) client.Dispose();
        else GameLoop.RunOnFrame(() => Watch(answer, client));
    }
}
