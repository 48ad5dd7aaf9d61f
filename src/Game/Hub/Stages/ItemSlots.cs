/*
 * Shows the campaign's stages as a grid and stores the player's choice in Logic.LevelItemActive.
 * ManualUpdate derives locks, selection and the counter from Logic, so a press only has to change
 * the choice and refresh. Stages are indexes from 0 here and are written from 1.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>The stages of the campaign, of which the player chooses the one that he plays next.</summary>
public sealed class ItemSlots : Component
{
    private const int Stages = StageFiles.Count;

    private readonly Scroll _scroll = new("StageBoard");

    public Label stageText = new() { Size = 32, Colour = Palette.QuietText };
    public Item[] items = [];

    /// <summary>Stand for more stages to come, once the player has got past the last one.</summary>
    public SceneObject[] itemsSoon = [];

    protected override void OnCreated()
    {
        items = [.. Enumerable.Range(0, Stages).Select(index => new Item(index) { Click = () => BT_Activate(index) })];
        _scroll.Content = new Grid { Gap = 24, Padding = (4, 6), CellSize = new(190, 220), Stretches = true, Children = { items } };
        Object.Children.Add(_scroll);
    }

    protected override void OnEnabled()
    {
        ManualUpdate();
        // Relies on the update just before, which has marked the chosen item.
        if (Array.Find(items, static item => item.IsSelected) is { } chosen) _scroll.Center(chosen);
    }

    public void ManualUpdate()
    {
        var reached = StageFiles.Clamp(Logic.LevelItemAvailable);
        for (var i = 0; i < items.Length; i++)
        {
            // Both are indexes: with reached at 2, items 0, 1 and 2 are open.
            items[i].SetAvailable(i <= reached);
            if (reached <= Stages) continue;
            items[i].Active = i <= reached;
            foreach (var soon in itemsSoon) soon.Active = i > reached;
        }
        // Runs after SetAvailable, because SetActive combines the new availability with the new
        // selection to decide whether an item can be pressed.
        foreach (var item in items) item.SetActive(item.id == Logic.LevelItemActive);
        stageText.Text = Localization.Get("slots_stage").Replace("#", DunmereTextFormat.FormatShare(Logic.LevelItemActive + 1, Stages));
    }

    public void BT_Activate(int index)
    {
        // Comes first, since both updates below work from the stored choice.
        Logic.LevelItemActive = index;
        DataManager.instance?.ResetSupportLootProgressMarkerDisplay();
        items[index].BT_Blink();
        ManualUpdate();
        UpgraderMenu.instance.Alive()?.ManualUpdate();
    }
}
