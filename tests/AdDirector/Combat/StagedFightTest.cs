/*
 * Sets the scene for the fight tests: a headless host, a stage with camera, adapter, presentation
 * and setup, and a hero at 0. A test adds enemies with `Place` and changes `Setup` or `Adapter`,
 * and then opens the stage, through `Begin` if it wants hits recorded in `Seen`. Visual effects
 * are empty objects that keep their ids as names, so that a test can find them.
 */
namespace AdDirector.Tests;

/// <summary>A bare stage on which fighters one unit wide meet.</summary>
public abstract class StagedFightTest : EngineTest
{
    protected readonly HeadlessHost Host;
    protected readonly DunmereAdCombatSetup Setup = new() { playOnStart = true };
    protected readonly DunmereAdAdapter Adapter;
    protected readonly DunmereAdCombatActor Hero;
    protected readonly SceneObject Stage;

    protected StagedFightTest()
    {
        Host = new HeadlessHost();
        var text = new Template("Text", () => new SceneObject { Components = { new AdWorldLabel(new TextLook()) } });
        Adapter = new DunmereAdAdapter
        {
            catalog = new()
            {
                actors = [new("fighter", new Template("Fighter", () => Figure(new DunmereAdCombatActor(), 0)))],
                vfx = [.. new[] { "dm.hit", "dm.burn", "dm.death", "dm.invincible" }.Select(id => new DunmereAdPrefabEntry(id, Plain(id)))],
            },
        };
        var presentation = new DunmereAdCombatPresentation { hitTextPrefab = text, leechTextPrefab = text, healTextPrefab = text };
        Stage = new SceneObject("Stage") { Components = { new Camera(), Adapter, presentation, Setup } };
        // Comes last because `Place` puts the figure on `Stage`.
        Hero = Place("hero", 0);
    }

    /// <summary>
    /// The constructor makes neither the world nor the hero's brain, so ask for them only once the
    /// stage is open and the setup has run.
    /// </summary>
    protected DunmereAdCombatWorld World => Setup.Get<DunmereAdCombatWorld>()!;
    protected DunmereAdHeroRouteBrain Brain => Hero.Get<DunmereAdHeroRouteBrain>()!;
    protected string[] Texts => [.. Scenes.FindAll<AdWorldLabel>().Select(label => label.Text)];

    protected static Template Plain(string name) => new(name, () => new SceneObject());

    protected DunmereAdCombatActor Place(string id, float x, int health = 100, int attack = 10)
    {
        var actor = new DunmereAdCombatActor { actorId = id, maximumHealth = health, currentHealth = health, attack = attack };
        Stage.Children.Add(Figure(actor, x));
        return actor;
    }

    /// <summary>Opens the stage, and from then on writes down each hit that lands.</summary>
    protected void Begin()
    {
        Open(Stage);
        // Can only be hooked up after opening, as the world is looked up here. An entry reads
        // "hero>enemy 50", with the damage really taken rather than the attack.
        World.ImpactResolved += (attacker, defender, hit) => Seen.Add($"{attacker.actorId}>{defender.actorId} {hit.ActualDamage}");
    }

    private static SceneObject Figure(DunmereAdCombatActor actor, float x)
    {
        // One wide and two high, with its foot at the object's position. Two fighters whose
        // centers are 1.1 apart therefore have 0.1 between their surfaces.
        actor.combatBoundsCollider = new Collider { IsTrigger = true, Size = new(1, 2), Offset = new(0, 1) };
        return new SceneObject(actor.actorId ?? "")
        {
            Position = new(x, 0),
            Components = { actor, actor.combatBoundsCollider },
            Children = { new SceneObject("Visual") { Components = { new SpriteRenderer() } } },
        };
    }
}
