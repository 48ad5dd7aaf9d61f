using System.Text;

namespace Dunmere;

/// <summary>Writes the text of an event, one entry a line of code. Numbers are invariant, truth values 0 and 1.</summary>
public sealed class PayloadText : System.Collections.IEnumerable
{
    private readonly StringBuilder _text = new();

    public void Add(string key, string? value) => _text.Append(key).Append('=').Append(value).Append(';');
    public void Add(string key, long value) => Add(key, value.ToString(CultureInfo.InvariantCulture));
    public void Add(string key, float value) => Add(key, value.ToString("0.##", CultureInfo.InvariantCulture));
    public void Add(string key, bool value) => Add(key, value ? "1" : "0");

    /// <summary>Entries that are written already.</summary>
    public void Add(string entries) => _text.Append(entries);

    public static implicit operator string(PayloadText payload) => payload.ToString();

    public override string ToString() => _text.ToString();

    /// <summary>The compiler asks for it before it allows an initialiser.</summary>
    System.Collections.IEnumerator System.Collections.IEnumerable.GetEnumerator() => ToString().GetEnumerator();
}
