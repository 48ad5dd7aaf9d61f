using System.Globalization;

namespace Engine;

/// <summary>
/// Where a line may end: after spaces and hyphens, between the signs of East Asian texts except before closing and small
/// ones, and in Thai, which writes without spaces, before the vowels that always open a syllable.
/// </summary>
internal static class LineBreaks
{
    private const string NeverFirst = "、。，．・：；？！）］｝〕〉》」』】ー…‥ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々〜％℃!?,.:;)]}%’”";
    private const string NeverLast = "（［｛〔〈《「『【([{‘“";

    /// <summary>True when a line may begin with the sign at this place.</summary>
    public static bool MayBreakBefore(string text, int at)
    {
        if (at <= 0 || at >= text.Length) return false;
        char before = text[at - 1], here = text[at];
        if (here is ' ' or '\u200B' or '\n' || before == '\u00A0' || here == '\u00A0') return false;
        if (before is ' ' or '\u200B' or '-' or '\u2013' or '\u2014') return before != '-' || !char.IsDigit(here);
        if (char.IsLowSurrogate(here)
            || CharUnicodeInfo.GetUnicodeCategory(here) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark)
            return false;
        if (here is >= '\u0E40' and <= '\u0E44') return IsThai(before);
        if (IsThai(here) || IsThai(before)) return IsThai(here) != IsThai(before) && char.IsLetter(here) && char.IsLetter(before);
        return (IsIdeographic(here) || IsIdeographic(before)) && !NeverFirst.Contains(here) && !NeverLast.Contains(before);
    }

    private static bool IsThai(char c) => c is >= '\u0E00' and <= '\u0E7F';

    /// <summary>Chinese and Japanese signs. Korean words are held together and broken at their spaces.</summary>
    private static bool IsIdeographic(char c) =>
        c is >= '\u3000' and <= '\u30FF' or >= '\u3400' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF';
}
