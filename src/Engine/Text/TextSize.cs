namespace Engine;

/// <summary>What a text is for: its height in interface pixels, whether it carries the ink outline, and whether it shouts.</summary>
public readonly record struct TextSize(float Pixels, bool IsOutlined = false, bool IsCapital = false)
{
    public static readonly TextSize Play = new(104, true, true);
    public static readonly TextSize Crit = new(92, true);
    public static readonly TextSize Damage = new(56, true);
    public static readonly TextSize Title = new(40, true, true);
    public static readonly TextSize Button = new(38, true, true);
    public static readonly TextSize Value = new(33);
    public static readonly TextSize Body = new(28);

    /// <summary>Nothing on the screen is written smaller.</summary>
    public static readonly TextSize Small = new(22);

    public static implicit operator TextSize(float pixels) => new(pixels);
}
