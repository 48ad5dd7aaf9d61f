/*
 * Loads three defined assets and an undefined address through Assets, with and without a forced
 * fault, and follows the handles to their end. Completion comes with stepped frames, so a listener
 * can still be added after Load.
 */
namespace Engine.Tests;

public sealed class AssetHandleTests : EngineTest
{
    /// <summary>
    /// xUnit makes a new instance for each test, so these definitions are in place before each one.
    /// </summary>
    public AssetHandleTests()
    {
        Assets.Define("text", () => "Hello");
        Assets.Define("number", () => 4);
        Assets.Define("broken", () => throw new InvalidDataException("torn"));
    }

    /// <summary>
    /// "number" fails because its loader gives an int where a string is asked for. A hanging load
    /// stays at Loading and calls no one.
    /// </summary>
    [Theory]
    [InlineData("text", AssetFault.None, AssetStatus.Succeeded)]
    [InlineData("text", AssetFault.Fail, AssetStatus.Failed)]
    [InlineData("text", AssetFault.Hang, AssetStatus.Loading)]
    [InlineData("number", AssetFault.None, AssetStatus.Failed)]
    [InlineData("broken", AssetFault.None, AssetStatus.Failed)]
    [InlineData("nowhere", AssetFault.None, AssetStatus.Failed)]
    public void A_load_ends_in_a_later_frame_and_tells_once_how(string address, AssetFault fault, AssetStatus end)
    {
        Assets.Fault = _ => fault;
        var handle = Assets.Load<string>(address);
        handle.Completed += _ => Seen.Add("done");
        Assert.False(handle.IsDone);

        Frames(5);

        Assert.Equal((end, end == AssetStatus.Succeeded ? "Hello" : null), (handle.Status, handle.Result));
        Assert.Equal(end == AssetStatus.Failed, handle.Error is not null);
        Assert.Equal(end == AssetStatus.Loading ? 0 : 1, Seen.Count);
    }

    [Fact]
    public void A_handle_is_released_once_and_hears_nothing_afterwards()
    {
        var (kept, dropped) = (Assets.Load<string>("text"), Assets.Load<string>("text"));
        dropped.Completed += _ => Seen.Add("dropped");
        Assets.Release(dropped);
        // The second release changes nothing: Releases stays at 1.
        Assets.Release(dropped);
        Frames(1);
        // This load has already ended, so the new listener is called at once, without another
        // frame.
        kept.Completed += _ => Seen.Add("kept");

        Assert.Equal(["kept"], Seen);
        Assert.Equal((false, 2, 1, 1), (dropped.IsValid, Assets.Loads, Assets.Releases, Assets.HandlesOf("text")));
    }

    [Fact]
    public void An_atlas_gives_a_new_sprite_each_time_or_none()
    {
        var atlas = new SpriteAtlas("icons/");
        // Destroying one sprite must not spoil the next one of the same name.
        atlas.GetSprite("coin")!.Destroy();
        Assert.False(atlas.GetSprite("coin")!.IsDestroyed);
        Assert.Null(atlas.GetSprite("no such picture"));
        Assert.None(Lines);
    }
}
