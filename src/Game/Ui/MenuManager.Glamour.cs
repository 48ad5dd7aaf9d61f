namespace Dunmere;

public sealed partial class MenuManager
{
    /// <summary>Presents what a glamour chest gave.</summary>
    public void ShowGlamourDropResult(GlamourDropResult result) { }

    /// <summary>Pays coins and shows that they came.</summary>
    public void AddCoins(int count) => Logic.Coins += count;

    /// <summary>Pays crystals and shows that they came.</summary>
    public void AddCrystals(int count) => Logic.Crystals += count;
}
