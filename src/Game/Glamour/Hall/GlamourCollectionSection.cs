/*
 * Stacks a title bar over a grid of cells; the hall writes the title at each rebuild and hangs its
 * cells into ItemsRoot, which stays the same grid throughout.
 */
namespace Dunmere;

/// <summary>A title, and the cells that belong under it.</summary>
public sealed class GlamourCollectionSection : Column
{
    private readonly Label _title = new() { Size = new TextSize(32, IsOutlined: true) };

    public GlamourCollectionSection(string name) : base(name)
    {
        (Gap, Align) = (18, Align.Stretch);
        Children.Add(new Inset { Height = 52, Padding = (20, 0), Children = { new Row { Children = { _title } } } });
        Children.Add(ItemsRoot);
    }

    public Grid ItemsRoot { get; } = new() { Gap = 18, CellSize = GlamourItemEntry.CellSize, Padding = (6, 0), Stretches = true };

    public string Title { get => _title.Text; set => _title.Text = value; }
}
