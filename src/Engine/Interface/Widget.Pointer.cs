using System.Numerics;

namespace Engine;

public partial class Widget
{
    private bool _interactable = true;
    private double _renewed = double.NegativeInfinity;
    private Widget? _familiar;

    /// <summary>The widget's own switch for being used. What counts is <see cref="CanInteract"/>.</summary>
    public bool Interactable { get => _interactable; set => _interactable = value; }

    /// <summary>Interactable together with everything above it.</summary>
    public bool CanInteract
    {
        get
        {
            for (var w = this; w is not null; w = w.Parent as Widget)
                if (!w._interactable) return false;
            return true;
        }
    }

    /// <summary>The pointer stops at this rectangle instead of reaching what lies behind it, the world included.</summary>
    public bool BlocksInput { get; set; }

    /// <summary>The pointer goes through this widget and everything below it.</summary>
    public bool IgnoresInput { get; set; }

    /// <summary>
    /// What a press here would do is new, and the player has to see it first: for a moment no press counts on the widget, nor on
    /// anything in it. <paramref name="except"/> may be a child that does what it did, unless that is new itself.
    /// </summary>
    public void Renew(Widget? except = null)
    {
        if (except is null || !IsRenewed) _familiar = except;
        _renewed = Clock.SeenTime;
        Sight.Cover();
    }

    /// <summary>The player can't have seen yet what is here: whatever he presses, he doesn't mean this.</summary>
    public bool IsNew
    {
        get
        {
            Widget? child = null;
            for (var w = this; w is not null; w = w.Parent as Widget)
            {
                if (w.IsRenewed && (child is null || child != w._familiar)) return true;
                child = w;
            }
            return false;
        }
    }

    private bool IsRenewed => Clock.SeenTime - _renewed < Sight.Seconds;

    /// <summary>True when a point of the widget's own space counts as on it.</summary>
    protected internal virtual bool Contains(Vector2 point) =>
        point.X >= 0 && point.Y >= 0 && point.X < _rect.Width && point.Y < _rect.Height;

    private bool TakesPointer =>
        BlocksInput || this is IPressListener or IDragListener || Get<IPressListener>() is not null || Get<IDragListener>() is not null;

    /// <summary>The topmost widget that takes the pointer at a point of the parent's space.</summary>
    internal virtual Widget? Hit(Vector2 point)
    {
        if (IgnoresInput || !Active || !Matrix3x2.Invert(ToParentAtRest, out var back)) return null;
        var local = Vector2.Transform(point, back);
        if (Window is not { } window || window.Contains(local.X, local.Y))
            for (var i = Children.Count - 1; i >= 0; i--)
                if (Children[i] is Widget child and not Canvas { StandsAlone: true } && child.Hit(local) is { } hit) return hit;
        return TakesPointer && Contains(local) ? this : null;
    }
}
