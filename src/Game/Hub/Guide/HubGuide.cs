using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>
/// Makes the next thing to do the most visible one, and only one at a time. A ring of light lies around it; the first time
/// a hand points at it with a few words while the rest of the hub goes dark. It takes no tap: the player may do as he likes.
/// </summary>
public sealed partial class HubGuide : Widget
{
    private const float RingGap = 7, Ripple = 20, BeatSeconds = 1.1f, FadeSeconds = 0.2f, HandLength = 172, WordsHeight = 56;

    private static readonly SKPaint Stroke = new() { IsAntialias = true, IsStroke = true }, Veil = new() { IsAntialias = true };

    private readonly Errand[] _errands;
    private readonly Widget[] _hands;
    private readonly TutorialHand _reminder = new() { Name = "Reminder", Anchor = Anchor.TopLeft, Active = false };
    private readonly Bubble _hint = new() { Name = "Hint", Active = false };
    private readonly Label _words = new() { Size = 32, Colour = Palette.TextOnCream };
    private readonly SKRoundRect _hole = new(), _whole = new();
    private Widget? _setting;
    private float _darkness;

    /// <param name="errands">The most urgent one first; the last one is what remains when all is done.</param>
    public HubGuide(params Errand[] errands) : base("Guide")
    {
        _errands = errands;
        _hands = [.. errands.Select(errand => new Widget
        {
            Anchor = Anchor.TopLeft, Width = 0, Height = 0, Active = false,
            Children = { errand.Hands },
        })];
        IgnoresInput = true;
        _hint.Children.Add(_words);
        Children.Add(_hands);
        Children.Add(_reminder);
        Children.Add(_hint);
        Components.Add(new TutorialUpdater { tutorialHands = [.. errands.SelectMany(errand => errand.Hands)] });
    }

    /// <summary>Something lies over the hub: nothing in it should call.</summary>
    public required Func<bool> RestsWhile { get; init; }

    /// <summary>The player is new: a lesson darkens the hub, and the hand points at what he has been taught before, too.</summary>
    public required Func<bool> InsistsWhile { get; init; }

    /// <summary>The player looks at another page than the first one, and the hand at the way into battle would lie on it.</summary>
    public required Func<bool> IsReading { get; init; }

    public Errand? Current { get; private set; }

    /// <summary>What to tap now: the errand's own widget, or the tab that leads to it.</summary>
    public Widget? Target { get; private set; }

    protected override bool FillsPlace => true;

    /// <summary>What remains to do is plain enough without help.</summary>
    private bool IsIdle => Current == _errands[^1];

    protected override void OnRefresh()
    {
        var (errand, target) = RestsWhile() ? default : Choose();
        var isElsewhere = errand is not null && target == errand.Tab;
        if (errand is not null && (errand != Current || isElsewhere != (Target == errand.Tab)))
        {
            _words.Key = isElsewhere ? "guide_tab" : errand.HintKey;
            _found = default;
            _hint.PopIn();
        }
        (Current, Target) = (errand, target);

        var teaches = _hint.Active = errand is { IsNew: true } && !(IsIdle && IsReading());
        for (var i = 0; i < _hands.Length; i++) _hands[i].Active = teaches && _errands[i] == errand;
        var insists = errand is not null && !IsIdle && (errand.AlwaysPoints || InsistsWhile());
        _reminder.Active = insists && !teaches;
        var setting = isElsewhere ? target : errand?.Setting?.Invoke(target!) ?? target;
        if (teaches || insists)
        {
            LayoutNow();
            Point(errand!, PlaceOf(target!), PlaceOf(setting!));
        }
        // Who has left the page has other plans.
        var darkens = teaches && insists && !isElsewhere;
        if (darkens) _setting = setting;
        _darkness = errand is null ? 0 : Math.Clamp(_darkness + (darkens ? 1 : -1) * Clock.UnscaledDeltaTime / FadeSeconds, 0, 1);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        if (_darkness > 0 && _setting is not null)
        {
            _hole.SetRect(SKRect.Intersect(SKRect.Inflate(BoundsOf(_setting), RingGap, RingGap), RoomFor(_setting)), 30, 30);
            // Beyond the edges, where a notch keeps the hub away from them.
            _whole.SetRect(SKRect.Inflate(SKRect.Create(RectSize), RectSize.Width, RectSize.Height));
            Veil.Color = Palette.Shadow.Fade(0.45f * _darkness);
            canvas.DrawRoundRectDifference(_whole, _hole, Veil);
        }
        if (Target is null || (IsIdle && !_hint.Active)) return;
        var box = BoundsOf(Target);
        canvas.Save();
        canvas.ClipRect(RoomFor(Target), antialias: true);
        KeepBadgeFree(canvas, Target);
        var beat = (float)(Clock.RealTime / BeatSeconds % 1);
        Ring(canvas, box, RingGap + Ripple * Ease.Out(beat), 8, SKColors.White.Fade(0.9f * (1 - beat)));
        Ring(canvas, box, RingGap, 15, Palette.Ink);
        Ring(canvas, box, RingGap, 8, Palette.Gold.Mix(SKColors.White, Ease.Bump(beat)));
        canvas.Restore();
    }

    /// <summary>The work on the open page comes before that on the others, so that nobody is sent to and fro.</summary>
    private (Errand?, Widget?) Choose()
    {
        Errand? elsewhere = null;
        foreach (var errand in _errands)
        {
            if (errand == _errands[^1] && elsewhere is not null) break;
            if (errand.Find() is not { } widget || !IsOffered(widget, errand.Tab?.Page)) continue;
            if (errand.Tab?.Page is not { Active: false }) return (errand, widget);
            elsewhere ??= errand;
        }
        return (elsewhere, elsewhere?.Tab);
    }

    /// <summary>It is shown and can be pressed, or will be as soon as its page is open.</summary>
    private static bool IsOffered(Widget widget, Widget? page)
    {
        for (var part = widget; part is not null && part != page; part = part.Parent as Widget)
            if (!part.Active || !part.Interactable) return false;
        return true;
    }

    /// <summary>From below, or from above at the lower edge, with the words beyond the hand: neither hides what they are about.</summary>
    private void Point(Errand errand, SKRect box, SKRect setting)
    {
        var isAtCorner = errand.IsAtCorner && Target != errand.Tab;
        var way = isAtCorner || box.Bottom + HandLength + WordsHeight > RectSize.Height ? -1 : 1;
        var side = isAtCorner ? -1 : 1;
        var tip = new Vector2(box.MidX + side * Math.Min(0.2f * box.Width, 60), box.MidY + way * (box.Height / 2 - 12));
        _hands[Array.IndexOf(_errands, errand)].Offset = _reminder.Offset = tip;
        (_reminder.IsAbove, _reminder.IsLeft) = (way < 0, side < 0);
        foreach (var hand in errand.Hands) (hand.IsAbove, hand.IsLeft) = (way < 0, side < 0);
        if (!_hint.Active) return;
        var wish = isAtCorner ? new Vector2(setting.Right, setting.Bottom + WordsHeight) : tip + new Vector2(40, way * HandLength);
        HangWords(wish, isAtCorner ? setting : box,
            SKRect.Create(tip.X - (side < 0 ? 106 : 10), way < 0 ? tip.Y - 134 : tip.Y, 116, 134));
    }

    /// <summary>
    /// Where the light on a widget may lie: what a list has scrolled half out of sight leaves the titles and tabs beyond it alone.
    /// </summary>
    private SKRect RoomFor(Widget widget)
    {
        var room = SKRect.Create(RectSize);
        for (var around = widget.Parent as Widget; around is not null; around = around.Parent as Widget)
        {
            if (around is not Scroll list) continue;
            var seen = BoundsOf(list);
            // Nothing is hidden beyond an end that is reached: there the ring has its room.
            if (list.VerticalPosition < 1) room.Top = seen.Top - 2 * RingGap;
            if (list.VerticalPosition > 0 && list.Range.Height > 0) room.Bottom = seen.Bottom + 2 * RingGap;
        }
        return room;
    }

    /// <summary>The ring passes under the number at a button's corner.</summary>
    private void KeepBadgeFree(SKCanvas canvas, Widget target)
    {
        for (var i = 0; i < target.Children.Count; i++)
        {
            if (target.Children[i] is not Badge { Value: not 0 } badge) continue;
            var box = SKRect.Inflate(BoundsOf(badge), 3, 3);
            _hole.SetRect(box, box.Height / 2, box.Height / 2);
            canvas.ClipRoundRect(_hole, SKClipOperation.Difference, antialias: true);
        }
    }

    /// <summary>
    /// Where the widget lies at rest. What breathes, pops in or gives way under the pointer must not drive hand and words about.
    /// </summary>
    private SKRect PlaceOf(Widget widget)
    {
        var place = SKRect.Create(CornerOf(widget), widget.RectSize);
        for (var around = widget.Parent as Widget; around is not null && around != Parent; around = around.Parent as Widget)
            place.Offset(CornerOf(around));
        return place;
    }

    private static SKPoint CornerOf(Widget widget) =>
        widget.Parent is Scroll ? new(widget.ToParent.M31, widget.ToParent.M32) : widget.Rect.Location;

    private SKRect BoundsOf(Widget widget)
    {
        var (from, to) = (widget.ConvertTo(this, Vector2.Zero),
            widget.ConvertTo(this, new Vector2(widget.RectSize.Width, widget.RectSize.Height)));
        return new SKRect(from.X, from.Y, to.X, to.Y);
    }

    private static void Ring(SKCanvas canvas, SKRect box, float gap, float width, SKColor colour)
    {
        var radius = Math.Min(box.Height / 2, 24) + gap;
        (Stroke.StrokeWidth, Stroke.Color) = (width, colour);
        canvas.DrawRoundRect(SKRect.Inflate(box, gap, gap), radius, radius, Stroke);
    }
}
