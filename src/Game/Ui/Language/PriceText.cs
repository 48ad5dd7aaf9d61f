namespace Dunmere;

/// <summary>A price with the sign of its currency, red when the player can't pay it.</summary>
public static class PriceText
{
    /// <summary>The remote values may take the dots off what can be paid.</summary>
    public static bool HasNotes => DunmereRemoteTuning.instance is not { currencyAffordabilityNotesEnabled: false };

    public static string Coins(int price) => Of("<sprite=4>", price, Logic.Coins);
    public static string Crystals(int price) => Of("<sprite=15>", price, Logic.Crystals);

    /// <summary>Writes a price on its button. One that has changed has to be seen before it is paid.</summary>
    public static void Show(Button button, string price)
    {
        if (button.Text == price) return;
        button.Text = price;
        button.Renew();
    }

    public static string Of(string sign, int price, long balance) =>
        $"<color={MenuManager.GetPriceColorTag(balance >= price, "white")}>{sign}{DunmereTextFormat.FormatWholeNumber(price)}</color>";
}
