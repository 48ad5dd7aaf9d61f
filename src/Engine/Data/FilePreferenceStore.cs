using System.Buffers;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// The preference store in a file of lines: a letter for the type, the key and the value, and at the end a checksum.
/// A save writes a new file and puts it in the place of the old one in a single move, so a kill at any moment leaves
/// the old state or the new one. The newest state that has reached the disk is kept as a copy: after a power cut
/// the file itself may be damaged.
/// </summary>
public sealed class FilePreferenceStore : PreferenceStore
{
    private const string Header = "preferences 1";
    private readonly string _path;
    private readonly StringBuilder _text = new();
    private bool _isCopyFailing;

    public FilePreferenceStore(string path)
    {
        _path = path;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        DurableFile.WaitForDisk();
        Load();
    }

    private string Backup => _path + ".last";

    private void Load()
    {
        var isThere = File.Exists(_path);
        if (!isThere && !File.Exists(Backup)) return;
        if (TryRead(_path) is { } entries)
        {
            Restore(entries);
            return;
        }
        var damaged = $"{_path}.damaged";
        if (isThere) File.Move(_path, damaged, overwrite: true);
        var last = TryRead(Backup);
        Log.Warning((isThere
            ? $"The preference file '{_path}' is damaged and kept as '{damaged}'."
            : $"The preference file '{_path}' is missing.")
            + (last is null ? " There is no good copy: everything begins anew." : " The last good copy is used."));
        if (last is null) return;
        Restore(last);
        // From now on it is the player's state, and the next start has nothing to warn of.
        Persist();
    }

    protected override bool Persist()
    {
        try
        {
            DurableFile.WriteAndFlushLater(_path, Write(), Backup, WarnOfCopy);
            return true;
        }
        catch (Exception error) when (DurableFile.IsRefusal(error))
        {
            if (!IsFailing) Log.Error($"The preferences could not be saved to '{_path}': {error.Message}");
            return false;
        }
    }

    private void WarnOfCopy(Exception error)
    {
        if (!_isCopyFailing) GameLoop.RunOnFrame(() => Log.Warning($"The copy '{Backup}' could not be written: {error.Message}"));
        _isCopyFailing = true;
    }

    private byte[] Write()
    {
        var text = _text.Clear().Append(Header).Append('\n');
        foreach (var (key, entry) in Entries)
        {
            text.Append(entry.Kind switch { PreferenceKind.Int => "i\t", PreferenceKind.Float => "f\t", _ => "t\t" });
            Escape(text, key).Append('\t');
            if (entry.Kind == PreferenceKind.Text) Escape(text, entry.Text!);
            else text.Append(CultureInfo.InvariantCulture, $"{entry.Number}");
            text.Append('\n');
        }
        // This is done in the middle of play: the bytes are all that is left for the collector.
        var signs = ArrayPool<char>.Shared.Rent(text.Length);
        text.CopyTo(0, signs, text.Length);
        var size = Encoding.UTF8.GetByteCount(signs, 0, text.Length);
        var bytes = new byte[size + SumLine([]).Length];
        Encoding.UTF8.GetBytes(signs.AsSpan(0, text.Length), bytes);
        ArrayPool<char>.Shared.Return(signs);
        Encoding.UTF8.GetBytes(SumLine(bytes.AsSpan(0, size)), bytes.AsSpan(size));
        return bytes;
    }

    private static List<KeyValuePair<string, Preference>>? TryRead(string path)
    {
        try
        {
            var text = File.ReadAllText(path);
            var end = text.LastIndexOf('\n', Math.Max(text.Length - 2, 0)) + 1;
            if (!text.StartsWith(Header + "\n", StringComparison.Ordinal)
                || text[end..].TrimEnd('\n') != Sum(Encoding.UTF8.GetBytes(text[..end])))
                return null;

            var entries = new List<KeyValuePair<string, Preference>>();
            foreach (var line in text[..(end - 1)].Split('\n').Skip(1))
            {
                var parts = line.Split('\t');
                entries.Add(new(Unescape(parts[1]), parts[0] switch
                {
                    "i" => Preference.Of(int.Parse(parts[2], CultureInfo.InvariantCulture)),
                    "f" => new Preference(PreferenceKind.Float, int.Parse(parts[2], CultureInfo.InvariantCulture), null),
                    _ => Preference.Of(Unescape(parts[2])),
                }));
            }
            return entries;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or FormatException or IndexOutOfRangeException)
        {
            return null;
        }
    }

    private static string SumLine(ReadOnlySpan<byte> bytes) => Sum(bytes) + "\n";

    private static string Sum(ReadOnlySpan<byte> bytes) => "sum " + Convert.ToHexStringLower(SHA256.HashData(bytes), 0, 8);

    private static StringBuilder Escape(StringBuilder to, string text)
    {
        if (text.AsSpan().IndexOfAny("\\\t\n\r") < 0) return to.Append(text);
        foreach (var c in text)
            _ = c switch
            {
                '\\' => to.Append("\\\\"),
                '\t' => to.Append("\\t"),
                '\n' => to.Append("\\n"),
                '\r' => to.Append("\\r"),
                _ => to.Append(c),
            };
        return to;
    }

    private static string Unescape(string text)
    {
        if (!text.Contains('\\')) return text;
        var result = new StringBuilder(text.Length);
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] != '\\' || ++i == text.Length)
            {
                result.Append(text[Math.Min(i, text.Length - 1)]);
                continue;
            }
            result.Append(text[i] switch { 't' => '\t', 'n' => '\n', 'r' => '\r', var c => c });
        }
        return result.ToString();
    }
}
