using vendrel.localization;

namespace Dunmere;

/// <summary>The grid of all skills.</summary>
public sealed class SkillSlots : Component
{
    /// <summary>So many skills are opened by each point.</summary>
    public const int PerPoint = 2;

    private readonly Scroll _scroll = new("SkillBoard");

    public Label skillPoints = new() { Size = 30, Colour = Palette.QuietText };

    /// <summary>In the order of the skills' places.</summary>
    public List<Skill> skills = [];

    /// <summary>The points that the last refresh has counted.</summary>
    public int sP;

    protected override void OnCreated()
    {
        var grid = new Grid { Gap = 24, Padding = (10, 18, 14, 6), CellSize = new(180, SkillTile.TileHeight), Stretches = true };
        for (var i = 0; i < DataManager.skillCount; i++)
        {
            var tile = new SkillTile($"Skill{i}");
            var skill = new Skill(tile) { id = i };
            tile.Components.Add(skill);
            skills.Add(skill);
            grid.Children.Add(tile);
        }
        _scroll.Content = grid;
        Object.Children.Add(_scroll);
    }

    protected override void OnEnabled()
    {
        SkillPopupMenu.InvalidateRuntimeCaches();
        LogSkillV2DiagnosticsOnOpen();
        ManualUpdate();
        Logic.SkillPointsTotalChanged += HandlePointEarned;
        if (FindLearnable() is null && skills.Find(static skill => skill.Tile.CanActivate) is { } first) _scroll.Center(first.Tile);
    }

    protected override void OnDisabled() => Logic.SkillPointsTotalChanged -= HandlePointEarned;

    /// <summary>The first tile in sight whose skill the player could activate now.</summary>
    public SkillTile? FindLearnable()
    {
        foreach (var skill in skills)
            if (skill.Tile.CanActivate && _scroll.Shows(skill.Tile)) return skill.Tile;
        return null;
    }

    public void ManualUpdate()
    {
        sP = SkillPopupMenu.GetEffectiveSkillPointsTotal();
        var open = Math.Clamp(PerPoint * sP, 0, skills.Count);
        for (var i = 0; i < skills.Count; i++)
        {
            skills[i].id = i;
            skills[i].Tile.IsOpen = i < open;
            skills[i].Tile.IsNext = i >= open && i < open + PerPoint;
            skills[i].ManualUpdate();
        }
        skillPoints.Text = open == 0
            ? Localization.Get("skill_earn_hint")
            : Localization.Get("skills").Replace("@", DunmereTextFormat.FormatShare(CalculateActiveSkillsCount(open), open));
    }

    public int CalculateActiveSkillsCount(int openCount)
    {
        var active = 0;
        for (var i = 0; i < Math.Min(openCount, skills.Count); i++)
            if (SkillPopupMenu.TryGetEntryForLegacyIndex(i, out _, out _, out var isActive) && isActive) active++;
        return active;
    }

    /// <summary>What the active skills have cost to activate.</summary>
    public int CalculateUsedSkillPointsFromV2() => skills.Sum(skill =>
        SkillPopupMenu.TryGetEntryForLegacyIndex(skill.id, out _, out _, out var isActive) && isActive
            ? Math.Max(DataManager.instance?.FindSkillDefinitionByLegacyIndex(skill.id)?.activateCostSkillPoints ?? 0, 0)
            : 0);

    /// <summary>The place for a trace of the skills when their page opens. A shipped game has nothing to tell.</summary>
    public static void LogSkillV2DiagnosticsOnOpen() { }

    /// <summary>A point that arrives while the page is open has to open its tiles at once.</summary>
    private void HandlePointEarned(int total) => ManualUpdate();
}
