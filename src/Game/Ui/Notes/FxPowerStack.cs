using System.Numerics;

namespace Dunmere;

/// <summary>
/// Where changes of stats float up. Each new one grows at the lower edge and lifts the older ones by as much, so that no
/// two ever cover each other. What is lifted beyond the last line is gone.
/// </summary>
public sealed class FxPowerStack : Widget
{
    private const int Lines = 4;
    private const float LineHeight = FxPower.PlateHeight + 6, RiseSpeed = 18;

    public FxPowerStack() : base("Effects") => (IgnoresInput, Height) = (true, Lines * LineHeight);

    public void Show(FxPower change)
    {
        (change.Anchor, change.Pivot) = (Anchor.BottomCenter, new Vector2(0.5f, 1));
        Children.Add(change);
    }

    protected override void OnRefresh()
    {
        const float Highest = (Lines - 1) * LineHeight;
        var floor = 0f;
        for (var i = Children.Count - 1; i >= 0; i--)
        {
            var change = (FxPower)Children[i];
            // A change rises by itself only as far as the older ones leave it room.
            var lift = Math.Max(floor, Math.Min(change.Age * RiseSpeed, Highest - i * LineHeight));
            var leaving = Math.Clamp((lift - Highest) / LineHeight, 0, 1);
            change.Offset = new Vector2(0, -lift);
            change.Scale = new Vector2(change.Growth * (1 - leaving));
            floor = lift + LineHeight * change.Growth;
        }
    }
}
