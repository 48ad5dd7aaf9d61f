using static AdDirector.DunmereAdRewardStatKey;

namespace AdDirector;

/// <summary>A number of the top bar, and what makes it blink.</summary>
public class AdReadOut
{
    public Label? text;
    public Animator? animator;

    internal void Bind(SceneObject? node)
    {
        text ??= node.Text("Text") ?? node.First<Label>();
        animator ??= node?.Get<Animator>();
    }
}

public sealed class StatHudBinding(DunmereAdRewardStatKey key) : AdReadOut
{
    public DunmereAdRewardStatKey key = key;
}

/// <summary>The parts of a menu that its setup works with. Each format has its own; those left empty are found by name.</summary>
public sealed class AdMenuLayout
{
    private static readonly Dictionary<DunmereAdRewardStatKey, string> Nodes = new()
    {
        [HP] = "BT_HP", [ATK] = "BT_ATK", [DEF] = "BT_DEF",
        [CRIT] = "Crit", [REGEN] = "Regen", [LEECH] = "Leech", [BURN] = "Burn", [ARW] = "Arrow",
    };

    public Canvas? canvas;
    public Widget? panelRoot;
    public Label? titleText, itemText, comparisonText, stateText;
    public Pressable? primaryButton;
    public AdReadOut coins = new(), crystals = new();
    public StatHudBinding[] mainStatBindings = [new(HP), new(ATK), new(DEF)];
    public StatHudBinding[] extraStatBindings = [new(CRIT), new(REGEN), new(LEECH), new(BURN), new(ARW)];
    public DunmereAdLootDeckPresenter? lootDeckPresenter;

    /// <summary>Where all floating numbers start. Without it each starts at its read-out.</summary>
    public Widget? statFxRoot;

    public Template? statFxPrefab;
    public float statFxDelayStep = 0.25f, statFxLifetimeSeconds = 2, statFxFontSize = 42;

    /// <summary>In units of the interface, y up.</summary>
    public Vector2 statFxOffset = new(0, 40), statFxMove = new(0, 120);

    public StatHudBinding? FindBinding(DunmereAdRewardStatKey key) =>
        mainStatBindings.Concat(extraStatBindings).FirstOrDefault(binding => binding.key == key);

    internal void BindPanel(SceneObject? root)
    {
        titleText ??= root.Text("Title");
        itemText ??= root.Text("Item");
        comparisonText ??= root.Text("Comparison");
        stateText ??= root.Text("State");
        primaryButton ??= panelRoot.First<Pressable>();
    }

    internal void BindTopBar(SceneObject root)
    {
        coins.Bind(root.Named("BT_Coins"));
        crystals.Bind(root.Named("BT_Crystals"));
        foreach (var (key, node) in Nodes) FindBinding(key)?.Bind(root.Named(node));
        statFxRoot ??= root.Named("FXposition", "FXPosition", "StatFxRoot") as Widget;
    }
}
