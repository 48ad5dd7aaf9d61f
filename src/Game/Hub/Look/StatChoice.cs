/*
 * Shows the buttons for the stats side by side in a panel that starts hidden. The owner switches
 * Active on before it calls Open, which only plays the entrance, and canClose decides whether the
 * close button is there.
 */
namespace Dunmere;

/// <summary>The panel in which a new level is spent.</summary>
public sealed class StatChoice : Widget
{
    private readonly Panel _panel;

    public StatChoice(IEnumerable<UpgradeCapButtonUI> choices, Action close, Func<bool> canClose)
    {
        Name = "SkillPanel";
        Active = false;
        // Beside the hero, so that the player sees what his choice changes.
        Margin = (640, 0, 0, 100);
        Children.Add(_panel = new Panel("hub_level_up")
        {
            Anchor = Anchor.Center, TitleAlign = Align.Center,
            Children =
            {
                new Row { Gap = 24, Margin = (0, 12, 0, 0), Children = { choices } },
                new Button { Name = "CloseSkillPanel", Style = ButtonStyle.Danger, Icon = Icons.Get("close"), Width = 64, Height = 64, Anchor = Anchor.TopRight, Margin = (0, -78, -14, 0), Click = close, ShowWhen = canClose },
            },
        });
    }

    public void Open()
    {
        _panel.PopIn();
        // The choices fade in one after another by their place in the row: the one at index 2
        // starts after 0.1 s and is fully there at 0.22 s.
        foreach (var choice in AllWidgets<UpgradeCapButtonUI>())
        {
            choice.Opacity = 0;
            choice.FadeTo(1, 0.12f).After(0.05f * choice.SiblingIndex);
        }
    }

    public void Blink() => _panel.Punch(1.05f, 0.2f);
}
