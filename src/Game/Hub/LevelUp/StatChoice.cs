namespace Dunmere;

/// <summary>The popup in which a new level is spent. It stands beside the hero, so that the player sees what his choice changes.</summary>
public sealed class StatChoice : Widget
{
    private readonly Popup _popup;
    private readonly Label _invitation = new("level_choose") { Size = new TextSize(38, IsOutlined: true), Colour = Palette.Gold };
    private readonly Label _rule = new() { Size = 26, Colour = Palette.QuietText, Align = Align.Center, Width = 900 };

    /// <param name="heroWidth">What it leaves free at the left.</param>
    public StatChoice(IEnumerable<UpgradeCapButtonUI> choices, float heroWidth, Action close, Func<bool> canClose) : base("SkillPanel")
    {
        (Anchor, Active) = (Anchor.Stretch, false);
        Children.Add(_popup = new Popup("hub_level_up", close)
        {
            Padding = (heroWidth, 0, 36, 0),
            Content = new Column
            {
                Gap = 24, Children =
                {
                    _invitation,
                    new Row { Gap = 24, Children = { choices } },
                    _rule,
                },
            },
        });
        _popup.AllWidgets<Button>().Single().ShowWhen = canClose;
    }

    /// <summary>Tells the level to be reached, and the lead at which a stat has to wait: 0 for none.</summary>
    public void Describe(int newLevel, int threshold)
    {
        _popup.Panel.TitleText = SkillText.FormatLocalizedValue("level_new", newLevel, "@");
        // The other two may have to wait.
        _invitation.Key = AllWidgets<UpgradeCapButtonUI>().Count(choice => choice.Interactable) > 1 ? "level_choose" : "level_turn";
        _rule.Active = threshold > 0;
        _rule.Text = SkillText.FormatLocalizedValue("level_rule", threshold, "");
    }

    public void Open()
    {
        _popup.Open();
        foreach (var choice in AllWidgets<UpgradeCapButtonUI>())
        {
            choice.Scale = new(0.7f);
            choice.ScaleTo(1, 0.2f).With(Ease.Overshoot).After(0.05f * choice.SiblingIndex);
        }
    }

    public void Blink() => _popup.Panel.Punch(1.05f, 0.2f);
}
