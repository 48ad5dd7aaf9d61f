namespace Dunmere;

/// <summary>The pictures of coins and crystals, and from which amount on each of them shows.</summary>
public static class LootPiles
{
    public static readonly int[] CoinThresholds = [0, 50, 250, 1000, 5000], CrystalThresholds = [0, 5, 25];

    public static readonly Sprite[] Coins =
    [
        Icons.Get("coin"), Icons.Get("coins-few"), Icons.Get("coins"), Icons.Get("coins-sack"), Icons.Get("coins-heap"),
    ];
    public static readonly Sprite[] Crystals = [Icons.Get("crystal"), Icons.Get("crystals-few"), Icons.Get("crystals-heap")];
}
