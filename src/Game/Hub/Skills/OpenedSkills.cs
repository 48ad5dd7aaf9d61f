namespace Dunmere;

/// <summary>The emblems and names of the skills that the newest skill point has opened.</summary>
public sealed class OpenedSkills : Row
{
    private int _points = -1;

    public OpenedSkills() : base("OpenedSkills") => (Gap, IgnoresInput) = (24, true);

    /// <summary>False once all skills are open.</summary>
    public bool Any => Children.Count > 0 && _points == SkillPopupMenu.GetEffectiveSkillPointsTotal();

    protected override void OnRefresh()
    {
        // The point itself may arrive a moment after its announcement.
        var points = SkillPopupMenu.GetEffectiveSkillPointsTotal();
        if (points == _points) return;
        _points = points;
        foreach (var old in Children.ToArray()) old.Destroy();
        for (var i = (points - 1) * SkillSlots.PerPoint; i < points * SkillSlots.PerPoint; i++)
            if (SkillPopupMenu.TryGetDefinitionByLegacyIndex(i, out var skill)) Children.Add(Emblem(skill));
    }

    private static Column Emblem(SkillDefinitionSO skill) => new()
    {
        Width = 230, Gap = 4, Align = Align.Center,
        Children =
        {
            new Image(SkillPictures.Of(skill)) { Height = 150 },
            new Label(skill.titleKey) { Size = new TextSize(28, IsOutlined: true), MinSize = 18, Width = 230, Align = Align.Center },
        },
    };
}
