namespace Dunmere;

/// <summary>What a popup with a message holds: a picture, a few words on paper, and the answers below.</summary>
public sealed class PopupPage : Column
{
    public PopupPage(Showcase picture, Label words, params IEnumerable<Widget> answers)
    {
        Gap = 24;
        words.Look = words.Look with { Size = 34, Colour = Palette.TextOnCream, Align = Align.Center };
        words.Wraps = true;
        Children.Add(
        [
            picture,
            new Paper { Width = picture.Width, Padding = (32, 18, 32, 26), Children = { words } },
            new Row { Gap = 28, Margin = (0, 6, 0, 0), Children = { answers } },
        ]);
    }
}
