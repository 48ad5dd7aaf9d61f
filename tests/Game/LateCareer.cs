namespace Dunmere.Tests;

/// <summary>What a player has after many lives. Numbers on the screen hardly get longer.</summary>
public static class LateCareer
{
    public static void Begin()
    {
        (Logic.Coins, Logic.Crystals, Logic.PrestigeLevel, Logic.PrestigeCurrency) = (12_345_678, 234_567, 12, 2_345);
        (Logic.HP, Logic.ATK, Logic.DEF, Logic.Level) = (1_234_567, 234_567, 123_456, 120);
    }
}
