/*
 * Kills the game at different moments of a forge roll and starts it again, to show that payment
 * and piece are saved together. Each test sets up its state, starts, taps the forge, calls Kill
 * and then Start, and compares what the second start has loaded with what was counted before.
 */
namespace Dunmere.Tests;

/// <summary>A game that is killed in the forge.</summary>
public sealed class ForgeKillTests : StoreTest
{
    private static int Pieces => Economy.EnumerateEquipmentArtItems().Count(item => item is { kind: LootItemKind.Gear, value: > 0 });

    [Theory]
    [InlineData(0, null, 1, 1)]
    [InlineData(1, null, 1, 1)]
    [InlineData(1, "forge_wear", 1, 1)]
    [InlineData(1, "forge_melt", 1, 0)]
    [InlineData(1, "ForgeCoins", 2, 2)]
    public void The_next_start_has_each_paid_piece_once(double seconds, string? then, int paid, int pieces)
    {
        (Logic.FoundBooster_3, Logic.Coins) = (true, 1000);
        Start();
        // Strong pieces are worn first, so the count taken next already includes them and the
        // rolled piece is what changes it.
        foreach (var type in Enum.GetValues<LootItemType>()[..3]) Economy.EquipFromGamblerItem(Gear(type, 500));
        var before = Pieces;
        Game.Tap("hub_forge").Step(2).Tap("ForgeCoins").Wait(seconds);
        if (then is not null) Game.Tap(then);
        // Melting may ask first, depending on the piece rolled. The tap is made just when the
        // question is up.
        if (Menus.spoilConfirmMenu!.onScene) Game.Wait(0.4).Tap("spoil_confirm_spoil");

        Kill();
        Start();
        // The price counter stands for the number of paid rolls. A melted piece leaves it at 1 and
        // adds no piece, and a second roll gives 2 and 2.
        Assert.Equal((paid, before + pieces), (Logic.PriceGamblerCurrent, Pieces));
    }

    [Fact]
    public void What_is_saved_of_the_board_meanwhile_keeps_the_piece_on_the_anvil()
    {
        (Logic.FoundBooster_3, Logic.Coins) = (true, 1000);
        Start().Tap("hub_forge").Step(2).Tap("ForgeCoins").Wait(1);
        var before = Pieces;
        Economy.AddChest(Gear(LootItemType.Sword, 9));
        Prefs.Save();

        Kill();
        Start();
        // One is the sword put on the board, the other the piece still on the anvil when the board
        // was saved.
        Assert.Equal(before + 2, Pieces);
    }

    [Fact]
    public void The_last_free_roll_is_followed_by_its_wait()
    {
        Logic.FoundBooster_3 = true;
        // One of four free rolls is left, so a single tap uses them up and must start the wait
        // that the next start still has to know.
        GamblerMenu.SetFreeUsesRemaining(1, 4);
        Start().Tap("hub_forge").Step(2).Tap("ForgeFree");

        Kill();
        Start().Tap("hub_forge").Step(2);
        Assert.False(Shows("ForgeFree"));
    }
}
