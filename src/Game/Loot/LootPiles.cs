/*
 * Holds the pictures for growing amounts of coins and crystals, with the thresholds they belong
 * to. Threshold and picture share an index, so 250 coins, at index 2, go with the "coins" icon; a
 * new step needs an entry in both arrays.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>The pictures of coins and crystals, and from which amount on each of them shows.</summary>
public static class LootPiles
{
    public static readonly int[] CoinThresholds = [0, 50, 250, 2500], CrystalThresholds = [0, 5, 25];

    public static readonly Sprite[] Coins =
    [
        Icons.Get("coin"),
        Pile("few-coins", "coin", (-20, -14, 0.62f, -12), (22, -6, 0.62f, 10), (-2, 20, 0.72f, 0)),
        Icons.Get("coins"),
        Pile("many-coins", "coins", (0, -16, 0.72f, 0), (-24, 14, 0.66f, 0), (24, 16, 0.66f, 0)),
    ];

    public static readonly Sprite[] Crystals =
    [
        Icons.Get("crystal"),
        Pile("few-crystals", "crystal", (-24, 6, 0.66f, -20), (24, 8, 0.62f, 22), (0, 4, 0.86f, 0)),
        Pile("many-crystals", "crystal", (-16, -14, 0.64f, -12), (18, -12, 0.66f, 14), (-34, 16, 0.56f, -30), (34, 18, 0.56f, 30), (0, 12, 0.8f, 0)),
    ];

    /// <summary>
    /// Each place gives an offset from the centre, a scale and a rotation for one copy of the
    /// piece. Later places are drawn over earlier ones, so the front copy comes last.
    /// </summary>
    private static Sprite Pile(string name, string piece, params (float X, float Y, float Scale, float Rotation)[] places) =>
        new(name, Art.Draw(new SKRect(-56, -56, 56, 56), 6, canvas =>
        {
            var art = Icons.Get(piece).Art;
            foreach (var (x, y, scale, rotation) in places)
                canvas.At(x, y, c => art.Show(c, new SKRect(-56, -56, 56, 56)), scale, rotation);
        }));
}
