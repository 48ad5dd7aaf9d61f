namespace Dunmere.Tests;

public sealed class SaveSpeedTests : StateTest
{
    [Fact]
    public void Three_full_slots_are_saved_and_restored_in_a_blink() => Assert.InRange(FullSaves.Measure(rounds: 20), 0, 10);
}
