using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>Where the guide's words stand: near the hand, and over no other text.</summary>
public sealed partial class HubGuide
{
    private const float SearchStep = 24;

    /// <summary>A pixel of the way from the hand weighs as much as so many covered ones.</summary>
    private const float Nearness = 3;

    private readonly List<SKRect> _taken = [];
    private (Vector2 Wish, Vector2 Place, float Covered) _found;

    /// <summary>The words stay where they are until the hand goes elsewhere, or a text appears below them.</summary>
    private void HangWords(Vector2 wish, SKRect target, SKRect hand)
    {
        _taken.Clear();
        _taken.AddRange(target, hand);
        AddTexts((Widget)Parent!, SKRect.Create(RectSize), SKRect.Create(RectSize));
        if (Vector2.Distance(wish, _found.Wish) > SearchStep || CoveredAt(_found.Place) > _found.Covered)
        {
            var place = FreePlace(wish);
            _found = (wish, place, CoveredAt(place));
        }
        _hint.HangAt(_found.Place.X, _found.Place.Y);
    }

    /// <param name="seen">What a list has scrolled out of this part takes no room.</param>
    private void AddTexts(Widget widget, SKRect place, SKRect seen)
    {
        if (widget is Scroll) seen.Intersect(place);
        if (widget is Label { Text.Length: > 0 } and not FxPower && widget != _words) _taken.Add(place);
        for (var i = 0; i < widget.Children.Count; i++)
        {
            if (widget.Children[i] is not Widget { Active: true } child) continue;
            var part = SKRect.Create(place.Location + CornerOf(child), child.RectSize);
            if (widget is not Grid || seen.IntersectsWith(part)) AddTexts(child, part, seen);
        }
    }

    private Vector2 FreePlace(Vector2 wish)
    {
        var room = SKRect.Inflate(SKRect.Create(RectSize), -SearchStep, -SearchStep);
        var (best, least) = (wish, float.MaxValue);
        for (var across = -16; across <= 16; across++)
        {
            for (var down = -8; down <= 8; down++)
            {
                var place = wish + new Vector2(across, down) * SearchStep;
                if (!room.Contains(PlateAt(place))) continue;
                var cost = Nearness * Vector2.Distance(place, wish) + CoveredAt(place);
                if (cost < least) (best, least) = (place, cost);
            }
        }
        return best;
    }

    /// <summary>How many pixels of texts, hand and target the words would hide.</summary>
    private float CoveredAt(Vector2 place)
    {
        var (plate, sum) = (PlateAt(place), 0f);
        foreach (var box in _taken)
            if (SKRect.Intersect(plate, box) is { IsEmpty: false } covered) sum += covered.Width * covered.Height;
        return sum;
    }

    private SKRect PlateAt(Vector2 place)
    {
        var size = _hint.PreferredSize;
        return SKRect.Create(place.X - size.Width / 2, place.Y - size.Height / 2, size.Width, size.Height);
    }
}
