using SkiaSharp;

namespace Dunmere;

/// <summary>
/// A place in which stages lie: all that is seen behind, below and beside the way. A new one is a class in a folder of its
/// own and a folder of drawings in assets/art/worlds, with a gate among them. No list has to be told.
/// </summary>
public abstract class World(BackdropColours colours, Terrain terrain)
{
    private Art? _picture;

    public static IReadOnlyList<World> All { get; } =
    [
        .. typeof(World).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(World)))
            .Select(type => (World)Activator.CreateInstance(type)!)
            .OrderBy(world => world.Name, StringComparer.Ordinal),
    ];

    public static string Names => string.Join(", ", All.Select(world => world.Name));

    /// <summary>As stage files write it: the class MarshWorld is "Marsh".</summary>
    public string Name => GetType().Name[..^nameof(World).Length];

    public BackdropColours Colours => colours;
    public Terrain Terrain => terrain;

    /// <summary>The colour of the air where the layers leave a gap, as they do from high places.</summary>
    public virtual SKColor Horizon => Colours.Haze;

    /// <summary>The props that grow by themselves at the front edge of natural ground.</summary>
    public abstract string[] Small { get; }

    /// <summary>The props that stand behind the way now and then.</summary>
    public abstract string[] Large { get; }

    public virtual Liquid Water => Liquid.Water;
    public virtual Liquid Lava => Liquid.Lava;

    /// <summary>What stands at the end of a stage.</summary>
    public Art Gate => Own("gate");

    /// <summary>The world in small, for the card of a stage.</summary>
    public Art Picture => _picture ??= Postcard.Draw(Colours, Landmark);

    /// <summary>What the world is known by on its <see cref="Picture"/>.</summary>
    protected abstract Art Landmark { get; }

    public static World? Find(string name) => All.FirstOrDefault(world => world.Name == name);

    public static World Named(string name) => Find(name) ?? throw new ArgumentException($"There is no world '{name}': {Names}.");

    public abstract Backdrop Backdrop();

    /// <summary>A thing beside the way, the world's own or one that all worlds share. None for an unknown name.</summary>
    public Art? Prop(string name) => ArtLibrary.Has(PathOf(name)) ? Own(name) : StageProps.Find(name);

    /// <summary>One of the world's own drawings, seen through so much air.</summary>
    protected Art Own(string name, float haze = 0) => Colours.Air(haze).Over(ArtLibrary.Get(PathOf(name)));

    /// <summary>The farthest layer: the world's colours from the top down to the horizon, and what stands in them.</summary>
    protected BackdropLayer Sky(params Renderer[] content) =>
        new("Sky", 0, [new Wash((-40, Colours.SkyTop), (380, Colours.SkyMiddle), (760, Horizon)), .. content]);

    private string PathOf(string drawing) => $"worlds/{Name.ToLowerInvariant()}/{drawing}";
}
