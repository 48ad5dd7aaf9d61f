using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>Where the guide's words stand: near the hand, and over no other text.</summary>
public sealed partial class HubGuide
{
    private const float SearchStep = 24, SearchSeconds = 0.5f;

    /// <summary>A pixel of the way from the hand weighs as much as so many covered ones.</summary>
    private const float Nearness = 6;

    private (Vector2 Wish, Vector2 Place, double At) _found;

    private void HangWords(Vector2 wish, SKRect target, SKRect hand)
    {
        if (Vector2.Distance(wish, _found.Wish) > SearchStep || Clock.RealTime - _found.At > SearchSeconds)
            _found = (wish, FreePlace(wish, [target, hand, .. Texts()]), Clock.RealTime);
        _hint.HangAt(_found.Place.X, _found.Place.Y);
    }

    private IEnumerable<SKRect> Texts() => ((Widget)Parent!).AllWidgets<Label>(includeInactive: false)
        .Where(label => label != _words && label is not FxPower && label.Text.Length > 0).Select(BoundsOf);

    private Vector2 FreePlace(Vector2 wish, SKRect[] taken)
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
                foreach (var box in taken)
                    if (SKRect.Intersect(plate, box) is { IsEmpty: false } covered) cost += covered.Width * covered.Height;
                if (cost < least) (best, least) = (place, cost);
            }
        }
        return best;
    }
}
