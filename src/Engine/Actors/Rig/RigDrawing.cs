using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>One part of a figure: a drawing that turns round its pivot and follows its parent.</summary>
public sealed class RigPart
{
    public required string Id { get; init; }

    /// <summary>Place of the parent among the joints; -1 for the root.</summary>
    public required int Parent { get; init; }

    /// <summary>In pixels of the drawing, y down.</summary>
    public required Vector2 Pivot { get; init; }

    /// <summary>Shown only by motions that ask for it.</summary>
    public required bool IsHidden { get; init; }

    /// <summary>The drawing, in the coordinates of the whole figure. A joint alone has none.</summary>
    public required Art? Art { get; init; }
}

/// <summary>
/// A figure in parts, from an SVG file of assets/art: flat groups in drawing order with the attribute data-parent, and
/// circles "pivot-..." round which they turn.
/// </summary>
public sealed class RigDrawing
{
    private static readonly DrawingCache<string, RigDrawing> Known = new(name => new RigDrawing(name));

    private RigDrawing(RigPart only) => (Parts, ParentsFirst) = ([only], [0]);

    private RigDrawing(string name)
    {
        var root = XDocument.Load(AssetFiles.PathOf($"art/{name}.svg"), LoadOptions.SetLineInfo).Root!;
        var groups = root.Descendants().Where(e => e.Attribute("data-parent") is not null).ToList();
        var pivots = root.Descendants()
            .Where(e => e.Attribute("id")?.Value.StartsWith("pivot-", StringComparison.Ordinal) == true)
            .ToDictionary(e => e.Attribute("id")!.Value["pivot-".Length..], e => new Vector2(Number(e, "cx"), Number(e, "cy")));

        if (groups.Count == 0) throw new InvalidDataException("There is no group with the attribute 'data-parent'.");

        // Joints without a drawing of their own, such as the hips, come first.
        var ids = groups.Select(g => g.Attribute("id")!.Value).ToList();
        var joints = groups.Select(g => g.Attribute("data-parent")!.Value).Where(p => !ids.Contains(p)).Distinct().ToList();
        var order = joints.Concat(ids).ToList();
        Parts =
        [
            .. joints.Select(id => new RigPart { Id = id, Parent = -1, Pivot = PivotOf(id), IsHidden = false, Art = null }),
            .. groups.Select(g => new RigPart
            {
                Id = g.Attribute("id")!.Value,
                Parent = order.IndexOf(g.Attribute("data-parent")!.Value),
                Pivot = PivotOf(g.Attribute("id")!.Value),
                IsHidden = g.Attribute("display")?.Value == "none",
                Art = ArtLibrary.Get($"{name}#{g.Attribute("id")!.Value}"),
            }),
        ];
        var reached = new List<int>();
        while (reached.Count < Parts.Count)
        {
            var next = Enumerable.Range(0, Parts.Count)
                .Where(i => !reached.Contains(i) && (Parts[i].Parent < 0 || reached.Contains(Parts[i].Parent))).ToList();
            if (next.Count == 0) throw new InvalidDataException("The parts hang on each other in a ring.");
            reached.AddRange(next);
        }
        ParentsFirst = [.. reached];

        Vector2 PivotOf(string id) =>
            pivots.TryGetValue(id, out var pivot) ? pivot : throw new InvalidDataException($"There is no 'pivot-{id}'.");
    }

    /// <summary>In drawing order.</summary>
    public IReadOnlyList<RigPart> Parts { get; }

    /// <summary>The order in which the parts can be placed.</summary>
    public int[] ParentsFirst { get; }

    /// <summary>Stands in for a figure whose files are broken: the mark, in one piece.</summary>
    internal static RigDrawing Missing { get; } = new(new RigPart
    {
        Id = "missing", Parent = -1, Pivot = default, IsHidden = false, Art = ArtLibrary.Missing,
    });

    /// <summary>The drawing of that name, or <see cref="Missing"/> after its mistake has been reported.</summary>
    public static RigDrawing Get(string name)
    {
        try
        {
            return Known[name];
        }
        catch (Exception error) when (ArtLibrary.IsMistake(error))
        {
            ArtLibrary.Report(name, error);
            return Missing;
        }
    }

    internal static void Forget() => Known.Clear();

    public int IndexOf(string id)
    {
        for (var i = 0; i < Parts.Count; i++)
            if (Parts[i].Id == id) return i;
        return -1;
    }

    /// <summary>Throws when the file of a figure names a part that is not drawn.</summary>
    internal void CheckParts(IEnumerable<string> named, string place)
    {
        if (named.FirstOrDefault(id => IndexOf(id) < 0) is { } unknown)
            throw new InvalidDataException($"{place}: The drawing has no part '{unknown}'.");
    }

    private static float Number(XElement e, string attribute) =>
        FiniteNumber.TryParse(e.Attribute(attribute)?.Value, out var value)
            ? value
            : throw new InvalidDataException(
                $"({((IXmlLineInfo)e).LineNumber}): {e.Attribute("id")!.Value}, {attribute}: A number is missing.");
}
