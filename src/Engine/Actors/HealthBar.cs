using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A small bar over a fighter. It appears with a change and goes after a while, unless it is always visible.</summary>
public sealed class HealthBar : Renderer
{
    private const float GhostWaits = 0.25f, GhostFollows = 0.2f, FadesIn = 0.25f;

    private double _shownUntil = double.MinValue, _droppedAt = double.MinValue;
    private float _ghost;

    public HealthBar() => Layer = Layers.Foreground;

    /// <summary>Seconds of game time for which a change keeps the bar visible.</summary>
    public float VisibleSeconds = 4;

    public bool IsAlwaysVisible;

    /// <summary>Its fighter is out of sight, and the bar with him.</summary>
    public bool IsHidden;

    /// <summary>Width and height of the filled part, in reference pixels.</summary>
    public Vector2 Size = new(150, 20);

    public SKColor Fill = Palette.EnemyHealth;

    /// <summary>Beside the left and the right end; objects of their own, so that more can be hung on them.</summary>
    public HealthBarIcon? Icon, SecondaryIcon;

    public int Value { get; private set; } = 1;
    public int Maximum { get; private set; } = 1;

    public float Share => Maximum > 0 ? (float)Value / Maximum : 0;

    public override SKRect LocalBounds => SKRect.Create(-Size.X / 2 - 8, -Size.Y / 2 - 8, Size.X + 16, Size.Y + 16);

    /// <summary>Renews the values. Only with <paramref name="show"/> does a hidden bar appear.</summary>
    public void Set(int value, int maximum, bool show)
    {
        var before = Share;
        var ghost = GhostNow;
        Value = Math.Clamp(value, 0, maximum);
        Maximum = maximum;
        if (Share < before) (_ghost, _droppedAt) = (MathF.Max(before, ghost), Clock.Time);
        if (show) _shownUntil = Clock.Time + VisibleSeconds;
    }

    /// <summary>Shows a picture beside the bar, or nothing.</summary>
    public void SetIconSprite(Sprite? sprite) => Show(ref Icon, sprite, -1);

    public void SetSecondaryIconSprite(Sprite? sprite) => Show(ref SecondaryIcon, sprite, 1);

    private void Show(ref HealthBarIcon? icon, Sprite? sprite, int side)
    {
        if (icon is null)
        {
            if (sprite is null) return;
            icon = new HealthBarIcon(this);
            Object.Children.Add(new SceneObject(side < 0 ? "Icon" : "SecondaryIcon")
            {
                Position = new Vector2(side * (Size.X / 2 + 22) / Sprite.PixelsPerUnit, 0),
                Components = { icon },
            });
        }
        icon.Sprite = sprite;
    }

    /// <summary>What has just been lost stays white for a moment and then follows.</summary>
    private float GhostNow
    {
        get
        {
            var since = (float)(Clock.Time - _droppedAt) - GhostWaits;
            return since >= GhostFollows ? 0 : _ghost + (Share - _ghost) * MathF.Max(0, since / GhostFollows);
        }
    }

    internal float Shown => IsHidden ? 0 : IsAlwaysVisible ? 1 : Math.Clamp((float)(_shownUntil - Clock.Time) / FadesIn, 0, 1);

    protected internal override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        if (Shown <= 0) return;
        Kit.Bar(canvas, SKRect.Create(-Size.X / 2, -Size.Y / 2, Size.X, Size.Y), Share, Fill, GhostNow,
            paint: Paints.For(Colour, Opacity * Shown));
    }
}
