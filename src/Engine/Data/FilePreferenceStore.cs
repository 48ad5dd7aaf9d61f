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
    /// <summary>
    /// Entries that say where a damaged file is kept: one that an older copy has replaced, and one after which everything began anew.
    /// They stay until the player has been told.
    /// </summary>
    public const string ReplacedKey = "DamagedSaveReplaced", LostKey = "DamagedSaveLost";

    private const string Header = "preferences 1";
    private const int MostAttempts = 6, AttemptMilliseconds = 300;

    private readonly string _path;
    private readonly StringBuilder _text = new();
    private bool _isCopyFailing;

    /// <summary>
    /// Reads the file. Throws a <see cref="HostException"/> with a sentence for the player when the system refuses that: such a file is
    /// no damaged one, and stays as it is.
    /// </summary>
    public FilePreferenceStore(string path)
    {
        _path = Path.GetFullPath(path);
        Directory.CreateDirectory(Path.GetDirectoryName(_path)!);
        DurableFile.WaitForDisk();
        Load();
    }

    private string Backup => _path + ".last";

    private void Load()
    {
        var text = Insist(_path, Read);
        if (Parse(text) is { } entries)
        {
            Restore(entries);
            return;
        }
        var copy = Insist(Backup, Read);
        if (text is null && copy is null) return;

        var last = Parse(copy);
        List<string> damaged = [];
        if (text is not null) damaged.Add(_path);
        if (copy is not null && last is null) damaged.Add(Backup);
        // All stay in their places until the new state is there, so that a kill meanwhile changes nothing.
        var kept = damaged.ConvertAll(file => Insist(file, DurableFile.KeepDamaged));
        var state = last ?? [];
        if (kept.Count > 0) state.Add(new(last is null ? LostKey : ReplacedKey, Preference.Of(kept[0])));
        Restore(state, isSaved: false);
        // From now on it is the player's state, and the next start has nothing to warn of. Where the disk is full, he plays all the same.
        SaveNow();
        Log.Warning($"The preference file '{_path}' is {(text is null ? "missing" : "damaged")}."
            + (last is null ? " There is no good copy: everything begins anew." : " The last good copy is used.")
            + (kept.Count == 0 ? "" : $" What was damaged is kept as '{string.Join("' and '", kept)}'."));
    }

    /// <summary>Does what the system may refuse for a moment only, as while a virus scanner or a backup holds the file.</summary>
    private static T Insist<T>(string path, Func<string, T> work)
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                return work(path);
            }
            catch (Exception error) when (DurableFile.IsRefusal(error))
            {
                var reason = (error.InnerException ?? error).Message;
                if (attempt == MostAttempts) throw new HostException($"The game can't use its save '{path}': {reason}");
            }
            Thread.Sleep(AttemptMilliseconds);
        }
    }

    protected override bool Persist()
    {
        try
        {
            return WriteTo(_path);
        }
        catch (Exception error) when (DurableFile.IsRefusal(error))
        {
            if (!IsFailing) Log.Error($"The preferences could not be saved to '{_path}': {error.Message}");
            return false;
        }
    }

    private bool WriteTo(string path)
    {
        DurableFile.WriteAndFlushLater(path, Write(), Backup, WarnOfCopy);
        return true;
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

    private static string? Read(string path) => DurableFile.Exists(path) ? File.ReadAllText(path) : null;

    /// <summary>The entries of a text; none when it is damaged.</summary>
    private static List<KeyValuePair<string, Preference>>? Parse(string? text)
    {
        if (text is null) return null;
        try
        {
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
        catch (Exception error) when (error is FormatException or OverflowException or IndexOutOfRangeException)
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
