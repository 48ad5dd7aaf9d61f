/*
 * Shows a forged piece enlarged in a glow, with buttons to wear, melt or leave it. The constructor
 * fixes the widgets in place through Stand; Show then fills both cells, compares each with the
 * other, picks the light by rarity and starts the entrance. Nothing is decided here: GamblerMenu
 * sets the clicks, calls Show and hides the view through Active.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>What has come off the anvil, in the light of its rarity, beside what the hero wears.</summary>
public sealed class ForgeResult : Widget
{
    /// <summary>
    /// Lift is the height of the light's centre above the foot of the view; piece, rarity, worn
    /// gear and Leave are placed relative to it.
    /// </summary>
    private const float Zoom = 1.55f, Lift = 660;

    private static readonly Halo[] Lights = [.. Palette.Rarities.Select(rarity => new Halo(rarity.Frame.Lite()))];

    private readonly Chest _worn = new("ForgeWorn") { IgnoresInput = true };
    private readonly Column _wornPlace;
    private readonly Label _rarity = new() { Size = new TextSize(48, IsOutlined: true), Align = Align.Center, Width = 460 };
    private int _light;

    public ForgeResult() : base("ForgeResult")
    {
        Stand(Piece, Smithy.AnvilAt, Lift - 110);
        Stand(_rarity, Smithy.AnvilAt, Lift + 182);
        Stand(_wornPlace = new Column
        {
            Gap = 6,
            Children =
            {
                new Label("forge_worn") { Size = new TextSize(30, IsOutlined: true) },
                _worn,
            },
        },
            0.84f, Lift - 130);
        Stand(new Row { Gap = 24, Children = { Wear, Melt } }, Smithy.AnvilAt, 40);
        Stand(Leave, Smithy.AnvilAt, Lift + 124, aside: 286);
    }

    public Chest Piece { get; } = new("ForgePiece") { IgnoresInput = true };

    public Button Wear { get; } = new("forge_wear") { Style = ButtonStyle.Pay, Width = 300, Height = 96 };
    public Button Melt { get; } = new("forge_melt") { Style = ButtonStyle.Frost, Icon = Icons.Get("spoil"), Width = 340, Height = 96 };

    /// <summary>Clears the view of the anvil.</summary>
    public Button Leave { get; } = new() { Name = "ForgeLeave", Icon = Icons.Get("close"), Style = ButtonStyle.Danger, Height = 56 };

    public void Show(LootItemData item, LootItemData? worn)
    {
        Active = true;
        // What was worn takes the place of the new piece at once, and a second click is not meant for it.
        Renew();
        Fill(Piece, item, worn);
        Fill(_worn, worn, item);
        _wornPlace.Active = !_worn.IsEmpty;
        // Anything but gear can only be left lying, not worn or melted.
        Wear.Interactable = Melt.Interactable = item.kind == LootItemKind.Gear;
        // Keeps an odd rarity within the palette, as _light indexes the halos and also builds the
        // key: rarity 0 reads r1.
        _light = Math.Clamp(item.rarity, 0, Lights.Length - 1);
        (_rarity.Key, _rarity.Colour) = ($"r{_light + 1}", Palette.Rarities[_light].Window);
        (Piece.Scale, Piece.Offset, Opacity) = (new Vector2(0.3f), new Vector2(0, 240), 0);
        Piece.ScaleTo(Zoom, 0.32f).With(Ease.Overshoot);
        Piece.MoveTo(Vector2.Zero, 0.26f);
        this.FadeTo(1, 0.1f);
    }

    /// <summary>
    /// The light grows with the piece: for _light 2 the last argument is 410 at full Zoom, but
    /// about 79 at the starting scale of 0.3.
    /// </summary>
    protected override void OnDraw(SKCanvas canvas) =>
        Lights[_light].Show(canvas, RectSize.Width * Smithy.AnvilAt, RectSize.Height - Lift, (330 + 40 * _light) * Piece.Scale.X / Zoom);

    private static void Fill(Chest cell, LootItemData? item, LootItemData? other)
    {
        cell.SetObject(item, 0);
        cell.ApplyComparisonTo(other, true);
        cell.SpoilButton.Active = false;
    }

    /// <summary>
    /// Measures from the foot of the view: across is a share of the width, aboveFoot the bottom
    /// margin, aside a left margin.
    /// </summary>
    private void Stand(Widget widget, float across, float aboveFoot, float aside = 0)
    {
        (widget.Anchor, widget.Margin, widget.Pivot) = (new Anchor(across, 1), (aside, 0, 0, aboveFoot), null);
        Children.Add(widget);
    }
}
