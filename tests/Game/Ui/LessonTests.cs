/*
 * Shows the tutorial popups it finds, inactive ones included, one after another, and expects "ok"
 * to close them without errors. A second test compares a pixel in the bar of tabs to see that
 * lessons lying over each other dim it just as one does.
 */
using SkiaSharp;

namespace Dunmere.Tests;

public sealed class LessonTests : LootTest
{
    [Fact]
    public void Every_lesson_plays_through_and_can_be_closed()
    {
        var game = Open([]);
        var lessons = Scenes.FindAll<TutorialMenu>(includeInactive: true).ToList();
        Assert.NotEmpty(lessons);
        foreach (var (index, lesson) in lessons.Index())
        {
            lesson.Show();
            // The pictures fall 0.85, 1.3, 1.75 and 2.2 seconds after Show; "ok" is tapped at 3.4.
            for (var frame = 0; frame < 4; frame++) game.Wait(frame == 0 ? 0.85 : 0.45).Picture($"lessons/{index:00} {frame}");
            game.Wait(1.2).Tap("ok");
            Assert.False(lesson.onScene);
        }
        Assert.None(Errors);
    }

    [Fact]
    public void Three_lessons_darken_the_screen_no_more_than_one()
    {
        var game = Open([]);
        var clear = BarOfTabs();
        Menus.critTutorialMenu.Show();
        var dimmed = BarOfTabs();
        Assert.NotEqual(clear, dimmed);

        Menus.burnTutorialMenu.Show();
        Menus.regenTutorialMenu.Show();
        Assert.Equal(dimmed, BarOfTabs());
        Menus.regenTutorialMenu.Hide();
        Assert.Equal(dimmed, BarOfTabs());

        SKColor BarOfTabs()
        {
            using var look = game.Wait(0.5).Look();
            using var pixels = SKBitmap.FromImage(look);
            return pixels.GetPixel(pixels.Width / 4, pixels.Height * 29 / 30);
        }
    }
}
