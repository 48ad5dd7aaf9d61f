/*
 * Works out columns and rows from the widget's size, at creation and at each change, and switches
 * on the first columns × rows slots.
 */
namespace Dunmere;

/// <summary>Shows as many slots as its widget has room for.</summary>
public sealed class ResponsiveSlots : Component, IRectListener
{
    public List<SceneObject> slots = [];
    public int minColumns = 4, maxColumns = 8;
    public float cellWidth = 180, cellHeight = 220, spacing = 30;

    protected override void OnCreated() => OnRectChanged();

    public void OnRectChanged()
    {
        if (Object is not Widget widget) return;
        // The limits win over the room: a narrow widget still counts minColumns, and a low one
        // still gets a row.
        var columns = Math.Clamp(Fits(widget.RectSize.Width, cellWidth), minColumns, maxColumns);
        var rows = Math.Max(Fits(widget.RectSize.Height, cellHeight), 1);
        for (var i = 0; i < slots.Count; i++) slots[i].Active = i < columns * rows;
    }

    /// <summary>
    /// Spacing lies on both outer sides too: a width of 870 holds (870 - 30) / 210 = 4 cells.
    /// </summary>
    private int Fits(float room, float cell) => (int)MathF.Floor((room - spacing) / (spacing + cell));
}
