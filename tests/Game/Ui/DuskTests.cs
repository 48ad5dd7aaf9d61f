/*
 * Reads one sky pixel from rendered frames to see that the hub stays dark while one popup takes
 * over from another, with no frame or two between them, and brightens after the last.
 */
namespace Dunmere.Tests;

/// <summary>The shadow that popups cast on the hub.</summary>
public sealed class DuskTests : GameTest
{
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void The_hub_stays_dark_when_one_popup_follows_another_and_lights_up_after_the_last(int framesBetween)
    {
        // Lessons 0 to 18 are set before the hub starts.
        foreach (var lesson in Enumerable.Range(0, 19)) Logic.SetTutorial(lesson, 1);
        var game = StartGameInHub().Wait(1);
        var light = Light();
        Menus.dailyRewardMenu.Show();
        var dark = Light(after: 0.5);
        Assert.InRange(dark, light * 0.2, light * 0.5);

        Menus.dailyRewardMenu.Hide();
        for (var frame = 0; frame < framesBetween; frame++) AssertDark();
        Menus.informMenu!.Show();
        for (var frame = 0; frame < 20; frame++) AssertDark();
        Menus.informMenu.Hide();
        Assert.Equal(light, Light(after: 0.4), light * 0.05);

        // A call moves on by one frame, so a single bright frame is caught. With light at 200 and
        // dark at 80, up to 90 passes.
        void AssertDark() => Assert.InRange(Light(after: game.FrameSeconds), 0, dark + light * 0.05);

        // The sky in the corner of the window, which nothing else covers.
        double Light(double after = 0)
        {
            using var picture = game.Wait(after).Look();
            using var pixels = SkiaSharp.SKBitmap.FromImage(picture);
            return pixels.GetPixel(4, 4).Blue;
        }
    }
}
