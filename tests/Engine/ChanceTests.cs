/*
 * Checks Chance against a script of fixed draws.
 */
namespace Engine.Tests;

public sealed class ChanceTests : EngineTest
{
    [Fact]
    public void An_empty_range_gives_its_start_without_a_draw_and_a_script_refuses_what_it_does_not_expect()
    {
        using var host = new HeadlessHost();
        // 4 is taken as it is, and 0.25 gives 10 + 0.25 * 20 = 15. The 9 is refused because the
        // range ends before it, but it counts as used.
        var script = host.Script(4, 0.25, 9);

        Assert.Equal((0, 7), (Chance.Range(0, 0), Chance.Range(7, 7)));
        Assert.Equal((4, 15f), (Chance.Range(0, 5), Chance.Range(10f, 30f)));
        Assert.Throws<InvalidOperationException>(() => Chance.Range(0, 9));
        Assert.Equal(0, script.Left);
        Assert.Throws<InvalidOperationException>(() => Chance.Value);
    }
}
