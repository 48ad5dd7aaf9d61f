using System.Numerics;

namespace Dunmere;

/// <summary>A change of a stat that floats up and fades: green for a gain, red for a loss.</summary>
public sealed class FxPower : Label
{
    private const float Seconds = 2;

    public FxPower()
    {
        Size = new TextSize(40, IsOutlined: true);
        Align = Align.Center;
        IgnoresInput = true;
    }

    public void Add(string name, int change) =>
        Write(name, change < 0, DunmereTextFormat.FormatInteger(Math.Abs((long)change)));

    public void Add(string name, float change, bool isPercent)
    {
        var size = Math.Abs(change);
        Write(name, change < 0, isPercent ? DunmereTextFormat.FormatPercent(size, "0.##") : DunmereTextFormat.FormatNumber(size, "0.##"));
    }

    /// <summary>Lets the text rise, and ends with it.</summary>
    public void Rise()
    {
        Scale = new Vector2(0.6f);
        this.ScaleTo(1, 0.18f).With(Ease.Overshoot);
        this.MoveTo(new Vector2(0, -90), Seconds);
        this.FadeTo(0, 0.4f).After(Seconds - 0.4f);
        Tween.Run(this, Seconds, _ => { }).Then(() => Destroy());
    }

    private void Write(string name, bool isLoss, string size) =>
        Text = isLoss ? $"<color=red>{name} -{size}</color>" : $"<color=green>{name} +{size}</color>";
}
