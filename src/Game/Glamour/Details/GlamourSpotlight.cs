/*
 * Draws the lit stage of the item popup and moves what stands on it. Conceal and Present both pass
 * through Begin, which sets the card's colours and the secret flag; OnRefresh and OnDraw read
 * these to choose the sway, the speed of the rays and the backdrop. A Conceal followed by Present
 * turns the card over, while Present alone shows the item at once. Clear ends a visit by dropping
 * the picture, the flag and the shower.
 */
using System.Numerics;
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>A small stage in the light of a rarity: the item on its card, and beside it the hero who tries it on.</summary>
public sealed class GlamourSpotlight : Widget
{
    private const float Radius = 24, Frame = 5, Floor = 46, CardAt = 0.27f, HeroAt = 0.73f, ShowerSeconds = 0.9f;
    private const int ShowerPieces = 18;

    private static readonly Shading Rays = Shading.Rays(12, 596, 156, (0, Cream.Fade(0.6f)), (1, Cream.Fade(0)));

    private readonly CharacterRig _hero = new("hero");
    private readonly Figure _figure;
    private readonly Label _secret = new() { Text = "?", Size = new TextSize(150, IsOutlined: true), Active = false };
    private (Art Back, Art Front, CardColours Colours)? _stage;
    private (Sprite Piece, double Since)? _shower;

    public GlamourSpotlight()
    {
        (Width, Height) = (800, 380);
        _hero.Animator.IsUnscaled = true;
        _figure = new Figure(new SceneObject("Hero") { Components = { _hero } })
        {
            Zoom = 0.9f, Width = 0, Height = 0, Anchor = new Anchor(HeroAt, 1), Margin = (0, 0, 0, Floor / 2),
        };
        Card.Children.Add(_secret);
        Children.Add([_figure, Card]);
    }

    public Card Card { get; } = new("GlamourCard")
    {
        Width = 260, Height = 268, HasFoot = false, IgnoresInput = true, PictureMargin = 12,
        Anchor = new Anchor(CardAt, 0.46f), Pivot = new Vector2(0.5f),
    };

    private bool IsSecret => _secret.Active;

    /// <summary>Shows only the colours of the rarity: the card trembles, and the hero waits as he is.</summary>
    public void Conceal(GlamourRarity rarity)
    {
        Begin(rarity, isSecret: true);
        // The growth lasts 0.2 s, less than the shortest suspense of 0.3 s, so in a drop it is
        // over before Present starts its own scaling.
        Card.Scale = new Vector2(0.5f);
        Card.ScaleTo(1, 0.2f).With(Ease.Overshoot);
    }

    /// <summary>The item's look has to be loaded.</summary>
    public void Present(GlamourItemDefinition item)
    {
        // Read before Begin, which clears the flag; read after it, the turn below would never run.
        var isSurprise = IsSecret;
        Begin(item.rarity, isSecret: false);
        (Card.Picture, Card.Image.Colour) = (GlamourSystem.ResolveIcon(item), item.iconColor);
        _hero.TryOn(item);
        if (!isSurprise) return;
        Tween.Run(Card, 0.26f, t => Card.Scale = new Vector2(t, 1), TweenChannel.Scale).With(Ease.Overshoot);
        _figure.Punch(1.08f, 0.26f);
    }

    /// <summary>Lets pieces burst out from behind the card.</summary>
    public void Shower(Sprite piece) => _shower = (piece, Clock.RealTime);

    /// <summary>
    /// Hide releases the popup's art scope right after this, so the card must let go of the picture
    /// first.
    /// </summary>
    public void Clear() => (Card.Picture, _secret.Active, _shower) = (null, false, null);

    protected override void OnRefresh()
    {
        var time = Clock.RealTime;
        Card.Rotation = (float)(IsSecret ? 6 * Math.Sin(time * 38) : 2 * Math.Sin(time * 1.7));
        Card.Offset = new Vector2(0, (float)(5 * Math.Sin(time * 2.4)));
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        var place = SKRect.Create(RectSize);
        // Wall and floor are kept as drawn art, and redone only when the card's colours differ
        // from those they were drawn in.
        if (_stage is not { } stage || stage.Colours != Card.Colours)
            _stage = stage = (Art.Draw(place, DrawWall), Art.Draw(place, Frame, DrawFloor), Card.Colours);
        stage.Back.Show(canvas);
        canvas.Save();
        canvas.ClipRect(SKRect.Inflate(place, -Frame, -Frame / 2));
        // The remainder is taken before narrowing to float, which keeps the angle fine however
        // long the clock has run. A turn takes about 5 s while secret and 45 s afterwards.
        Rays.Show(canvas, Card.Rect.MidX, Card.Rect.MidY, degrees: (float)(Clock.RealTime * (IsSecret ? 70 : 8) % 360));
        DrawShower(canvas);
        canvas.Restore();
        stage.Front.Show(canvas);
    }

    private void Begin(GlamourRarity rarity, bool isSecret)
    {
        Card.Colours = DataManager.instance?.GetColorSlotByRarity((int)rarity) ?? Plain;
        (Card.Image.Active, _secret.Active) = (!isSecret, isSecret);
        _hero.ManualUpdate();
    }

    private void DrawShower(SKCanvas canvas)
    {
        // A spent shower stays in the field; its share of the 0.9 s has reached 1, so it fails the
        // test here.
        if (_shower is not var (piece, since) || (float)(Clock.RealTime - since) / ShowerSeconds is not (< 1 and var way)) return;
        var size = 30 * (1 - Ease.In(way));
        for (var i = 0; i < ShowerPieces; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / ShowerPieces);
            // Centres start 110 from the card's middle, within its half width of 130; i % 3 then
            // sends them towards 230, 320 or 410, so they don't form a single ring.
            var reach = 110 + (120 + i % 3 * 90) * Ease.Out(way);
            var (x, y) = (Card.Rect.MidX + cos * reach, Card.Rect.MidY + 0.6f * sin * reach + 120 * way * way);
            piece.Draw(canvas, new SKRect(x - size, y - size, x + size, y + size));
        }
    }

    private void DrawWall(SKCanvas canvas) => canvas.Fill(
        Shape.Rounded(SKRect.Create(RectSize), Radius), Fill.Down((0, Card.Colours.Frame.Dark(0.5f)), (0.9f, Card.Colours.Frame.Lite())));

    private void DrawFloor(SKCanvas canvas)
    {
        var (width, height) = (RectSize.Width, RectSize.Height);
        var window = Shape.Rounded(0, 0, width, height, Radius);
        canvas.Within(window, c =>
        {
            c.Outlined(Shape.Rectangle(-10, height - Floor, width + 20, Floor + 10), Fill.Down((0, Wood.Lite()), (1, Wood)), Ink, Frame);
            // The seams lean away from the middle, as boards do in perspective: at x = 30 by about
            // -30, at x = 768 by about +29.
            for (var x = 30f; x < width; x += 82)
                c.Line(Shape.Path($"M{x} {height - Floor + 4}l{(x - width / 2) * 0.08f} {Floor}"), Wood.Dark(), 4, 0.7f);
            foreach (var across in new[] { CardAt, HeroAt }) c.Fill(Shape.Ellipse(width * across, height - Floor / 2, 92, 11), Ink, 0.3f);
        });
        canvas.Line(window, Ink, Frame);
    }
}
