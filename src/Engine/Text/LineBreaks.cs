namespace Engine;

/// <summary>Whether a line may end at a place.</summary>
internal enum LineBreak : byte { None, Possible, Good }

/// <summary>
/// Where a line may end: after spaces and hyphens, but not behind a word of one letter; in Chinese between any two signs
/// except before closing and small ones, and best after a comma; in Japanese before a phrase, never inside a word. Thai writes
/// without spaces, and its texts mark the ends of words with U+200B. The last sign of an East Asian paragraph is never left alone.
/// </summary>
internal static class LineBreaks
{
    private const string NeverFirst = "、。，．・：；？！）］｝〕〉》」』】ー…‥ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々〜％℃!?,.:;)]}%’”";
    private const string NeverLast = "（［｛〔〈《「『【([{‘“";
    private const string EndsPhrase = "、。，；：！？）］｝〕〉》」』】…";

    /// <summary>
    /// Behind these, a word in other signs goes on: they join two verbs ("引き返す", "受け取る") or make a noun polite ("お金").
    /// </summary>
    private const string WithinWord = "おごきぎしじちぢびみりけげせぜべめれえ";

    /// <summary>For each sign of a text, whether a line may begin with it.</summary>
    public static LineBreak[] Of(string text)
    {
        var isJapanese = text.AsSpan().ContainsAnyInRange('\u3041', '\u30FA');
        var places = new LineBreak[text.Length];
        for (var i = 1; i < text.Length; i++) places[i] = Between(text[i - 1], text[i], isJapanese);
        for (var space = text.IndexOf(' '); space >= 0 && space + 1 < text.Length; space = text.IndexOf(' ', space + 1))
            if (IsAlone(text, space - 1)) places[space + 1] = LineBreak.None;
        for (var end = text.Length; end > 0; end = text.LastIndexOf('\n', end - 1))
        {
            var last = end - 1;
            while (last > 0 && (text[last] == ' ' || NeverFirst.Contains(text[last]))) last--;
            if (IsIdeographic(text[last]) || IsHangul(text[last])) places[last] = LineBreak.None;
        }
        return places;
    }

    /// <summary>Words of one letter lean on the next one: "a hero", "w lesie", "3 flechas".</summary>
    private static bool IsAlone(string text, int at) =>
        at >= 0 && char.IsLetterOrDigit(text[at]) && (at == 0 || char.IsWhiteSpace(text[at - 1]));

    private static LineBreak Between(char before, char here, bool isJapanese)
    {
        if (here is ' ' or '\u200B' or '\n' || before == '\u00A0' || here == '\u00A0') return LineBreak.None;
        if (before is ' ' or '\u200B' or '-' or '\u2013' or '\u2014')
            return before == '-' && char.IsDigit(here) ? LineBreak.None : LineBreak.Good;
        if (!IsIdeographic(before) && !IsIdeographic(here)) return LineBreak.None;
        if (char.IsLowSurrogate(here) || NeverFirst.Contains(here) || NeverLast.Contains(before)) return LineBreak.None;
        if (EndsPhrase.Contains(before) || isJapanese && BeginsPhrase(before, here)) return LineBreak.Good;
        return isJapanese || char.IsDigit(before) ? LineBreak.None : LineBreak.Possible;
    }

    /// <summary>Japanese words begin in kanji, katakana or figures, and end in hiragana.</summary>
    private static bool BeginsPhrase(char before, char here) =>
        NeverLast.Contains(here) || before == 'を'
        || IsHiragana(before) && !IsHiragana(here) && !WithinWord.Contains(before);

    private static bool IsHiragana(char c) => c is >= '\u3041' and <= '\u309F';

    private static bool IsHangul(char c) => c is >= '\uAC00' and <= '\uD7A3';

    /// <summary>Chinese and Japanese signs. Korean words are held together and broken at their spaces.</summary>
    private static bool IsIdeographic(char c) =>
        c is >= '\u3000' and <= '\u30FF' or >= '\u3400' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF';
}
