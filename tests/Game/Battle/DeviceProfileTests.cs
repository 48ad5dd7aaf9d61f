/*
 * Checks which frame rate a device gets for its hardware, how the lighter profile changes the
 * picture, and that a new scene applies the profile's settings within limits.
 */
using SkiaSharp;

namespace Dunmere.Tests.Battle;

public sealed class DeviceProfileTests : GameTest
{
    /// <summary>
    /// One weak value is enough: 3000 of memory, 512 of graphics or 2 cores. Zeros throughout do
    /// not count as weak, so the last row follows the screen's 144.
    /// </summary>
    [Theory]
    [InlineData(3000, 2048, 8, 30)]
    [InlineData(3001, 2048, 8, 144)]
    [InlineData(8000, 512, 8, 30)]
    [InlineData(8000, 0, 2, 30)]
    [InlineData(0, 0, 0, 144)]
    public void A_weak_device_gets_fewer_frames_and_the_others_follow_their_screen(int memory, int graphics, int cores, int frames)
    {
        Platform.Hardware = (memory, graphics, cores);
        StartGameInHub().Step(3);
        Assert.Equal(frames, 1 / Quality.FrameSeconds(refreshRate: 144), 0.01);
    }

    [Fact]
    public void The_lighter_profile_draws_the_same_picture_from_coarser_pixels()
    {
        using var game = new HeadlessHost(960, 540);
        Open(new Canvas { Children = { new Image(Icons.Get("chest")) { Anchor = Anchor.Center, Height = 800 } } });
        using var fine = SKBitmap.FromImage(game.Step(2).Look());
        DevicePerformanceSwitcher.ApplyProfile(DevicePerformanceProfile.DefaultLowEnd);
        game.Step().Look().Dispose();
        using var coarse = SKBitmap.FromImage(game.Step().Look());
        // The mean difference of a byte must be above zero, or the profile changed nothing, and at
        // most 1 of 255, or the picture looks different.
        Assert.InRange(fine.Bytes.Zip(coarse.Bytes, (a, b) => Math.Abs(a - b)).Average(), 0.01, 1);
    }

    [Fact]
    public void Each_new_scene_applies_the_profile_again_within_its_bounds()
    {
        var game = StartGameInHub().Step(3);
        var settings = Scenes.Find<DevicePerformanceSwitcher>()!.settings!;
        // Both profiles get the same values, so it does not matter which one the device uses. Each
        // value is out of bounds: 10 is raised to 15, 7 lowered to 4 and 0 raised to 1.
        settings.normalProfile = settings.lowEndProfile = new() { targetFrameRate = 10, vSyncCount = 7, renderFrameInterval = 0 };
        game.Tap("Play").Until(() => Menus.gameMenu.onScene).Step(3);
        Assert.Equal((15, 4, 1), (Quality.TargetFrameRate, Quality.VSyncCount, Quality.RenderFrameInterval));
    }
}
