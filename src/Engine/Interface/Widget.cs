using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A rectangle of the interface: an ordinary scene object that is laid out by its parent, drawn over its elder siblings
/// and touched by the pointer. All measures are pixels of a picture 1080 high, y down. On its own it is an invisible group.
/// </summary>
public partial class Widget(string name = "") : SceneObject(name)
{
    private float _opacity = 1;
    private bool _hasFailed;

    /// <summary>1 shows the widget, 0 hides it with all below it. Its place and its input stay.</summary>
    public float Opacity { get => _opacity; set => _opacity = Math.Clamp(value, 0, 1); }

    /// <summary>Moves the widget away from its laid out place, without a new layout.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>Asked every frame: switches the widget on and off.</summary>
    public Func<bool>? ShowWhen { get; set; }

    /// <summary>Asked every frame: lets the widget be used or not.</summary>
    public Func<bool>? EnableWhen { get; set; }

    /// <summary>Called every frame while the widget is shown, before the layout: takes new values from the bindings.</summary>
    protected virtual void OnRefresh() { }

    internal void Refresh()
    {
        try
        {
            if (EnableWhen is not null) Interactable = EnableWhen();
            OnRefresh();
        }
        catch (Exception error)
        {
            Report(error);
        }
        for (var i = 0; i < Children.Count; i++)
        {
            if (Children[i] is not Widget child) continue;
            if (child.ShowWhen is not null) child.AskWhetherShown();
            if (child.Active) child.Refresh();
        }
    }

    private void AskWhetherShown()
    {
        try
        {
            Active = ShowWhen!();
        }
        catch (Exception error)
        {
            Report(error);
        }
    }

    /// <summary>What fails in one frame fails in the next one as well: it is told once, and the others go on.</summary>
    private void Report(Exception error)
    {
        if (_hasFailed) return;
        _hasFailed = true;
        Log.Error($"{GetType().Name} '{this}': {error.Message}", error);
    }

    /// <summary>All widgets of a kind below this one, depth first, parents before children.</summary>
    public IEnumerable<T> AllWidgets<T>(bool includeInactive = true) where T : Widget
    {
        for (var i = 0; i < Children.Count; i++)
        {
            if (Children[i] is not Widget child || !(includeInactive || child.Active)) continue;
            if (child is T found) yield return found;
            foreach (var deeper in child.AllWidgets<T>(includeInactive)) yield return deeper;
        }
    }
}
