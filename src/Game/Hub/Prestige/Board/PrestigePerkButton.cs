/*
 * Draws one perk as a round medal and passes a tap on it to PrestigeManager. Init takes icon and
 * title from perkData, which must be set before; from then on UpdateState brings level, price and
 * badges up to date at each refresh of the board. The medal is drawn once by DrawMedal and kept in
 * _medal until Cheer drops it, while the rings around it move with the clock and are drawn anew in
 * each OnDraw.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>A perk in the tree: a medal whose rim fills level by level, with its name and the price of the next level.</summary>
public sealed class PrestigePerkButton : Pressable
{
    public const float Radius = 64;
    private const float CheerSeconds = 0.5f;

    private static readonly SKColor Shade = Palette.Hex(0xB9B0DC);

    private readonly Image _icon = new() { Height = 86, Anchor = Anchor.Center };
    private readonly Label titleText = new()
    {
        Size = new TextSize(24, IsOutlined: true), Align = Align.Center, Width = 216, Height = 34, MinSize = 18,
        Anchor = Anchor.BottomCenter, Offset = new(0, 54), IgnoresInput = true,
    };
    private readonly Pill _level = new() { Width = 72, Height = 28, Anchor = Anchor.BottomCenter, Offset = new(0, 14) };
    private readonly Label levelText = new() { Size = 23, Anchor = Anchor.Center };
    private readonly Pill pricePlate = new() { Width = 78, Height = 32, Anchor = Anchor.TopLeft, Offset = new(-34, -6) };
    private readonly Label priceText = new() { Size = 25, Icons = PrestigeIcons.Sheet, Anchor = Anchor.Center };
    private readonly Image lockBadge = Corner("lock"), maxBadge = Corner("star");
    private readonly AttentionMark notification = new(new Image(Icons.Get("up")) { Height = 28 }) { Offset = new(8, -6) };
    /// <summary>
    /// The frame and the golden arc are drawn from this pair, so a change of it must also drop
    /// _medal, or the old picture stays.
    /// </summary>
    private (PrestigePerkState State, int Level) _shown;
    /// <summary>
    /// With minus infinity the time since the purchase is infinite, so a new button draws no golden
    /// ring.
    /// </summary>
    private double _boughtAt = double.NegativeInfinity;
    private bool _isSelected;
    /// <summary>
    /// Null until the first draw and after each Cheer. UpdateState also takes null as a sign that
    /// the player hasn't seen this medal yet.
    /// </summary>
    private Art? _medal;
    private Vector2 _centre;

    public PrestigePerkSO? perkData;
    public PrestigePerkStyleSO style = PrestigePerkStyleSO.Shipped;

    public PrestigePerkButton()
    {
        (Width, Height, Anchor, Click) = (2 * Radius, 2 * Radius, Anchor.BottomLeft, OnClick);
        _level.Children.Add(levelText);
        pricePlate.Children.Add(priceText);
        Children.Add([_icon, titleText, _level, pricePlate, lockBadge, maxBadge, notification]);
    }

    /// <summary>The middle of the medal, from the lower left corner of the tree.</summary>
    public Vector2 Centre
    {
        get => _centre;
        // Only the left and bottom margins count here: a centre of (500, 300) gives 436 and 236,
        // as half the medal is 64.
        set => (_centre, Margin) = (value, (value.X - Radius, 0, 0, value.Y - Radius));
    }

    public PrestigePerkState PerkState => _shown.State;

    public void Init()
    {
        if (perkData is not null) (_icon.Sprite, titleText.Text) = (perkData.Icon, perkData.GetTitle());
    }

    public void UpdateState(PrestigePerkState state, int currentLevel, int nextCost, bool isSelected, bool canAfford)
    {
        // Compares with the old values, so this must stay ahead of the next line. The first update
        // finds no medal and passes without a cheer. A perk that turns from Locked to Available is
        // cheered too, though its own level is still 0.
        if (_medal is not null && _shown != (state, currentLevel)) Cheer();
        (_shown, _isSelected) = ((state, currentLevel), isSelected);
        var isOnSale = state is PrestigePerkState.Available or PrestigePerkState.Upgradable;
        lockBadge.Active = state == PrestigePerkState.Locked;
        maxBadge.Active = state == PrestigePerkState.Maxed;
        pricePlate.Active = isOnSale;
        notification.Active = isOnSale && canAfford;
        levelText.Text = DunmereTextFormat.FormatShare(currentLevel, perkData?.MaxLevel ?? 0);
        // Also written when the perk is locked or maxed, but then the plate that holds it is
        // hidden.
        priceText.Text = $"{PrestigeIcons.CurrencyTag} {DunmereTextFormat.FormatWholeNumber(nextCost)}";
        priceText.Colour = canAfford ? Palette.Text : Palette.DamageTaken;
        // Reads the badge that was set above, so the order of these lines matters.
        _icon.Colour = lockBadge.Active ? Shade : SKColors.White;
        titleText.Colour = lockBadge.Active ? Palette.QuietText : Palette.Text;
    }

    /// <summary>
    /// Without perk data the colours of group 1 are used.
    /// </summary>
    public SKColor GetFrameColor(PrestigePerkState state) => style.GetColor(perkData?.styleGroup ?? 1, state);

    public void OnClick()
    {
        if (perkData is null) return;
        DataManager.instance?.Click();
        PrestigeManager.Instance.Alive()?.SelectPerk(perkData.ID);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        if (_isSelected) Ring(canvas, Radius + 15 + 2 * (float)Math.Sin(Clock.RealTime * 5), SKColors.White, 8);
        // The ring lasts half a second: after 0.25 s spread is 0.5 and the line is 13 wide, and
        // from 1 on nothing is drawn.
        if ((float)(Clock.RealTime - _boughtAt) / CheerSeconds is < 1 and var spread)
            Ring(canvas, Radius + 90 * Ease.Out(spread), Palette.Gold, 26 * (1 - spread));
        // The margin of 12 keeps the dark base from being cut off: its centre lies 3 below the
        // middle and its radius is 70, so it ends at 137, 9 beyond the height of 128.
        _medal ??= Art.Draw(SKRect.Inflate(SKRect.Create(Width, Height), 12, 12), DrawMedal);
        _medal.Show(canvas);
    }

    private void Cheer()
    {
        (_medal, _boughtAt) = (null, Clock.RealTime);
        this.Punch(1.25f, 0.25f);
    }

    private void DrawMedal(SKCanvas canvas)
    {
        var frame = GetFrameColor(PerkState);
        var isLocked = PerkState == PrestigePerkState.Locked;
        var face = isLocked ? Palette.Edge.Mix(Palette.Panel, 0.45f)
            : _shown.Level > 0 ? frame.Mix(Palette.Cream, 0.65f)
            : Palette.Plain.Window;
        canvas.Fill(Shape.Ellipse(Radius + 1, Radius + 3, Radius + 6), Palette.Ink);
        canvas.Fill(Shape.Ellipse(Radius, Radius, Radius + 5), Palette.Ink);
        canvas.Fill(Shape.Ellipse(Radius, Radius, Radius), Fill.Down((0, frame.Lite()), (0.6f, frame), (1, frame.Dark())));
        if (PerkState == PrestigePerkState.Upgradable)
        {
            // Upgradable means a level above 0 and below MaxLevel, so the share lies between 0 and
            // 1 and the division is never by zero.
            var share = (float)_shown.Level / perkData!.MaxLevel;
            var (sin, cos) = MathF.SinCos(share * MathF.Tau);
            const float rim = Radius - 6;
            // The arc starts at the bottom of the rim and runs clockwise. Level 1 of 4 ends at the
            // far left, (6, 64); level 3 of 4 ends at the far right, (122, 64), and needs the
            // large-arc flag because it passes half a turn. A full share would end where it began
            // and draw nothing, but a maxed perk doesn't come here.
            var arc =
                Shape.Path($"M{Radius} {Radius + rim}A{rim} {rim} 0 {(share > 0.5f ? 1 : 0)} 1 {Radius - rim * sin} {Radius + rim * cos}");
            canvas.Line(arc, Palette.Gold, 11);
        }
        canvas.Outlined(Shape.Ellipse(Radius, Radius, Radius - 15), face, Palette.Ink, 4);
    }

    private static void Ring(SKCanvas canvas, float radius, SKColor colour, float width)
    {
        using var ring = Shape.Ellipse(Radius, Radius, radius);
        canvas.Line(ring, colour, width);
    }

    private static Image Corner(string icon) => new(Icons.Get(icon)) { Height = 46, Anchor = Anchor.TopRight, Offset = new(10, -8) };
}
