/*
 * Draws the branches between perk buttons. Rebuild pairs each button with the buttons of its
 * prerequisites and takes a PrestigeLine from a pool for each pair; UpdateLineColors then tints
 * those lines by the state of the perk they lead to. Rebuild has to come first, and again after
 * buttons have moved, since a line keeps the ends it was given.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>Grows a branch from each perk to those that need it, in the colour of the perk that it leads to.</summary>
public sealed class PrestigeConnectionDrawer : Component
{
    private readonly List<PrestigeLine> _linePool = [];
    private readonly List<(PrestigeLine Line, PrestigePerkSO Child)> _connections = [];

    public Widget? linesRoot, buttonsRoot;
    public PrestigePerkStyleSO style = PrestigePerkStyleSO.Shipped;

    public void Rebuild()
    {
        if (linesRoot is null || buttonsRoot is null) return;
        _connections.Clear();
        var buttons = buttonsRoot.AllWidgets<PrestigePerkButton>().Where(static button => button.perkData is not null).ToList();
        foreach (var button in buttons)
        {
            foreach (var needed in button.perkData!.Prerequisites)
            {
                // A prerequisite that has no button on the board gets no branch.
                if (buttons.Find(other => other.perkData == needed) is not { } parent) continue;
                var line = GetLine(_connections.Count);
                line.Join(parent.Centre, button.Centre);
                _connections.Add((line, button.perkData));
            }
        }
        // Lines left over from a larger tree stay in the pool, hidden, for the next Rebuild.
        for (var i = 0; i < _linePool.Count; i++) _linePool[i].Active = i < _connections.Count;
    }

    public void UpdateLineColors(IReadOnlyDictionary<string, PrestigePerkState> statesById)
    {
        // A perk without a state leaves its line in the colour it had.
        foreach (var (line, child) in _connections)
            if (statesById.TryGetValue(child.ID, out var state)) line.Colour = GetLineColor(state, child.styleGroup);
    }

    public SKColor GetLineColor(PrestigePerkState state, int group) => style.GetColor(group, state);

    public void ClearLines()
    {
        foreach (var line in _linePool) line.Destroy();
        _linePool.Clear();
        _connections.Clear();
    }

    /// <summary>
    /// Only lets go of the lines, where ClearLines destroys them: here they are left to the view
    /// that holds them. Rebuild does nothing until both roots are set again.
    /// </summary>
    public void ReleaseView()
    {
        linesRoot = buttonsRoot = null;
        _linePool.Clear();
        _connections.Clear();
    }

    private PrestigeLine GetLine(int index)
    {
        // The index is at most the pool's size, because Rebuild counts up from 0, so one new line
        // is enough.
        if (index < _linePool.Count) return _linePool[index];
        _linePool.Add(new PrestigeLine());
        linesRoot!.Children.Add(_linePool[index]);
        return _linePool[index];
    }
}

/// <summary>A branch with a vein of colour in it.</summary>
public sealed class PrestigeLine() : Widget("PrestigeLine")
{
    private const float Thickness = 22;

    private Vector2 _way;
    private (Vector2 Way, SKColor Colour) _drawn;
    private Art? _art;

    public SKColor Colour { get; set; }

    public void Join(Vector2 from, Vector2 to)
    {
        (Anchor, Width, Height, Margin) = (Anchor.BottomLeft, 1, 1, (from.X, 0, 0, from.Y));
        // Places count upwards from the bottom left, while drawing counts downwards, hence the
        // turned y: from (100, 50) to (160, 250) gives (60, -200).
        _way = new Vector2(to.X - from.X, from.Y - to.Y);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        // The picture is kept until the way or the colour changes, so an unchanged branch isn't
        // drawn anew each time.
        if (_art is null || _drawn != (_way, Colour))
        {
            _drawn = (_way, Colour);
            // A branch that goes up has a negative height, which Standardized turns round. The
            // margin of 22 holds the widest stroke, which is 32 wide and reaches 16 to either
            // side.
            _art = Art.Draw(SKRect.Inflate(new SKRect(0, 0, _way.X, _way.Y).Standardized, Thickness, Thickness), Draw);
        }
        _art.Show(canvas);
    }

    private void Draw(SKCanvas canvas)
    {
        var (x, y) = (_way.X, _way.Y);
        var branch = Shape.Path($"M0 0C{x * 0.2f} {y * 0.6f} {x * 0.8f} {y * 0.3f} {x} {y}");
        canvas.Line(branch, Palette.Ink, Thickness + 10);
        canvas.Line(branch, Palette.Leather, Thickness);
        canvas.Line(branch, Colour, Thickness * 0.45f);
    }
}
