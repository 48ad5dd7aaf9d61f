/*
 * Checks how text is shaped, broken into lines and drawn, across scripts and fonts. Most checks
 * compare one TextBlock with another, by width through WidthOf or by picture through PixelsOf, so
 * they hold no measured numbers that a change of font would upset. A wrapping test takes its limit
 * from the width of a sample text and reads the number of lines as Height / LineHeight. Some tests
 * replace the shared list Fonts.Fallbacks, which decides where signs missing from the first font
 * are looked up.
 */
using SkiaSharp;

namespace Engine.Tests;

public sealed class TextTests : EngineTest
{
    private static readonly TextLook Look = new() { Size = 40 };

    /// <summary>
    /// Without a limit the width is that of the widest line.
    /// </summary>
    private static float WidthOf(string text, TextLook? look = null)
    {
        using var block = new TextBlock(text, look ?? Look);
        return block.Width;
    }

    /// <summary>
    /// The bitmap starts transparent and has a fixed size, so two results can be compared pixel by
    /// pixel; whatever goes beyond 240 by 80 is cut off.
    /// </summary>
    private static SKColor[] PixelsOf(string text)
    {
        using var block = new TextBlock(text, Look);
        using var bitmap = new SKBitmap(240, 80);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        block.Draw(canvas, 10, 10);
        return bitmap.Pixels;
    }

    [Theory]
    [InlineData("Größe, élève, niño, anh hùng")]
    [InlineData("Ещё уровень")]
    [InlineData("พลังฮีโร่")]
    [InlineData("शक्ति बढ़ाएँ")]
    [InlineData("变得更强變強")]
    [InlineData("勇者のレベル")]
    [InlineData("영웅의 레벨")]
    public void Each_script_is_written_in_a_font_that_comes_with_the_game(string text)
    {
        Font[] shipped = [Fonts.Default, .. Fonts.Fallbacks];
        Assert.None(Lines);
        // IsLetter leaves out spaces, punctuation and combining marks. The white pixel proves that
        // the sign leaves ink, beyond the font's claim to have it.
        Assert.All(text.Where(char.IsLetter), sign =>
        {
            Assert.Contains(shipped, font => font.Has(sign));
            Assert.Contains(SKColors.White, PixelsOf($"{sign}"));
        });
    }

    [Fact]
    public void Signs_are_joined_and_stacked_as_their_script_wants()
    {
        // Three signs of Devanagari make one letter, unless a mark between them forbids it.
        Assert.True(WidthOf("क्ष") < 0.8f * WidthOf("क्\u200Cष"));
        // Thai vowels and tones stand over their letter, and take no room of their own.
        Assert.Equal(WidthOf("ท"), WidthOf("ที่"), 1);
        // Equal widths would also result if the tone mark were dropped, so the pictures must
        // differ.
        Assert.NotEqual(PixelsOf("ที"), PixelsOf("ที่"));
    }

    [Fact]
    public void A_label_tries_its_own_font_then_the_default_one_then_the_list_in_its_order()
    {
        Font rubik = Fonts.Find("Rubik_800ExtraBold")!, japanese = Fonts.Find("MPLUSRounded1c_900Black")!;
        var (inRubik, inJapanese) = (Look with { Font = rubik }, Look with { Font = japanese });
        Assert.NotEqual(WidthOf("Hero"), WidthOf("Hero", inRubik));
        // Rubik has none of these signs, so asking for it changes nothing: the same fallback is
        // reached.
        Assert.Equal(WidthOf("शक्ति"), WidthOf("शक्ति", inRubik));

        // The default font lacks Cyrillic while both listed fonts have it, so the plain look must
        // match whichever stands first.
        Fonts.Fallbacks = [japanese, rubik];
        Assert.Equal(WidthOf("Герой", inJapanese), WidthOf("Герой"));
        Fonts.Fallbacks = [rubik, japanese];
        Assert.Equal(WidthOf("Герой", inRubik), WidthOf("Герой"));
    }

    [Fact]
    public void A_line_begins_in_its_own_font_whatever_a_fallback_has_for_the_break_itself()
    {
        // Symbol fonts have a picture where others have nothing: here the first stretch of signs is made to reach that far.
        var file = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "fonts", "NotoSansThai_900Black.ttf"));
        // Patches the copy in memory, not the file on disk. The check of Has below proves that the
        // change took effect before the rest relies on it.
        file[file.AsSpan().IndexOf<byte>([0, 0, 0, 0x0D, 0, 0x7E]) + 1] = (byte)'\n';
        var symbols = new Font("Symbols", SKTypeface.FromStream(new MemoryStream(file)));
        Assert.True(symbols.Has('\n'));

        // Taken before the list changes, as the picture to compare with.
        var plain = PixelsOf("\n24");
        Fonts.Fallbacks = [symbols, .. Fonts.Fallbacks];
        Assert.Equal(plain, PixelsOf("\n24"));
        // The first line needs a fallback font; the second must return to the default one and,
        // being the wider, sets the width.
        Assert.Equal(WidthOf("2424"), WidthOf("勇\n2424"));
    }

    /// <summary>
    /// The limit is the width of the sample plus 1 for rounding. Five signs with room for two take
    /// 2 + 2 + 1, so 3 lines. A Korean word of three signs stays whole though only two fit, which
    /// gives 2 lines rather than more. Both &lt;br&gt; and a line feed break where there is room
    /// left.
    /// </summary>
    [Theory]
    [InlineData("one two three", "one two", 2)]
    [InlineData("勇者勇者勇", "勇者", 3)]
    [InlineData("勇者。勇者", "勇者", 3)]
    [InlineData("勇者。", "勇者。", 1)]
    [InlineData("영웅의 레벨을", "영웅", 2)]
    [InlineData("one<br>two\nthree", "one two three", 3)]
    public void Lines_end_where_the_script_allows(string text, string asWideAs, int lines)
    {
        using var block = new TextBlock(text, Look, WidthOf(asWideAs) + 1, wraps: true);
        Assert.Equal(lines, block.Height / block.LineHeight, 2);
    }

    [Theory]
    [InlineData("魔物の国から姫を", "連れ戻す")]
    [InlineData("みんなの宝物は、", "お金だ。")]
    [InlineData("今すぐ開けてみよう。", "「剣」")]
    [InlineData("村の勇者が見つけた", "クリスタル")]
    [InlineData("打败了山谷里的", "魔王")]
    [InlineData("打败了山谷里的魔", "王了。")]
    [InlineData("打败了山谷里的", "12个")]
    [InlineData("打败了山谷里，", "那魔王了。")]
    [InlineData("打败了山谷里的魔王，", "过关")]
    [InlineData("모험을 떠날 ", "수 있는 것")]
    [InlineData("Potwory mieszkają ", "w lesie")]
    [InlineData("Regarde bien ", "dehors\u00A0!")]
    public void Where_all_but_the_last_sign_has_room_the_line_ends_before_what_belongs_together(string line, string next)
    {
        // The limit is short by just the last sign, so a plain break would leave that sign alone
        // on the second line. Instead all of next has to move down: in "w lesie" the "w" goes too,
        // though it has room above. TrimEnd is needed as the space at a break adds no width.
        using var block = new TextBlock(line + next, Look, WidthOf((line + next)[..^1]) + 1, wraps: true);
        Assert.Equal(WidthOf(line.TrimEnd()), block.Width, 0.1);
        Assert.Equal(2, block.Height / block.LineHeight, 2);
    }

    /// <summary>
    /// With Align.Start lines are filled in turn, giving "one one one" and "one", but a last line
    /// of the single sign "a" fetches the word before it. Align.Center evens the lines out to "one
    /// one" twice. A written line break is kept as it is, and a word wider than the limit stays
    /// whole and sets the width.
    /// </summary>
    [Theory]
    [InlineData(Align.Start, "one one one one", "one one one")]
    [InlineData(Align.Start, "one one one a", "one one")]
    [InlineData(Align.Start, "on on on on a", "on on on")]
    [InlineData(Align.Center, "on on on on a", "on on a")]
    [InlineData(Align.Center, "打败国王，过关", "打败国王，")]
    [InlineData(Align.Center, "one one one one", "one one")]
    [InlineData(Align.Center, "one one one\none", "one one one")]
    [InlineData(Align.Center, "oneoneoneone one", "oneoneoneone")]
    public void Centred_lines_share_their_words_evenly_and_no_last_line_is_left_with_one(Align align, string text, string widest)
    {
        using var block = new TextBlock(text, Look with { Align = align }, WidthOf("one one one") + 1, wraps: true);
        Assert.Equal(WidthOf(widest), block.Width, 0.1);
        Assert.Equal(2, block.Height / block.LineHeight, 2);
    }

    [Fact]
    public void Tags_change_colour_size_and_place_and_what_is_no_tag_is_shown()
    {
        Assert.Equal(PixelsOf("24"), PixelsOf("<color=red></color>24"));
        Assert.DoesNotContain(SKColors.White, PixelsOf("<color=red>24</color>"));
        Assert.Equal(1.3f * WidthOf("24"), WidthOf("<size=130%>24</size>"), 1);
        // The position counts from the start of the line, so the width of "a" does not add to it.
        Assert.Equal(92 + WidthOf("24"), WidthOf("a<pos=92px>24"), 1);
        Assert.True(WidthOf("1<x>2") > WidthOf("1x2"));
    }

    [Fact]
    public void A_text_types_itself_in_real_time_and_can_be_skipped()
    {
        var label = new Label { Text = "<color=red>0123456789</color>" };
        Open(new Canvas { Children = { label } });
        Clock.TimeScale = 0;
        label.Type(signsPerSecond: 10);
        // 27 frames of 0.02 seconds are 0.54 seconds, which at 10 signs a second shows 5. The
        // clock's scale of 0 must not hold this up, and the signs of the tag are not counted.
        Frames(27);
        Assert.Equal((true, 5), (label.IsTyping, label.Shown));

        label.ShowAll();
        Frames(1);
        Assert.Equal((false, true), (label.IsTyping, label.Shown >= 10));
    }
}
