using System.Numerics;

namespace Dunmere;

/// <summary>
/// A stage as its designer writes it, in assets/stages. Places are [x, y] in units, y up: the hero starts at x 0, the
/// road lies at y 0, and a view is 14 units high and about 25 wide.
/// </summary>
public sealed class Stage
{
    /// <summary>The stage as the player counts it, from 1.</summary>
    public int number;

    /// <summary>The name of the world that is seen behind and below it.</summary>
    public string world = "";

    public MusicTrackId music = MusicTrackId.Village;

    /// <summary>The passage of that track which is repeated; empty for all of it.</summary>
    public string passage = "";

    public StageGround[] ground = [];
    public StageJump[] jumps = [];
    public StageEnemy[] enemies = [];
    public StagePoint[] path = [];
    public StageZone[] zones = [];
    public StageProp[] props = [];

    /// <summary>Where the hero has won.</summary>
    public Vector2 finish;

    /// <summary>The foot of the shrine with the legendary gear, in the stages whose scene shows it.</summary>
    public Vector2? legendary;

    /// <summary>The scene in which it is played.</summary>
    internal string SceneName => MenuManager.ResolveCampaignSceneName(number - 1);

    public StageEnemy? Master => enemies.LastOrDefault(e => e.rank == EnemyRank.Boss);

    public World World => World.Named(world);

    /// <summary>The highest ground under a place, or none.</summary>
    public StageGround? GroundBelow(Vector2 at)
    {
        StageGround? best = null;
        foreach (var piece in ground)
            if (at.X >= piece.left && at.X <= piece.right && piece.top <= at.Y + 0.05f && !(best?.top > piece.top)) best = piece;
        return best;
    }
}

/// <summary>A mark at which the hero jumps when he comes along on the ground.</summary>
public sealed class StageJump
{
    public Vector2 at;

    /// <summary>How high his feet come.</summary>
    public float height = 3;
}

/// <summary>An enemy and the place where he appears.</summary>
public sealed class StageEnemy
{
    /// <summary>His kind.</summary>
    public string enemy = "";

    /// <summary>Names his row in the balance, and what is stored of his gate and his first defeat. His kind when there is none.</summary>
    public string id = "";

    public Vector2 at;

    /// <summary>Told apart by remote overrides and ambushes. The id with a number when there is none.</summary>
    public string name = "";

    public EnemyRank rank;

    public EnemySpawnMarker.SpawnDirectionMode faces = EnemySpawnMarker.SpawnDirectionMode.Prefab;

    /// <summary>Is added to the distance from which an archer notices the hero.</summary>
    public float sight;

    /// <summary>Appears only when an ambush or another enemy calls him.</summary>
    public bool hidden;

    public StageCall[] calls = [];

    /// <summary>Can hardly be beaten before a rebirth.</summary>
    public PrestigeGate? gate;

    /// <summary>Hits softer, and never kills in one blow, once the player has been reborn.</summary>
    public bool easeAfterPrestige;

    /// <summary>The share of his damage that is left when he is eased, and whether he then spares the hero's life.</summary>
    public float easedDamage = 0.25f;
    public bool easedSpares = true;

    /// <summary>Overrules his kind, where it is given.</summary>
    public bool? immuneToBurn;

    public EnemySpawnMarker.LookAtPlayerOverride looksAtHero;
}

/// <summary>An enemy's call for help.</summary>
public sealed class StageCall
{
    /// <summary>The share of his health at which he calls; with 0 they come when he dies.</summary>
    public float below = 0.5f;

    /// <summary>The names of those who come.</summary>
    public string[] enemies = [];
}

/// <summary>A corner of the line that the hero follows, perhaps with a mark on the progress bar.</summary>
public sealed class StagePoint
{
    public Vector2 at;
    public LevelPathMarkerType? mark;
}

public enum StageZoneKind
{
    Revive, Bow, Quests, Wardrobe, Dungeon, Booster, Ambush, Water, Lava, Music, Anvil, GreedTotem, Grass, Princess, OneWayDoor,
    Door, DoorOnly, DoorAni,
}

/// <summary>An area in which something happens when the hero comes.</summary>
public sealed class StageZone
{
    public StageZoneKind kind;

    /// <summary>The middle of its foot.</summary>
    public Vector2 at;

    public Vector2 size = new(2, 4);

    /// <summary>For a booster: which one, from 1 to 5.</summary>
    public int booster;

    /// <summary>For an ambush: the names of those who appear.</summary>
    public string[] enemies = [];

    /// <summary>For music: the track that begins.</summary>
    public MusicTrackId track;

    /// <summary>For music: the passage of the track; empty for all of it.</summary>
    public string passage = "";

    /// <summary>For a door that follows the stage: the one, counted from 1, from which or on which it is shut or opens.</summary>
    public int stage = 1;

    internal bool IsLiquid => kind is StageZoneKind.Water or StageZoneKind.Lava;
}

/// <summary>Something to look at that changes nothing: a house, a tree, a barrel.</summary>
public sealed class StageProp
{
    public string prop = "";
    public Vector2 at;
    public float scale = 1;
    public bool flip;

    /// <summary>Stands before the fighters instead of behind them.</summary>
    public bool front;
}
