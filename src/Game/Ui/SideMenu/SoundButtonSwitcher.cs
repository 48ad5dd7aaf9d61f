/*
 * Keeps the sound mode as one number in Prefs and shows it as the button's icon. A press stores
 * the next mode before the sound settings are applied and saved, then redraws the icon.
 */
namespace Dunmere;

/// <summary>Steps through music and effects, effects alone, and silence.</summary>
public sealed class SoundButtonSwitcher : Component
{
    private const string Mode = "Music";

    public SoundButtonSwitcher() => Button = new Button { Name = "BT_Sound", Width = 104, Height = 72, Click = BT_Click };

    public Button Button { get; }

    protected override void OnEnabled() => ManualUpdate();

    public void ManualUpdate() => Button.Icon = Icons.Get(Prefs.GetInt(Mode) switch { 0 => "music", 1 => "sound", _ => "mute" });

    public void BT_Click()
    {
        DataManager.instance?.Click();
        // Goes round from 0 to 1 to 2, and (2 + 1) % 3 leads back to 0.
        if (Prefs.GetInt(Mode) is >= 0 and <= 2 and var mode) Prefs.SetInt(Mode, (mode + 1) % 3);
        MenuManager.instance.Alive()?.ApplySoundSettings();
        SoundManager.SaveSettings();
        ManualUpdate();
    }
}
