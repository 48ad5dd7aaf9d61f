/*
 * Shows the title and one play button, whose press leads either to the comics or, behind the
 * shutter, to the hub. Logic.FirstTime is true once the player has been through here to the hub,
 * so its negation marks a new player.
 */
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
            Style = ButtonStyle.Go, Size = TextSize.Play, Width = 580, Height = 124, Anchor = Anchor.BottomCenter, Margin = 64, Name = "StartPlay",
        };
        play.Breathe();
        return new Widget("Title")
        {
            Children =
            {
                new Label { Text = "Dunmere", Look = TextLook.Crit with { Size = new TextSize(210, true, true) }, Anchor = Anchor.TopCenter, Margin = 72 },
                play,
            },
        };
    }

    /// <summary>To the hub, the first time by way of the story.</summary>
    public void BT_Play()
    {
        // Only one press counts until Show clears the flag. Without a living MenuManager nothing
        // is marked, so a later press can still work.
        if (_pressed || MenuManager.instance.Alive() is not { } menus) return;
        _pressed = true;
        Prefs.SetInt("GDPR", 1);
        DataManager.instance?.Click();
        if (!Logic.FirstTime && menus.comicsMenu is not null)
        {
            Hide();
            menus.comicsMenu.Show();
            return;
        }
        // Must be read before FirstTime is set below, or nobody would count as new.
        var isNew = !Logic.FirstTime;
        menus.startMove = true;
        Logic.FirstTime = true;
        // Who has played before sees the title until the cover is up.
        if (isNew) Hide();
        // The level is unloaded and the hub shown only in this callback.
        menus.shutter.Show(() =>
        {
            Hide();
            menus.UnloadLevelFirst();
            menus.ShowHub();
        });
    }
}
