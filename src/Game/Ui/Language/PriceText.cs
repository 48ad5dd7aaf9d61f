namespace Dunmere;

/// <summary>A price with the sign of its currency, red when the player can't pay it.</summary>
public static class PriceText
{
    public static string Coins(int price) => Of("<sprite=4>", price, Logic.Coins);
    public static string Crystals(int price) => Of("<sprite=15>", price, Logic.Crystals);

    private static string Of(string sign, int price, long balance) =>
        $"<color={MenuManager.GetPriceColorTag(balance >= price, "white")}>{sign}{DunmereTextFormat.FormatWholeNumber(price)}</color>";
}
