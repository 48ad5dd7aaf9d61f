using vendrel.localization;

namespace Dunmere;

/// <summary>The grid of all skills. Each earned point opens two of them.</summary>
public sealed class SkillSlots : Component
{
    public Label skillPoints = new() { Size = 30, Colour = Palette.QuietText };

    /// <summary>In the order of the skills' places.</summary>
    public List<Skill> skills = [];

    /// <summary>The points that the last refresh has counted.</summary>
    public int sP;

    protected override void OnCreated()
    {
        var grid = new Grid { Gap = 24, Padding = (6, 14, 6, 6), CellSize = new(180, 220), Stretches = true };
        for (var i = 0; i < DataManager.skillCount; i++)
        {
            var tile = new SkillTile($"Skill{i}");
            var skill = new Skill(tile) { id = i };
            tile.Components.Add(skill);
            skills.Add(skill);
            grid.Children.Add(tile);
        }
        Object.Children.Add(new Scroll("SkillBoard") { Content = grid });
    }

    protected override void OnEnabled()
    {
        SkillPopupMenu.InvalidateRuntimeCaches();
        ManualUpdate();
    }

    public void ManualUpdate()
    {
        sP = SkillPopupMenu.GetEffectiveSkillPointsTotal();
        var open = Math.Clamp(2 * sP, 0, skills.Count);
        for (var i = 0; i < skills.Count; i++)
        {
            skills[i].id = i;
            skills[i].Tile.IsOpen = i < open;
            if (i < open) skills[i].ManualUpdate();
        }
        skillPoints.Text = $"{Localization.Get("skills")}: {DunmereTextFormat.FormatInteger(CalculateActiveSkillsCount(open))}/{DunmereTextFormat.FormatInteger(open)}";
    }

    public int CalculateActiveSkillsCount(int openCount)
    {
        var active = 0;
        for (var i = 0; i < Math.Min(openCount, skills.Count); i++)
            if (SkillPopupMenu.TryGetEntryForLegacyIndex(i, out _, out _, out var isActive) && isActive) active++;
        return active;
    }
}
