/*
 * Builds the skill tab of the hub on first use and keeps it. The page joins a row of counters with
 * the SkillSlots grid, which owns and fills one of the labels in that row. Badge and arrow read
 * the menu's fields through delegates, so they need no update from here.
 */
namespace Dunmere;

public sealed partial class UpgraderMenu
{
    public SkillSlots? skillSlots;

    private Tab SkillTab => field ??= new("hub_skills", Icons.Get("skills"), SkillPage())
    {
        Click = () => BT_Tab2(false),
        Children =
        {
            new Badge(() => _skillPoints) { Anchor = Anchor.TopCenter, Margin = (104, 4, 0, 0) },
            new Image(Icons.Get("up"))
            {
                Height = 36, Anchor = Anchor.TopCenter, Margin = (0, 6, 96, 0), ShowWhen = () => _canUpgradeSkill,
            },
        },
    };

    private Panel SkillPage()
    {
        // Has to exist before SkillCounters runs, which takes the skillPoints label out of it.
        skillSlots = new SkillSlots();
        return Page("hub_skills", SkillCounters(), skillSlots);
    }

    /// <summary>The points that wait to be spent, and how many of the open skills are active.</summary>
    private Row SkillCounters() => new()
    {
        Gap = 10, Height = 44, Children =
        {
            new Image(Icons.Get("skills")) { Height = 44 },
            new Label(static () => Logic.SkillPoints)
            {
                Name = "SkillPoints", Size = new TextSize(36, IsOutlined: true), Colour = Palette.Gold, Margin = (0, 0, 24, 0),
            },
            skillSlots!.skillPoints,
        },
    };
}
