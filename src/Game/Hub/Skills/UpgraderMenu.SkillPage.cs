namespace Dunmere;

public sealed partial class UpgraderMenu
{
    public SkillSlots? skillSlots;

    private Panel SkillPage()
    {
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
