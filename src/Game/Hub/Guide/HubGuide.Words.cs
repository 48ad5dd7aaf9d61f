using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>Where the guide's words stand: near the hand, and over no other text.</summary>
public sealed partial class HubGuide
{
    private const float SearchStep = 24, SearchSeconds = 0.5f;

    /// <summary>A pixel of the way from the hand weighs as much as so many covered ones.</summary>
    private const float Nearness = 6;

    private readonly List<SKRect> _taken = [];
    private (Vector2 Wish, Vector2 Place, double At) _found;

    private void HangWords(Vector2 wish, SKRect target, SKRect hand)
    {
        if (Vector2.Distance(wish, _found.Wish) > SearchStep || Clock.RealTime - _found.At > SearchSeconds)
        {
            _taken.Clear();
            _taken.AddRange(target, hand);
            AddTexts((Widget)Parent!, SKRect.Create(RectSize));
            _found = (wish, FreePlace(wish), Clock.RealTime);
        }
        _hint.HangAt(_found.Place.X, _found.Place.Y);
    }

    /// <param name="seen">What a list has scrolled out of this part takes no room.</param>
    private void AddTexts(Widget widget, SKRect seen)
    {
        if (widget is Scroll) seen.Intersect(BoundsOf(widget));
        if (widget is Label { Text.Length: > 0 } and not FxPower && widget != _words) _taken.Add(BoundsOf(widget));
        for (var i = 0; i < widget.Children.Count; i++)
            if (widget.Children[i] is Widget { Active: true } child && (widget is not Grid || seen.IntersectsWith(BoundsOf(child))))
                AddTexts(child, seen);
    }

    private Vector2 FreePlace(Vector2 wish)
    {
        var (size, room) = (_hint.PreferredSize, SKRect.Inflate(SKRect.Create(RectSize), -SearchStep, -SearchStep));
        var (best, least) = (wish, float.MaxValue);
        for (var across = -16; across <= 16; across++)
        {
            for (var down = -8; down <= 8; down++)
            {
                var place = wish + new Vector2(across, down) * SearchStep;
                var plate = SKRect.Create(place.X - size.Width / 2, place.Y - size.Height / 2, size.Width, size.Height);
                if (!room.Contains(plate)) continue;
                var cost = Nearness * Vector2.Distance(place, wish);
                foreach (var box in _taken)
                    if (SKRect.Intersect(plate, box) is { IsEmpty: false } covered) cost += covered.Width * covered.Height;
                if (cost < least) (best, least) = (place, cost);
            }
        }
        return best;
    }
}
