namespace Dunmere;

/// <summary>The quests of one period, the reward for all of them, and how long they last.</summary>
internal sealed class QuestPage : Column
{
    private const float RowGap = 14;
    private const int RowsInView = 3;

    public QuestPage(QuestType type) : base($"{type}Quests")
    {
        (Type, Gap, Align) = (type, 18, Align.Stretch);
        SetRow = new QuestItemUI { Name = $"{type}Set", IsForWholeSet = true };
        Timer = new Label { Name = $"{type}Timer", Size = 30, Colour = Palette.QuietText, Align = Align.Center, Grow = 1, Width = 0 };
        ClaimAll = new Button("quest_claim_all")
        {
            Name = $"{type}ClaimAll", Style = ButtonStyle.Pay, Width = 330, Height = 64, Size = new TextSize(28, true), Active = false,
        };
        Children.Add(new Scroll { Height = RowsInView * (QuestItemUI.RowHeight + RowGap) - RowGap, ShowsBar = false, Content = Rows });
        Children.Add(SetRow);
        Children.Add(new Row { Height = 64, Gap = 20, Children = { Timer, ClaimAll } });
    }

    public QuestType Type { get; }
    public Column Rows { get; } = new() { Gap = RowGap, Align = Align.Stretch };
    public QuestItemUI SetRow { get; }
    public Label Timer { get; }

    /// <summary>There while more than one quest waits to be collected.</summary>
    public Button ClaimAll { get; }

    /// <summary>Lets the rows slide in, one after the other.</summary>
    public void Deal()
    {
        foreach (var (i, row) in Rows.Children.OfType<Widget>().Where(static row => row.Active).Append(SetRow).Index())
        {
            (row.Opacity, row.Offset) = (0, new(60, 0));
            row.FadeTo(1, 0.15f).After(0.05f * i);
            row.MoveTo(default).After(0.05f * i);
        }
    }
}
