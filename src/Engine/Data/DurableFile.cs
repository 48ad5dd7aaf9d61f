using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>
/// Writes a file whole or not at all: a new one takes the old one's place in a single move. What is written reaches the disk in
/// the order of the calls, so a power cut never keeps a later file and loses an earlier one.
/// </summary>
public static class DurableFile
{
    private static Task _flushing = Task.CompletedTask;

    /// <summary>Returns when the file and its folder are on the disk.</summary>
    public static void Write(string path, string text)
    {
        WaitForDisk();
        Replace(path, Encoding.UTF8.GetBytes(text), flush: true);
    }

    /// <summary>Returns when all that was written is on the disk.</summary>
    public static void WaitForDisk() => _flushing.Wait();

    /// <summary>
    /// Whether there is such a file. Unlike <see cref="File.Exists"/> it throws when the system gives no answer: a disk that fails for a
    /// moment must not pass for an empty one, on which everything begins anew.
    /// </summary>
    public static bool Exists(string path)
    {
        try
        {
            File.GetAttributes(path);
            return true;
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            return false;
        }
    }

    /// <summary>
    /// Copies a damaged file to a name that is still free, before something else takes its place. Returns that name. Where there is no
    /// room for a copy, the file itself gets that name.
    /// </summary>
    public static string KeepDamaged(string path)
    {
        var kept = path + ".damaged";
        for (var number = 2; Path.Exists(kept); number++) kept = $"{path}.damaged{number}";
        var bytes = File.ReadAllBytes(path);
        try
        {
            Replace(kept, bytes, flush: true);
        }
        catch (IOException)
        {
            File.Move(path, kept);
        }
        return kept;
    }

    /// <summary>
    /// For a file that is written in the middle of play. On return it outlives a kill; the slow way to the disk is gone on another
    /// thread, which then also writes <paramref name="copy"/>. That copy is always one that was flushed.
    /// </summary>
    /// <param name="failed">Is called on the other thread.</param>
    internal static void WriteAndFlushLater(string path, byte[] bytes, string copy, Action<Exception> failed)
    {
        Replace(path, bytes, flush: false);
        _flushing = _flushing.ContinueWith(_ =>
        {
            try
            {
                Flush(path);
                Replace(copy, bytes, flush: true);
            }
            catch (Exception error) when (IsRefusal(error))
            {
                failed(error);
            }
        }, TaskScheduler.Default);
    }

    internal static bool IsRefusal(Exception error) => error is IOException or UnauthorizedAccessException;

    private static void Replace(string path, byte[] bytes, bool flush)
    {
        var fresh = path + ".new";
        // What a killed program of another user has left there can be taken away, but not written to.
        File.Delete(fresh);
        try
        {
            using (var file = File.OpenHandle(fresh, FileMode.Create, FileAccess.Write, FileShare.Read))
            {
                RandomAccess.Write(file, bytes, 0);
                if (flush) RandomAccess.FlushToDisk(file);
            }
            File.Move(fresh, path, overwrite: true);
        }
        catch (Exception error) when (IsRefusal(error))
        {
            // On a full disk half a file would take the last room.
            File.Delete(fresh);
            throw;
        }
        if (flush) Flush(Path.GetDirectoryName(Path.GetFullPath(path))!);
    }

    /// <summary>By the system's own calls, since .NET opens no folder. Windows has no such call, and its moves need none.</summary>
    private static void Flush(string fileOrFolder)
    {
        if (OperatingSystem.IsWindows()) return;
        var handle = Open(fileOrFolder, flags: 0);
        if (handle < 0) throw new IOException(Marshal.GetLastPInvokeErrorMessage());
        // Some file systems refuse this for a folder; there is nothing more to be done on them.
        _ = Sync(handle);
        _ = Close(handle);
    }

    [DllImport("libc", EntryPoint = "open", SetLastError = true)]
    private static extern int Open([MarshalAs(UnmanagedType.LPUTF8Str)] string path, int flags);

    [DllImport("libc", EntryPoint = "fsync")]
    private static extern int Sync(int handle);

    [DllImport("libc", EntryPoint = "close")]
    private static extern int Close(int handle);
}
