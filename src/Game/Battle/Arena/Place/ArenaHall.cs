namespace Dunmere;

/// <summary>
/// One of the arena's grounds: a hall that looks out on a world, and has its floor, its light and its fashion from it.
/// Only the hall that is chosen is ever furnished.
/// </summary>
public sealed class ArenaHall(World world, SceneObject enemies, Camera camera) : Component
{
    private readonly Dictionary<string, Art> _lit = [];

    /// <summary>A drawing of assets/art/arena in the light of this hall.</summary>
    public Art Lit(string drawing)
    {
        if (_lit.TryGetValue(drawing, out var art)) return art;
        return _lit[drawing] = new Air(world.Colours.Mountain.Mix(world.Colours.SkyTop, 0.4f), 0.5f)
            .Over(ArtLibrary.Get("arena/" + drawing));
    }

    protected override void OnCreated()
    {
        var stage = new Stage
        {
            number = GameRND.GetArenaDeterministicSeed("props"),
            world = world.Name,
            ground = [new StageGround { left = ArenaScene.Left, right = ArenaScene.Right }],
        };
        float[] doors = [ArenaDoors.EntryX, GameRND.instance!.currentDoor!.WorldPosition.X];
        Object.Children.Add([StageGroundObjects.Create(stage), StageScenery.Create(stage, doors)]);
        enemies.Add(new Dress(world.Name));
        camera.ClearColour = world.Horizon;
    }
}
