using vendrel;

namespace Dunmere;

/// <summary>The title screen, over the first battle.</summary>
public sealed class StartMenu : Menu
{
    private bool _pressed;

    public override void Show()
    {
        base.Show();
        MenuManager.instance.Alive()?.UpdateCharacterUI();
        _pressed = false;
    }

    protected override SceneObject Layout()
    {
        var play = new Button("play", BT_Play)
        {
            Style = ButtonStyle.Go, Size = TextSize.Play, Width = 580, Height = 124, Anchor = Anchor.BottomCenter,
            Margin = 64, Name = "StartPlay",
        };
        play.Breathe();
        return new Widget("Title")
        {
            Children =
            {
                new Logo { Anchor = Anchor.TopCenter, Margin = 72 },
                play,
            },
        };
    }

    /// <summary>To the hub, the first time by way of the story.</summary>
    public void BT_Play()
    {
        if (_pressed || MenuManager.instance.Alive() is not { } menus) return;
        _pressed = true;
        Prefs.SetInt("GDPR", 1);
        DataManager.instance?.Click();
        // Who has played before sees the title until the cover is up.
        if (Logic.FirstTime) LeaveForHub(menus);
        else GoCartoon();
    }

    /// <summary>To the story, for a player who has not seen it; to the hub otherwise.</summary>
    public void GoCartoon()
    {
        if (MenuManager.instance.Alive() is not { } menus) return;
        Hide();
        if (!Logic.FirstTime && menus.comicsMenu is not null) menus.comicsMenu.Show();
        else LeaveForHub(menus);
    }

    /// <summary>For a motion of the screen to end with.</summary>
    public void A_Hide() => Hide();

    private static void LeaveForHub(MenuManager menus)
    {
        menus.startMove = true;
        Logic.FirstTime = true;
        menus.StartMenuPlay();
    }
}
