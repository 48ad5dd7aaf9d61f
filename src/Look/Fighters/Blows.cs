using System.Numerics;

namespace Dunmere;

/// <summary>The moment in which a blow lands.</summary>
public static class Blows
{
    private const float Stop = 0.05f, StrongStop = 0.09f, Reels = 46, StrongReels = 80;

    /// <summary>A sword hits nobody higher than this, however tall he is.</summary>
    private const float Highest = 2.1f;

    /// <param name="body">Of the victim.</param>
    /// <param name="side">Where the blow goes: -1 left, 1 right, 0 from nowhere.</param>
    /// <param name="striker">Stands still for the same moment.</param>
    public static void Show(CharacterRig victim, Box body, int side, bool isStrong, CharacterRig? striker = null)
    {
        var stop = isStrong ? StrongStop : Stop;
        victim.Hold(stop);
        striker?.Hold(stop);
        victim.ShowBlow(side * (isStrong ? StrongReels : Reels));
        Camera.Main?.Shake(isStrong ? 9 : 4, 0.12f);
        if (Flares.Current is not { } flares) return;
        var at = new Vector2(body.Middle.X - side * (body.Size.X / 2 + 0.3f), MathF.Min(body.Middle.Y, body.Bottom + Highest));
        flares.Show(FlareArt.Star, FlareKind.Star, at, isStrong ? 1.3f : 0.8f);
        if (isStrong) flares.Show(FighterArt.Ring, FlareKind.Ring, at, 0.6f);
        for (var i = 0; i < (isStrong ? 7 : 3); i++) flares.Show(FighterArt.Spark, FlareKind.Spark, at, side: side == 0 ? 1 : side);
    }
}
