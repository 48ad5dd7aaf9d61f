using System.Numerics;

namespace Dunmere;

/// <summary>
/// A kind of enemy: all that the game knows of it besides its strength. A class with a static property <c>Kind</c> is found
/// by itself, so a new kind is one file in Kinds and its drawing.
/// </summary>
/// <param name="Id">By which stages and the balance name it.</param>
public sealed record EnemyKind(string Id)
{
    /// <summary>Its figure in assets/rigs.</summary>
    public string Rig { get; init; } = Id;

    /// <summary>Width and height of what can be hit, in units.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>How it sounds when it is struck and when it falls.</summary>
    public BodySound Body { get; init; } = BodySound.Flesh;

    /// <summary>How high its voice is; 2 is an octave above the usual one. Unless it is given, the small have a high one.</summary>
    public float Voice
    {
        get => field > 0 ? field : Math.Clamp(MathF.Pow(5 / (Size.X * Size.Y), 0.4f), 0.7f, 1.4f);
        init;
    }

    /// <summary>Units per second. Without any it is rooted: no blow and no neighbour moves it.</summary>
    public float Speed { get; init; }

    /// <summary>Needs no ground below its place.</summary>
    public bool Flies { get; init; }

    /// <summary>Its face on the progress bar and beside its health, for a kind that comes as an elite or a master.</summary>
    public Portrait? Medal { get; init; }

    /// <summary>None for a thing that only stands in the way.</summary>
    public Func<Brain>? Mind { get; init; }

    /// <summary>Its weapons, each as an object of its own; the first one is in hand.</summary>
    public Func<SceneObject[]> Arms { get; init; } = () => [];

    /// <summary>What else is special about one that has just been made.</summary>
    public Action<SceneObject>? Finish { get; init; }

    /// <summary>Where its template is found.</summary>
    public string Address => "enemy-" + Id;

    /// <summary>The key of the name that it bears as a master; with "_title" behind it, that of the line below the name.</summary>
    public string NameKey => "master_" + Id;

    public SceneObject Create() => EnemyObject.Create(this);

    /// <summary>Its medal in the size of a rank, if it has one.</summary>
    public Art? MedalAs(EnemyRank rank) => Medal is null ? null : Medals.Of(Medal, Rig, isGreat: rank == EnemyRank.Boss);
}
