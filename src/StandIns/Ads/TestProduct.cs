namespace Dunmere.StandIns;

/// <summary>Something that the monsters would like to sell, and who stands beside it.</summary>
internal sealed record TestProduct(string Name, string Icon, string Seller)
{
    public static TestProduct[] All { get; } =
    [
        new("brew", "potion", "grunt"),
        new("boots", "boots", "boar"),
        new("chest", "chest", "elite"),
    ];
}
