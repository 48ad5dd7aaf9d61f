/*
 * Reads an SVG drawing, checks it once while loading, and turns it or one named group into Art.
 * Read builds the object, and its constructor first indexes the ids and then checks the elements,
 * so a broken file fails before anything is drawn. Whole and Group settle the box to show and pass
 * it to Render, which either lets FormDrawing draw the elements or writes a small SVG document for
 * Svg.Skia. Follow crosses into other files through ArtLibrary. Mistakes in the content are thrown
 * as InvalidDataException with the position at the front of the message.
 */
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Engine;

/// <summary>An SVG file that has been read and checked, as a whole or by its groups.</summary>
internal sealed class SvgFile
{
    private const int MostLevels = 64;
    private const string Namespace = "http://www.w3.org/2000/svg";

    private readonly string _name;
    private readonly XElement _root;
    /// <summary>
    /// Filled from the descendants only, so the root can't be named; of several elements with the
    /// same id, the first in the file counts.
    /// </summary>
    private readonly Dictionary<string, XElement> _named = new(StringComparer.Ordinal);

    private SvgFile(string name, XElement root)
    {
        (_name, _root) = (name, root);
        if (root.Name.NamespaceName is not ("" or Namespace)) throw Mistake(root, $"The namespace has to be {Namespace}.");
        foreach (var element in root.Descendants())
            if (element.Attribute("id")?.Value is { } id) _named.TryAdd(id, element);
        // Has to come after the index is full, because an element may refer to one that stands
        // further down.
        foreach (var element in root.DescendantsAndSelf()) Check(element);
    }

    public static SvgFile Read(string name)
    {
        var path = AssetFiles.PathOf($"art/{name}.svg");
        // A DOCTYPE is skipped and nothing outside the file is fetched. The line info asked for
        // below is what Mistake reports.
        using var reader = XmlReader.Create(path, new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore, XmlResolver = null });
        return new SvgFile(name, XDocument.Load(reader, LoadOptions.SetLineInfo).Root!);
    }

    /// <summary>The whole drawing. With overflow="visible" it may reach over its box, as the outlines of icons do.</summary>
    public Art Whole()
    {
        var box = ViewBox();
        // The overhang is an eighth of the longer side, rounded up: a box of 100 by 60 gets 13 on
        // each side.
        var bleed = _root.Attribute("overflow")?.Value == "visible" ? MathF.Ceiling(Math.Max(box.Width, box.Height) / 8) : 0;
        return Render(_root, box, bleed);
    }

    public bool HasGroup(string id) => _named.ContainsKey(id);

    /// <summary>One group alone, cut to what it covers, whether the file shows it or not.</summary>
    public Art Group(string id)
    {
        if (!_named.TryGetValue(id, out var group)) throw new InvalidDataException($"(1): There is no group '{id}'.");
        // Four numbers in data-box give the box directly and spare the measuring below.
        if (group.Attribute("data-box") is { } box && FormDrawing.Numbers(box, box.Value) is [var x, var y, var width, var height])
            return Render(group, SKRect.Create(x, y, width, height), MathF.Ceiling(Math.Max(width, height) / 8));
        // Without a box, the group is drawn on an area twice as wide and high as the view, so that
        // parts beside the view are found too: 0 0 100 100 becomes -50 -50 200 200.
        var view = ViewBox();
        view.Inflate(view.Width / 2, view.Height / 2);
        var wide = Render(group, view, 0);
        var covered = Covered(wide);
        // Covered measures from the picture's top left corner; this brings its box back to the
        // file's coordinates.
        covered.Offset(view.Left, view.Top);
        return Art.Draw(covered, canvas => canvas.DrawPicture(wide.Picture, view.Left, view.Top));
    }

    /// <summary>What a link names, in this file or in one that lies relative to it. None when that other file is broken.</summary>
    public (SvgFile File, XElement Element)? Follow(XAttribute link)
    {
        // Exactly one '#' is allowed. With nothing before it, as in "#hat", the search stays in
        // this file.
        if (link.Value.Split('#') is not [var path, var id]) throw Mistake(link, "A '#' and a name are needed.");
        var file = this;
        if (path.Length > 0)
        {
            // The path is resolved against this file's own name: in "gear/plate", "hat.svg#a"
            // leads to "gear/hat". The extension goes because Read adds it.
            var name = Path.ChangeExtension(new Uri(new Uri($"art:///{_name}"), path).AbsolutePath[1..], null);
            try
            {
                file = ArtLibrary.Open(name);
            }
            catch (Exception error) when (ArtLibrary.IsMistake(error))
            {
                // The mistake is that file's, and is told once however many borrow from it.
                ArtLibrary.Report(name, error);
                return null;
            }
        }
        return file._named.TryGetValue(id, out var element) ? (file, element) : throw Mistake(link, $"There is no '{id}'.");
    }

    private Art Render(XElement element, SKRect box, float bleed)
    {
        if (_root.Attribute("class")?.Value == "forms")
            return Art.Draw(box, bleed, canvas => new FormDrawing(this).DrawAlone(canvas, element));
        // The attributes below are set on a copy, since _root serves later calls as well.
        var root = element == _root ? new XElement(_root) : Alone(element);
        var all = box;
        all.Inflate(bleed, bleed);
        root.SetAttributeValue("width", all.Width);
        root.SetAttributeValue("height", all.Height);
        // Width and height equal the viewBox, so one unit stays one unit. A box 0 0 100 100 with a
        // bleed of 13 becomes -13 -13 126 126. Invariant, because a decimal comma would split a
        // number in two.
        root.SetAttributeValue("viewBox", FormattableString.Invariant($"{all.Left} {all.Top} {all.Width} {all.Height}"));
        using var svg = new SKSvg();
        var picture = svg.FromSvg(root.ToString(SaveOptions.DisableFormatting))
            ?? throw new InvalidDataException("(1): The file holds no drawing.");
        return Art.Draw(box, bleed, canvas => canvas.DrawPicture(picture, all.Left, all.Top));
    }

    /// <summary>A group in a file of its own, with what it uses.</summary>
    private XElement Alone(XElement group)
    {
        var copy = new XElement(group);
        // A hidden group has to show here, and it is drawn in its own coordinates, without its own
        // transform. Those of elements inside it stay.
        copy.SetAttributeValue("display", null);
        copy.SetAttributeValue("transform", null);
        return new XElement(_root.Name, new XElement(_root.Name.Namespace + "defs", Needed(copy)), copy);
    }

    /// <summary>The box round all visible pixels, found on a small picture.</summary>
    private static SKRect Covered(Art art)
    {
        const float scale = 0.25f;
        var info = new SKImageInfo((int)(art.Size.Width * scale), (int)(art.Size.Height * scale), SKColorType.Alpha8, SKAlphaType.Premul);
        using var bitmap = new SKBitmap(info);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(scale);
            canvas.DrawPicture(art.Picture);
        }
        var pixels = bitmap.GetPixelSpan();
        int left = info.Width, top = info.Height, right = 0, bottom = 0;
        for (var y = 0; y < info.Height; y++)
            for (var x = 0; x < info.Width; x++)
            {
                // Alpha8 has one byte per pixel, but a row may be longer than the width, hence
                // RowBytes.
                if (pixels[y * bitmap.RowBytes + x] == 0) continue;
                (left, right) = (Math.Min(left, x), Math.Max(right, x + 1));
                (top, bottom) = (Math.Min(top, y), Math.Max(bottom, y + 1));
            }
        // A found pixel makes right at least 1, so 0 means an empty picture, which gets a box of 1
        // by 1. Otherwise one small pixel, 4 units, is added on each side: columns 10 to 19 give
        // 36 to 84.
        return right == 0
            ? new SKRect(0, 0, 1, 1)
            : new SKRect((left - 1) / scale, (top - 1) / scale, (right + 1) / scale, (bottom + 1) / scale);
    }

    /// <summary>The gradients, clips and symbols that an element uses, and those that they use.</summary>
    private List<XElement> Needed(XElement element)
    {
        // Also the record of what has been visited, so references that run in a circle come to an
        // end.
        var found = new List<XElement>();
        var open = new Queue<XElement>([element]);
        while (open.TryDequeue(out var next))
            foreach (var id in next.DescendantsAndSelf().Attributes().Select(Referred))
                if (id is not null && _named.TryGetValue(id, out var used) && !found.Contains(used))
                {
                    found.Add(used);
                    open.Enqueue(used);
                }
        return found;
    }

    /// <summary>The name that an attribute refers to: url(#name), or #name in a link.</summary>
    private static string? Referred(XAttribute attribute)
    {
        // The local name covers both href and xlink:href. A link into another file gives null and
        // is left to Follow.
        if (attribute.Name.LocalName == "href" && attribute.Value.StartsWith('#')) return attribute.Value[1..];
        return attribute.Value.StartsWith("url(#", StringComparison.Ordinal) ? attribute.Value[5..].Split(')')[0] : null;
    }

    private void Check(XElement element)
    {
        if (element.Ancestors().Skip(MostLevels).Any()) throw Mistake(element, $"It lies more than {MostLevels} levels deep.");
        // Needed follows references through any number of steps, so this also finds a group that
        // uses another one which uses the first. Drawing such a circle would have no end.
        if (element.Name.LocalName == "use" && Needed(element).Intersect(element.AncestorsAndSelf()).Any())
            throw Mistake(element, "It uses itself.");
        foreach (var attribute in element.Attributes())
        {
            // Parsed only as a test, so that a bad path is told with its place in the file.
            if (attribute.Name.LocalName is "d" or "data-lit" && SKPath.ParseSvgPathData(attribute.Value) is null)
                throw Mistake(attribute, "The path can't be read.");
            if (Referred(attribute) is { } id && !_named.ContainsKey(id))
                throw Mistake(attribute, $"There is no '{id}'.");
        }
    }

    /// <summary>
    /// Gives "(line,column): element, attribute: message". The place must be an element or an
    /// attribute.
    /// </summary>
    internal static InvalidDataException Mistake(XObject place, string message)
    {
        IXmlLineInfo line = place;
        var what = place is XAttribute attribute
            ? $"{attribute.Parent!.Name.LocalName}, {attribute.Name.LocalName}"
            : ((XElement)place).Name.LocalName;
        return new InvalidDataException($"({line.LineNumber},{line.LinePosition}): {what}: {message}");
    }

    private SKRect ViewBox()
    {
        // Without a viewBox, the size comes from width and height, with the corner at 0, 0. A
        // missing one leaves fewer than four numbers, and an unreadable one counts as 0; either
        // way a size that is not above zero is refused below.
        var numbers = (_root.Attribute("viewBox")?.Value ?? $"0 0 {_root.Attribute("width")?.Value} {_root.Attribute("height")?.Value}")
            .Split([' ', ','], StringSplitOptions.RemoveEmptyEntries)
            .Select(n => FiniteNumber.TryParse(n, out var value) ? value : 0).ToArray();
        if (numbers is not [var x, var y, > 0 and var width, > 0 and var height])
            throw new InvalidDataException("(1): svg, viewBox: The size is missing.");
        return SKRect.Create(x, y, width, height);
    }
}
