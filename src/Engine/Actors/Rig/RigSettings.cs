using System.Numerics;

namespace Engine;

/// <summary>A figure as its file in assets/rigs tells it: the drawing, how large it stands, and how it moves.</summary>
public sealed class RigSettings
{
    /// <summary>File in assets/art.</summary>
    public string drawing = "";

    /// <summary>The point of the drawing that stands on the ground.</summary>
    public Vector2 foot = new(256, 460);

    /// <summary>Pixels on a screen of 1080 lines for one of the drawing.</summary>
    public float scale = 1;

    /// <summary>Milliseconds by which soft parts follow the others.</summary>
    public Dictionary<string, float> late = [];

    public RigMotion[] motions = [];

    /// <summary>Another figure that lends the motions which this one has not, as far as its parts go.</summary>
    public string motionsOf = "";

    private static readonly Dictionary<string, RigSettings> Known = new(StringComparer.Ordinal);
    private IReadOnlyList<Motion>? _built;

    public static RigSettings Get(string name) =>
        Known.TryGetValue(name, out var settings) ? settings : Known[name] = AssetFiles.Read<RigSettings>($"rigs/{name}.json");

    /// <summary>A figure with its drawing and motions. For one with a mistake in its files the mark stands, without moving.</summary>
    internal static (RigSettings Settings, RigDrawing Drawing, IReadOnlyList<Motion> Motions) Figure(string name)
    {
        try
        {
            var settings = Get(name);
            var drawing = RigDrawing.Get(settings.drawing);
            if (drawing != RigDrawing.Missing) return (settings, drawing, settings.Motions(drawing, name));
        }
        catch (InvalidDataException error)
        {
            AssetFiles.Report(error.Message);
        }
        var mark = ArtLibrary.Missing.Size;
        return (new RigSettings { foot = new(mark.Width / 2, mark.Height), scale = 1.5f }, RigDrawing.Missing, []);
    }

    /// <summary>Tells of a motion that the game has asked for. The figure stands still instead.</summary>
    internal static void ReportLack(string name, string motion) =>
        AssetFiles.Report($"{FileOf(name)}: motions has no '{motion}', which the game asks for.");

    internal static void Forget() => Known.Clear();

    private static string FileOf(string name) => $"assets/rigs/{name}.json";

    /// <summary>The motions for the parts of the drawing. All figures of this kind share them.</summary>
    private IReadOnlyList<Motion> Motions(RigDrawing rig, string name)
    {
        if (_built is not null) return _built;
        rig.CheckParts(late.Keys, $"{FileOf(name)}: late");
        return _built =
        [
            .. motions.Select(m => m.Build(rig, FileOf(name))),
            .. Lent().Where(other => !motions.Any(own => own.name == other.name)).DistinctBy(m => m.name).Select(m => m.Build(rig, null)),
        ];
    }

    /// <summary>The lender's own motions, then those that he has borrowed himself.</summary>
    private IEnumerable<RigMotion> Lent()
    {
        var asked = new HashSet<string>(StringComparer.Ordinal);
        for (var name = motionsOf; name.Length > 0 && asked.Add(name); name = Get(name).motionsOf)
            foreach (var motion in Get(name).motions) yield return motion;
    }
}

/// <summary>One motion in the file of a figure.</summary>
public sealed class RigMotion
{
    public string name = "";
    public bool loops;
    public bool stays;
    public int rank;

    /// <summary>Milliseconds of the way back to the next motion.</summary>
    public float fade = 80;

    /// <summary>Parts to show and to hide meanwhile.</summary>
    public string[] shows = [];
    public string[] hides = [];

    public RigKey[] keys = [];

    /// <param name="file">None for a lent motion, which may move parts that this figure has not.</param>
    internal PoseMotion Build(RigDrawing rig, string? file)
    {
        if (file is not null) rig.CheckParts([.. shows, .. hides, .. keys.SelectMany(key => key.pose.Keys)], $"{file}: {name}");
        var hasParts = shows.All(id => rig.IndexOf(id) >= 0);
        return new PoseMotion(name, keys.Sum(k => k.ms) / 1000)
        {
            Loops = loops,
            Stays = stays,
            Rank = rank,
            Fade = fade / 1000,
            Shows = hasParts ? shows : [],
            Hides = hasParts ? hides : [],
            Keys = [.. keys.Select(k => k.Build(rig))],
        };
    }
}

/// <summary>One pose of a motion: by part the degrees, then pixels to the right and down, then the stretch in width and height.</summary>
public sealed class RigKey
{
    /// <summary>Time from the pose before, in milliseconds.</summary>
    public float ms;

    public RigEase ease;
    public Dictionary<string, float[]> pose = [];

    internal PoseKey Build(RigDrawing rig)
    {
        var parts = new PartPose[rig.Parts.Count];
        Array.Fill(parts, PartPose.Rest);
        foreach (var (id, n) in pose)
        {
            if (rig.IndexOf(id) is >= 0 and var part) parts[part] = new PartPose(At(0), At(1), At(2), At(3, 1), At(4, 1));

            float At(int i, float missing = 0) => i < n.Length ? n[i] : missing;
        }
        return new PoseKey
        {
            Seconds = ms / 1000,
            Parts = parts,
            Ease = ease switch
            {
                RigEase.Linear => Ease.Linear,
                RigEase.In => Ease.In,
                RigEase.Out => Ease.Out,
                RigEase.Overshoot => Ease.Overshoot,
                _ => Ease.InOut,
            },
        };
    }
}

public enum RigEase { InOut, Linear, In, Out, Overshoot }
