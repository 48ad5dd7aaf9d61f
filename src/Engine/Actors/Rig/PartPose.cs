namespace Engine;

/// <summary>How a part stands: turned by degrees round its pivot, moved in pixels, stretched.</summary>
public readonly record struct PartPose(float Angle, float X, float Y, float ScaleX, float ScaleY)
{
    public static PartPose Rest { get; } = new(0, 0, 0, 1, 1);

    public static PartPose Between(in PartPose a, in PartPose b, float share) => new(
        a.Angle + (b.Angle - a.Angle) * share,
        a.X + (b.X - a.X) * share,
        a.Y + (b.Y - a.Y) * share,
        a.ScaleX + (b.ScaleX - a.ScaleX) * share,
        a.ScaleY + (b.ScaleY - a.ScaleY) * share);
}
