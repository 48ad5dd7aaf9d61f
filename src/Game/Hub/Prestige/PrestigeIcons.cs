namespace Dunmere;

/// <summary>The pictures of rebirth, and their numbers in its texts.</summary>
public static class PrestigeIcons
{
    public const string CurrencyTag = "<sprite=0>", RebirthTag = "<sprite=8>";

    public static readonly Sprite Currency = Icons.Get("feather"), Rebirth = Icons.Get("rebirth");
    public static readonly IconSheet Sheet = new(Currency, null, null, null, Icons.Get("coin"), null, null, null, Rebirth);
}
