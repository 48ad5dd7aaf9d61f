using System.Numerics;

namespace Dunmere;

/// <summary>A button with so many uses; it goes with the last one.</summary>
public sealed class ChargeButton : Button
{
    private readonly Badge _count;

    public ChargeButton(string name, string icon, ButtonStyle style, Func<int> charges, float width, float height)
    {
        (Name, Style, Width, Height, Padding) = (name, style, width, height, 0);
        Icon = Icons.Get(icon);
        IconSize = height * 0.72f;
        ShowWhen = () => charges() > 0;
        Children.Add(_count = new Badge(charges)
        {
            IsQuiet = true, Anchor = Anchor.TopRight, Pivot = new Vector2(0.5f), Offset = new Vector2(-20, 2),
        });
    }

    /// <summary>The number stands on the left corner.</summary>
    public bool CountsLeft
    {
        set => (_count.Anchor, _count.Offset) = value ? (Anchor.TopLeft, new Vector2(22, 2)) : (Anchor.TopRight, new Vector2(-20, 2));
    }
}
