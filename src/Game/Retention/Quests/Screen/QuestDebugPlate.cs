/*
 * Shows the daily and the weekly quests as text on two scrolling sheets, above buttons that finish
 * or claim them. Both labels are handed to _list, which also answers the claim buttons. The finish
 * buttons take another way: Complete runs a debug method of the QuestMenu that MenuManager holds,
 * and then has _list refresh.
 */
namespace Dunmere;

/// <summary>All quests with their counters as text, for testers, and ways to complete and to collect them.</summary>
public sealed class QuestDebugPlate() : PopupMenu("")
{
    private const float PageWidth = 600, PageHeight = 430;

    private readonly QuestMenuDebug _list = new() { dailyText = Page("DailyQuestsText"), weeklyText = Page("WeeklyQuestsText") };

    public override void Show()
    {
        Frame.Panel.TitleText = "Quests";
        base.Show();
    }

    protected override Widget Content() => new Column
    {
        Gap = 18, Padding = (0, 14, 0, 0), Components = { _list },
        Children =
        {
            new Row { Gap = 18, Children = { Sheet(_list.dailyText!), Sheet(_list.weeklyText!) } },
            new Row
            {
                Gap = 14,
                Children =
                {
                    DeveloperPanel.Tool("Finish next daily", () => Complete(static menu => menu.DebugCompleteNextDaily())),
                    DeveloperPanel.Tool("Finish next weekly", () => Complete(static menu => menu.DebugCompleteNextWeekly())),
                },
            },
            new Row
            {
                Gap = 14,
                Children =
                {
                    DeveloperPanel.Tool("Claim completed", _list.ClaimAllCompleted, ButtonStyle.Pay),
                    DeveloperPanel.Tool("Claim daily set", _list.ClaimSetRewardDaily, ButtonStyle.Pay),
                    DeveloperPanel.Tool("Claim weekly set", _list.ClaimSetRewardWeekly, ButtonStyle.Pay),
                },
            },
        },
    };

    /// <summary>
    /// The text is 48 narrower than its sheet, 552 of 600, so that it wraps inside the padding.
    /// </summary>
    private static Label Page(string name) => new() { Name = name, Size = 24, Align = Align.Start, Wraps = true, Width = PageWidth - 48 };

    private static Inset Sheet(Label page) => new()
    {
        Width = PageWidth, Height = PageHeight, Radius = 22, Padding = (20, 14, 12, 14),
        Children = { new Scroll { Anchor = Anchor.Stretch, Content = new Column { Align = Align.Start, Children = { page } } } },
    };

    /// <summary>The screen of the quests does it without a word to anybody.</summary>
    private void Complete(Action<QuestMenu> next)
    {
        // Without a live MenuManager, or with a quest menu of another type, the button does
        // nothing.
        if (MenuManager.instance.Alive()?.questsMenu is not QuestMenu quests) return;
        // QuestMenu looks for its manager in OnEnabled, so one that hasn't been opened yet may
        // have none and would find no quest to finish. A manager that it already has is kept.
        quests.questManager ??= _list.questManager;
        next(quests);
        _list.Refresh();
    }
}
