/*
 * Builds the board of stages and keeps it in step with the progress and choice held in Logic.
 * Enabling the board and choosing a stage both end in ManualUpdate, which reads that state afresh,
 * so code that changes it elsewhere has to call ManualUpdate too.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>The stages of the campaign, of which the player chooses the one that he plays next.</summary>
public sealed class ItemSlots : Component
{
    private const int Stages = 18;

    public Label stageText = new() { Size = 32, Colour = Palette.QuietText };
    public Item[] items = [];

    /// <summary>Stand for more stages to come, once the player has got past the last one.</summary>
    public SceneObject[] itemsSoon = [];

    protected override void OnCreated()
    {
        items = [.. Enumerable.Range(0, Stages).Select(index => new Item(index) { Click = () => BT_Activate(index) })];
        Object.Children.Add(new Scroll("StageBoard") { Content = new Grid { Gap = 24, Padding = (4, 6), CellSize = new(180, 196), Stretches = true, Children = { items } } });
    }

    protected override void OnEnabled() => ManualUpdate();

    public void ManualUpdate()
    {
        var reached = Logic.LevelItemAvailable;
        for (var i = 0; i < items.Length; i++)
        {
            // The bound is inclusive: with 0 reached the first stage is open, with 3 the first
            // four.
            items[i].SetAvailable(i <= reached);
            if (reached <= Stages) continue;
            items[i].Active = i <= reached;
            foreach (var soon in itemsSoon) soon.Active = i > reached;
        }
        // Runs after availability is set, since SetActive builds on it, and over all stages, so
        // that the one chosen before can be pressed again.
        foreach (var item in items) item.SetActive(item.id == Logic.LevelItemActive);
        stageText.Text = $"{Localization.Get("stage")}: {DunmereTextFormat.FormatInteger(Logic.LevelItemActive + 1)}/18";
    }

    public void BT_Activate(int index)
    {
        // The choice is stored first, because both updates below read it.
        Logic.LevelItemActive = index;
        DataManager.instance?.ResetSupportLootProgressMarkerDisplay();
        items[index].BT_Blink();
        ManualUpdate();
        UpgraderMenu.instance.Alive()?.ManualUpdate();
    }
}
