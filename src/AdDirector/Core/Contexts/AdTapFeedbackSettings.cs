/*
 * Holds the look and timing of taps and turns a style into the effect id that the adapter is asked
 * to play.
 */
using SkiaSharp;

namespace AdDirector.Core;

public enum AdTapFeedbackStyle { None, Hand, Ripple, Cursor, FingerPress, CustomPrefab }

/// <summary>How scripted and live taps are made visible. Times are seconds.</summary>
public sealed class AdTapFeedbackSettings
{
    public bool enabled = true;
    public AdTapFeedbackStyle defaultStyle = AdTapFeedbackStyle.Hand;
    public SKColorF color = new(1, 0.83f, 0.35f, 1);
    public float scale = 1;
    public float preDelay = 0.15f;
    public float pressDuration = 0.15f;
    public float postDelay = 0.25f;
    public int rippleCount = 2;
    public Template? customPrefab;

    public static bool TryGetVfxId(AdTapFeedbackStyle style, [NotNullWhen(true)] out string? vfxId)
    {
        // FingerPress gives "tap.fingerpress". The id is made from the enum member's name, so
        // renaming a member changes which effect is asked for.
        vfxId = style == AdTapFeedbackStyle.None ? null : "tap." + style.ToString().ToLowerInvariant();
        return vfxId is not null;
    }
}
