/*
 * Puts together the framed stage bar, a layer for marks and the hero's head, and hands bar and
 * layer to a LevelProgressUI. That component writes the bar's value as the hero advances, and
 * OnRefresh reads it back to move the head.
 */
using System.Numerics;
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The way through the stage at the top of the battle screen, with the hero's head on it.</summary>
public sealed class ProgressBar : Widget
{
    /// <summary>What stays free on both sides, for the boosters and for the buttons in the corner.</summary>
    private const float Beside = 460;

    private const float Widest = 720;

    private readonly Bar _bar;
    private readonly Image _head;
    /// <summary>
    /// The frame drawn for the present width; null asks OnDraw to draw it again.
    /// </summary>
    private Art? _frame;

    public ProgressBar() : base("Progress")
    {
        (Width, Height) = (Widest, 30);
        _bar = new Bar { Anchor = Anchor.Stretch, Colour = Palette.Progress };
        _head = new Image(new Sprite("hero", Medals.Hero)) { Anchor = Anchor.LeftCenter, Pivot = new Vector2(0.5f) };
        var marks = new Widget { Anchor = Anchor.Stretch };
        Children.Add(_bar);
        Children.Add(marks);
        Children.Add(_head);
        Add(new LevelProgressUI
        {
            fillImage = _bar,
            markersRoot = marks,
            // A bend in the road is nothing to tell; what counts stands where it is.
            includeNormalMarkers = false,
            forceUniformSpacing = false,
            leastDistance = 84,
            defaultMarkerPrefab = () => Mark(Medals.Point),
            bossMarkerPrefab = () => Mark(MedalOf(EnemyRank.Boss) ?? Medals.Boss),
            eliteMarkerPrefab = () => Mark(MedalOf(EnemyRank.Elite) ?? Medals.Elite),
            chestMarkerPrefab = () => Mark(Medals.Chest),
            secretMarkerPrefab = () => Mark(Medals.Secret),
        });
    }

    protected override void OnRefresh()
    {
        Width = Math.Min(Widest, Interface.Size.Width - 2 * Beside);
        // Follows the fill and not the raw progress, since marks may have been moved apart. The
        // head thus meets a mark when the fill does.
        _head.Offset = new Vector2(RectSize.Width * _bar.Value, 0);
    }

    protected override void OnRectChanged() => _frame = null;

    protected override void OnDraw(SKCanvas canvas) => (_frame ??= Frame(RectSize.Width)).Show(canvas);

    /// <summary>
    /// The picture reaches beyond the bar, because the frame overhangs it by 10 and the blurred
    /// shadow needs room too. The inner shape overhangs by 5, which leaves a dark rim 5 wide.
    /// </summary>
    private static Art Frame(float width) => Art.Draw(new SKRect(-24, -12, width + 24, 60), c =>
    {
        c.Fill(Shape.Rounded(-6, -1, width + 12, 42, 21), Shadow, 0.3f, blur: 6);
        c.Fill(Shape.Rounded(-10, -10, width + 20, 50, 25), Ink);
        c.Fill(Shape.Rounded(-5, -5, width + 10, 40, 20), Fill.Down((0, Hex(0x8E78E4)), (1, Hex(0x5A45B0))));
    });

    /// <summary>
    /// Takes the first spawn marker of the rank that is found. Null, when there is no such marker,
    /// kind or medal, sends the caller to the general medal. It runs when a mark is made, not in
    /// the constructor.
    /// </summary>
    private static Art? MedalOf(EnemyRank rank) =>
        EnemyKinds.Find(Scenes.FindAll<EnemySpawnMarker>().FirstOrDefault(marker => marker.rank == rank)?.enemyId ?? "")?.MedalAs(rank);

    /// <summary>
    /// Brings its own view, which LevelProgressUI finds and uses to tint the picture once it is
    /// reached.
    /// </summary>
    private static Widget Mark(Art art)
    {
        var image = new Image(new Sprite("mark", art));
        image.Add(new LevelProgressMarkerView { singleImage = image, reachedColor = Hex(0xB9AEE0) });
        return image;
    }
}
