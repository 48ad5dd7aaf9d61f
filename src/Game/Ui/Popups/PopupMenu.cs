using vendrel;

namespace Dunmere;

/// <summary>
/// The base of a dialog. It has the frame, opens it and lets a battle wait; the dialog adds its content and its handlers.
/// </summary>
public abstract class PopupMenu : Menu
{
    private readonly BattlePause? _pause;

    /// <param name="titleKey">Empty for a dialog that writes its title when it is shown.</param>
    /// <param name="hasCross">The frame has a way out in its corner.</param>
    /// <param name="pausesBattle">The fighters stand still until <see cref="BT_Close"/>.</param>
    protected PopupMenu(string titleKey, bool hasCross = true, bool pausesBattle = false)
    {
        Frame = new Popup(titleKey, hasCross ? PressCross : null);
        _pause = pausesBattle ? new BattlePause(this) : null;
    }

    protected Popup Frame { get; }

    public override void Show()
    {
        base.Show();
        OpenFrame();
        _pause?.Begin();
    }

    public override void Hide()
    {
        _pause?.Cancel();
        base.Hide();
    }

    /// <summary>The player's way out: closes with a click, and the battle goes on.</summary>
    public virtual void BT_Close()
    {
        if (!onScene) return;
        DataManager.instance?.Click();
        Hide();
        _pause?.End();
    }

    /// <summary>What the frame holds. It is made when the dialog is first shown.</summary>
    protected abstract Widget Content();

    protected virtual void OpenFrame() => Frame.Open();

    protected virtual void PressCross() => BT_Close();

    protected sealed override SceneObject Layout()
    {
        Frame.Content = Content();
        return Frame;
    }
}
