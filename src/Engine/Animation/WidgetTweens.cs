using System.Numerics;

namespace Engine;

/// <summary>The movements of the interface, with the times that the whole game shares.</summary>
public static class WidgetTweens
{
    /// <summary>Fades from the opacity at the start to another one.</summary>
    public static Tween FadeTo(this Widget widget, float opacity, float seconds = 0.25f)
    {
        float? from = null;
        return Tween.Run(widget, seconds, t => widget.Opacity = Mix(from ??= widget.Opacity, opacity, t), TweenChannel.Opacity)
            .With(Ease.Linear);
    }

    /// <summary>Moves by <see cref="Widget.Offset"/>, so that the layout stays.</summary>
    public static Tween MoveTo(this Widget widget, Vector2 offset, float seconds = 0.22f)
    {
        Vector2? from = null;
        return Tween.Run(widget, seconds, t => widget.Offset = Vector2.Lerp(from ??= widget.Offset, offset, t), TweenChannel.Place);
    }

    public static Tween ScaleTo(this SceneObject o, float scale, float seconds = 0.22f)
    {
        Vector2? from = null;
        return Tween.Run(o, seconds, t => o.Scale = (from ??= o.Scale) + (new Vector2(scale) - from.Value) * t, TweenChannel.Scale);
    }

    /// <summary>Swells for a moment, as a counter does that gets something.</summary>
    public static Tween Punch(this SceneObject o, float peak = 1.15f, float seconds = 0.12f, float rest = 1) =>
        Tween.Run(o, seconds, t => o.Scale = new Vector2(rest * (1 + (peak - 1) * (t < 1 ? Ease.Bump(t) : 0))), TweenChannel.Scale)
            .With(Ease.Linear);

    /// <summary>The way a panel or a popup appears.</summary>
    public static Tween PopIn(this Widget widget)
    {
        widget.Scale = new Vector2(0.92f);
        return widget.ScaleTo(1).With(Ease.Overshoot);
    }

    /// <summary>Swells and shrinks slowly for ever, as the one thing on a screen to press next.</summary>
    public static Tween Breathe(this SceneObject o, float peak = 1.03f, float seconds = 1.4f) =>
        Tween.Run(o, seconds, t => o.Scale = new Vector2(1 + (peak - 1) * (0.5f - 0.5f * MathF.Cos(t * MathF.Tau))), TweenChannel.Scale)
            .With(Ease.Linear).Forever();

    private static float Mix(float from, float to, float t) => from + (to - from) * t;
}
