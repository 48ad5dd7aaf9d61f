/*
 * Paints all listed renderers in one of two colours: Enable sets the base colour at once, Blink
 * starts a routine that alternates.
 */
using System.Collections;
using SkiaSharp;

namespace Dunmere;

/// <summary>Flashes some pictures twice.</summary>
public sealed class Blinker : Component
{
    private const float Seconds = 0.1f;

    public SKColor baseColor = SKColors.White, blinkColor = SKColors.White;
    public List<SpriteRenderer> objects = [];

    public void Enable() => Show(baseColor);

    public void Blink() => StartRoutine(BlinkTwice());

    private IEnumerator BlinkTwice()
    {
        // Steps 0 and 2 blink, 1 and 3 restore, so it ends on baseColor after about 0.4 seconds.
        for (var i = 0; i < 4; i++)
        {
            Show(i % 2 == 0 ? blinkColor : baseColor);
            yield return Wait.Seconds(Seconds);
        }
    }

    private void Show(SKColor colour)
    {
        foreach (var renderer in objects) renderer.Colour = colour;
    }
}
