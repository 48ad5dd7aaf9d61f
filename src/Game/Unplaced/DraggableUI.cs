/*
 * Moves the target with the pointer and stores its offset in Prefs when a drag ends or the
 * component is disabled. OnCreated must run first: it finds the target, the canvas and the key,
 * and restores the stored offset.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>Lets the player drag a widget, and remembers on this device where he has left it.</summary>
public sealed class DraggableUI : Component, IDragListener
{
    public Widget? target;
    public bool clampToCanvas = true;
    public string saveKey = "";

    private Canvas? _canvas;
    private Vector2 _pointerOffset;
    private string _resolvedSaveKey = "";

    /// <summary>
    /// Keeps the distance between offset and pointer, so the widget doesn't jump to the pointer.
    /// </summary>
    public void OnDragBegin(PointerEvent e) => _pointerOffset = (target?.Offset ?? default) - e.Start;

    public void OnDrag(PointerEvent e)
    {
        if (target is null || _canvas is null) return;
        target.Offset = e.Position + _pointerOffset;
        if (!clampToCanvas) return;
        var half = new Vector2(target.RectSize.Width, target.RectSize.Height) / 2;
        var far = new Vector2(_canvas.RectSize.Width, _canvas.RectSize.Height) - half;
        // Shifts the widget by what its middle lies out of bounds: 100 wide on a canvas of 1000, a
        // middle at 980 is held to 950, a shift of -30.
        target.Offset += Vector2.Max(half, Vector2.Min(target.Middle, far)) - target.Middle;
    }

    public void OnDragEnd(PointerEvent e) => Save();

    protected override void OnCreated()
    {
        target ??= Object as Widget;
        var path = new Stack<string>();
        for (var above = Object; above is not null; above = above.Parent)
        {
            _canvas ??= above as Canvas;
            path.Push(above.Name);
        }
        // The path runs from the root down, so renaming or moving an object loses its place unless
        // saveKey is set.
        _resolvedSaveKey = saveKey.Length > 0 ? saveKey : $"DraggableUI:{Scenes.Active?.Name}:{string.Join('/', path)}";
        target?.Offset = new Vector2(Prefs.GetFloat(_resolvedSaveKey + "_x", target.Offset.X),
            Prefs.GetFloat(_resolvedSaveKey + "_y", target.Offset.Y));
    }

    protected override void OnDisabled() => Save();

    private void Save()
    {
        if (target is null) return;
        Prefs.SetFloat(_resolvedSaveKey + "_x", target.Offset.X);
        Prefs.SetFloat(_resolvedSaveKey + "_y", target.Offset.Y);
    }
}
