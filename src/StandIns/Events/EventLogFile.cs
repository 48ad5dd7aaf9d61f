using System.Text;
using System.Threading.Channels;

namespace Dunmere.StandIns;

/// <summary>Writes lines away from the frame. A full file takes the place of the one before it, so there are never more than two.</summary>
internal sealed class EventLogFile : IDisposable
{
    private const int FullBytes = 1 << 20, LongestQueue = 8192;

    private readonly Channel<EventLine> _queue =
        Channel.CreateBounded<EventLine>(new BoundedChannelOptions(LongestQueue) { FullMode = BoundedChannelFullMode.DropOldest });

    private readonly string _path;
    private readonly Task _writing;
    private StreamWriter _writer;

    private EventLogFile(string path)
    {
        _path = path;
        _writer = Append(path);
        _writing = Task.Run(WriteAll);
    }

    /// <summary>The game goes on without a log that can't be written.</summary>
    public static EventLogFile? TryOpen(string path)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            return new EventLogFile(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Warn(error);
            return null;
        }
    }

    public void Add(EventLine line) => _queue.Writer.TryWrite(line);

    public void Dispose()
    {
        _queue.Writer.TryComplete();
        _writing.Wait();
    }

    /// <summary>A text that was cut to a length may end in half a character, on which a writer's default encoding throws.</summary>
    private static StreamWriter Append(string path) =>
        new(new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite), new UTF8Encoding(false, false));

    private static void Warn(Exception error) => Log.Warning($"The event log can't be written: {error.Message}");

    /// <summary>A full disk costs the lines of that time, and not those after it.</summary>
    private async Task WriteAll()
    {
        var hasWarned = false;
        await foreach (var line in _queue.Reader.ReadAllAsync()) Try(() => Write(line));
        Try(_writer.Dispose);

        void Try(Action write)
        {
            try
            {
                write();
            }
            // The last when no new file could take the place of a full one.
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or ObjectDisposedException)
            {
                if (!hasWarned) GameLoop.RunOnFrame(() => Warn(error));
                hasWarned = true;
            }
        }
    }

    private void Write(EventLine line)
    {
        if (_writer.BaseStream.Position >= FullBytes) StartAnew();
        _writer.WriteLine(line.ToString());
        if (_queue.Reader.Count == 0) _writer.Flush();
    }

    private void StartAnew()
    {
        _writer.Dispose();
        File.Move(_path, Path.ChangeExtension(_path, ".old.log"), overwrite: true);
        _writer = Append(_path);
    }
}
