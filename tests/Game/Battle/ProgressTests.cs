/*
 * Walks a bare scene object along a path of points and checks the tracker's progress and the bar
 * that draws it. Walk builds the scene from the shared hero, tracker and bar. GoTo then moves the
 * hero, lets one frame pass and returns the progress, which carries over from call to call within
 * a test.
 */
using System.Numerics;

namespace Dunmere.Tests.Battle;

/// <summary>How far the hero has come, and how the bar shows it.</summary>
public sealed class ProgressTests : GameTest
{
    private readonly SceneObject _hero = new("Walker");
    private readonly LevelProgressTracker _tracker = new();
    private readonly ProgressBar _bar = new() { Anchor = Anchor.Center };

    private LevelProgressUI Marks => _bar.Get<LevelProgressUI>()!;

    /// <summary>
    /// Without a mark, null is added in place of a marker component.
    /// </summary>
    private static SceneObject Point(float x, float y = 0, LevelPathMarkerType? mark = null) =>
        new("Point") { Position = new Vector2(x, y), Components = { mark is { } type ? new LevelPathMarker { markerType = type } : null } };

    /// <summary>
    /// The tracker gets its hero before the scene opens. Settings of the marks must also be made
    /// before this call, because the two steps already lay them out.
    /// </summary>
    private HeadlessHost Walk(params SceneObject[] points)
    {
        var game = new HeadlessHost(1920, 1080);
        _tracker.player = _hero;
        Open(_hero, new SceneObject("Path") { Components = { new LevelPath(), _tracker }, Children = { points } }, new Canvas
        {
            Children = { _bar },
        });
        return game.Step(2);
    }

    private float GoTo(float x, float y = 0)
    {
        _hero.Position = new Vector2(x, y);
        Frames(1);
        return _tracker.Progress01;
    }

    [Fact]
    public void Progress_follows_the_bends_of_the_path_and_never_goes_back()
    {
        Walk(Point(0), Point(10), Point(10), Point(10, 10));
        // The path is 20 long, and the doubled point adds nothing. Position (12, 5) is nearest to
        // 15 of 20, so 0.75. Going back to 2 would give 0.1, but 0.75 is kept.
        Assert.Equal([0, 0.25f, 0.75f, 0.75f, 1], [GoTo(-5), GoTo(5, -3), GoTo(12, 5), GoTo(2), GoTo(10, 99)]);
    }

    [Fact]
    public void A_path_without_length_has_no_progress()
    {
        // Both points coincide, so the length is zero and progress must come out as 0 rather than
        // as a failed division.
        Walk(Point(3), Point(3));
        Assert.Equal(0, GoTo(50));
        Assert.None(Errors);
    }

    /// <summary>
    /// The bar is 720 wide. Evenly spaced, three marks stand at 0, 360 and 720. Otherwise 25
    /// percent gives 180, while 98 percent would give 705.6 and is pushed back to 636, which keeps
    /// it 84 from the last.
    /// </summary>
    [Theory]
    [InlineData(true, new[] { 0, 360, 720f })]
    [InlineData(false, new[] { 180, 636, 720f })]
    public void Marks_keep_apart_and_the_fill_reaches_each_with_the_hero(bool isEven, float[] places)
    {
        Marks.forceUniformSpacing = isEven;
        Walk(Point(0), Point(25, 0, LevelPathMarkerType.Elite), Point(98, 0, LevelPathMarkerType.Boss),
            Point(100, 0, LevelPathMarkerType.Chest));
        var marks = _bar.AllInChildren<LevelProgressMarkerView>().ToArray();
        foreach (var (i, x) in new[] { 25f, 98, 100 }.Index())
        {
            // Each mark must still look unreached just before the hero steps onto its point.
            Assert.Equal(marks[i].unreachedColor, marks[i].singleImage!.Colour);
            GoTo(x);
            Assert.Equal(places[i], ((Widget)marks[i].Object).Offset.X, 0.01f);
            Assert.Equal(places[i], Marks.fillImage.Value * 720, 0.01f);
            Assert.Equal(marks[i].reachedColor, marks[i].singleImage!.Colour);
        }
    }

    [Fact]
    public void The_fill_keeps_up_with_a_hero_who_never_stops()
    {
        var game = Walk(Point(0), Point(100));
        for (var x = 0f; x < 50; x += 0.2f) GoTo(x);
        using var image = game.Look();
        using var pixels = image.PeekPixels();
        // He has come to about half of the path, so the fill should end near the middle of the
        // screen at 960. It may trail by 60 pixels at most, and no frames are granted for it to
        // catch up.
        var behindHim = pixels.GetPixelColor(960 - 60, 540);
        Assert.True(behindHim is { Red: > 200, Blue: < 120 }, $"The bar is {behindHim} behind him.");
    }
}
