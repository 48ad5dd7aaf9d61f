namespace Dunmere.Tests;

public sealed class SaveSpeedTests : StateTest
{
    /// <summary>
    /// The benchmark measures the time. What a round copies (about 1,250 KB) is the same on a busy machine, and grows with it.
    /// </summary>
    [Fact]
    public void Three_full_slots_are_saved_and_restored_without_needless_copies()
    {
        FullSaves.Fill();
        FullSaves.SaveAndRestore();
        var before = GC.GetAllocatedBytesForCurrentThread();
        FullSaves.SaveAndRestore();
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / 1024, 0, 2500);
    }
}
