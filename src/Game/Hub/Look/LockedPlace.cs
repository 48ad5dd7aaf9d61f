using SkiaSharp;

namespace Dunmere;

/// <summary>The place of something that the player can't use yet. It shows what will stand there, and says so when it is tapped.</summary>
public sealed class LockedPlace : Pressable
{
    private readonly Image _lock = new(Icons.Get("lock")) { Height = 52, Anchor = Anchor.BottomRight, Margin = (0, 0, -12, -4) };

    /// <param name="aboutKey">What it will do, where there is room to tell.</param>
    public LockedPlace(string icon, string nameKey, string? aboutKey = null) : base(nameKey)
    {
        var isLarge = aboutKey is not null;
        var size = isLarge ? 136 : 104;
        Padding = (16, 12);
        Children.Add(new Column
        {
            Gap = 8, Pack = Align.Center, Children =
            {
                new Widget
                {
                    Width = size, Height = size,
                    Children =
                    {
                        new Image(Icons.Get(icon)) { Height = size, Opacity = 0.6f },
                        _lock,
                    },
                },
                new Label(nameKey)
                {
                    Size = isLarge ? new TextSize(30, IsOutlined: true) : 24, Colour = isLarge ? Palette.Text : Palette.QuietText,
                    Wraps = true, Align = Align.Center,
                },
                isLarge
                    ? new Label(aboutKey!) { Size = 24, Colour = Palette.QuietText, Wraps = true, Align = Align.Center, Height = 64 }
                    : null,
            },
        });
        Click = () =>
        {
            _lock.Punch(1.4f, 0.25f);
            LockedNote.Tell(nameKey);
        };
    }

    protected override void OnDraw(SKCanvas canvas) => Kit.Inset(canvas, SKRect.Create(RectSize), 24);
}
