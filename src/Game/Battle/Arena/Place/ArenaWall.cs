using System.Numerics;

namespace Dunmere;

/// <summary>A stretch of the arena's wall in all its variants: three bays of one build, and piers with something hung on them.</summary>
internal static class ArenaWall
{
    public const float Width = Bays * Bay / Unit;

    /// <summary>Before the backdrop, behind what stands beside the road.</summary>
    private const int Order = 600;

    private const int Bays = 3;
    private const float Bay = 520, Unit = Sprite.PixelsPerUnit;

    private static readonly string[] Builds =
        ["round", "pointed", "twin", "rose", "barred", "breach", "columns", "keyhole", "gallery", "lattice", "fangs"];

    private static readonly string[] Ornaments =
        ["chains", "red-banner", "shield", "cage", "skull", "lantern", "blue-banner", "swords", "ivy", "mask", "bell", "green-banner"];

    private static readonly string[] Onlookers = ["bat", "raven", "spider"];

    public static SceneObject Create()
    {
        List<SceneObject> walls = [.. Builds.Select(build => new SceneObject(build)
        {
            Active = false,
            Components = { new Masonry(build) },
        })];
        // Animals come and go; all else is the same at each visit.
        var animals = Hung(Onlookers);
        return new SceneObject("Wall")
        {
            Components = { new WallRND { walls = walls }, new WallListener() },
            Children =
            {
                walls,
                OnPier(0, new SceneObject("Torch") { Components = { Picture("torch") } }),
                OnPier(1, Choice(Ornaments)),
                OnPier(2, Choice([.. Ornaments[5..], .. Ornaments[..5]])),
                new SceneObject("Onlooker")
                {
                    Position = new Vector2(1.5f * Bay, 700) / Unit,
                    Components = { new InnerRND { decos = animals } },
                    Children = { animals },
                },
            },
        };
    }

    /// <summary>The drawings that a wall would read only when it is first shown.</summary>
    public static void ReadMasonry()
    {
        foreach (var drawing in Builds.Select(build => "walls/" + build).Concat(["vault", "pier"])) ArtLibrary.Get("arena/" + drawing);
    }

    /// <summary>A drawing of assets/art/arena, before the wall.</summary>
    public static SpriteRenderer Picture(string drawing, int order = Order + 10) =>
        new() { Sprite = new Sprite(drawing, ArtLibrary.Get("arena/" + drawing)), Layer = Layers.Background, Order = order };

    private static SceneObject OnPier(int pier, SceneObject thing)
    {
        thing.Position = new Vector2(pier * Bay, 560) / Unit;
        return thing;
    }

    private static SceneObject Choice(string[] drawings)
    {
        var decos = Hung(drawings);
        return new SceneObject("Ornament") { Components = { new DecoRND { decos = decos } }, Children = { decos } };
    }

    private static List<SceneObject> Hung(string[] drawings) =>
        [.. drawings.Select(drawing => new SceneObject(drawing) { Active = false, Components = { Picture("ornaments/" + drawing) } })];

    /// <summary>Is laid when it is first shown: by then the hall, which gives it its colour, has been chosen.</summary>
    private sealed class Masonry(string build) : Component
    {
        private const float Once = 1 << 20;

        protected override void OnStart()
        {
            var hall = GameRND.instance!.currentGround!.Get<ArenaHall>()!;
            Lay(hall.Lit("walls/" + build), Bay / 2, Order);
            Lay(hall.Lit("vault"), Bay / 2, Order + 1);
            Lay(hall.Lit("pier"), 0, Order + 2);
        }

        private void Lay(Art art, float x, int order) =>
            Object.Add(new Strip(Once, [.. Enumerable.Range(0, Bays).Select(i => new StripPiece(art, x + i * Bay))])
            {
                Layer = Layers.Background, Order = order,
            });
    }
}
