namespace Dunmere;

/// <summary>Tells a player who has lost at a gate that only a rebirth gets him past it.</summary>
public sealed class RebirthTutorialMenu() : PopupMenu("tutorial_rebirth_title", hasCross: false)
{
    protected override Widget Content() =>
        new PopupPage(new Showcase(PrestigeIcons.Rebirth).WithHero().WithMonster("grunt"), new Label("tutorial_rebirth"),
            new Button("ok", BT_Close) { Style = ButtonStyle.Pay, Width = 300 });
}
