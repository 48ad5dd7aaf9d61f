/*
 * Checks who may present while several reservations are open: the one with the best priority, and
 * among equals the one made first.
 */
using Priority = Dunmere.MenuPresentationGate.Priority;

namespace Dunmere.Tests;

public sealed class PresentationGateTests : GameTest
{
    [Fact]
    public void The_best_reservation_presents_and_the_earlier_one_of_equals()
    {
        var unlock = MenuPresentationGate.Reserve("feature_unlock:Forge", Priority.FeatureUnlock);
        var second = MenuPresentationGate.Reserve("   ", Priority.FeatureUnlock);
        var reward = MenuPresentationGate.Reserve("reward_menu", Priority.Reward);
        Assert.Equal("unknown", second.Owner);
        Assert.Equal([false, false, true], Presenting());

        reward.Dispose();
        Assert.Equal([true, false, false], Presenting());
        unlock.Dispose();
        // A second Dispose must change nothing, least of all the turn of the reservation that
        // follows.
        unlock.Dispose();
        Assert.Equal([false, true, false], Presenting());
        Assert.True(MenuPresentationGate.IsBlocked);

        // The reset ends the claim of "second" too, though that was never disposed.
        MenuPresentationGate.ResetRuntimeState();
        Assert.Equal([false, false, false], Presenting());
        Assert.False(MenuPresentationGate.IsBlocked);

        bool[] Presenting() => [.. new[] { unlock, second, reward }.Select(MenuPresentationGate.CanPresent)];
    }
}
