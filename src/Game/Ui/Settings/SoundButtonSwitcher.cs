/*
 * Keeps the sound mode as a number in Prefs and shows it as an icon and a text. A click stores the
 * next mode, has it applied and saved, and then redraws from the stored number, so ManualUpdate
 * must come after the step.
 */
namespace Dunmere;

/// <summary>Steps through music and effects, effects alone, and silence.</summary>
public sealed class SoundButtonSwitcher : Component
{
    private const string Mode = "Music";

    public SoundButtonSwitcher() => Button = new Button { Name = "BT_Sound", Width = 104, Height = 72, Click = BT_Click };

    public Button Button { get; }

    /// <summary>What is heard now, in words.</summary>
    public Label State { get; } = new() { Name = "SoundState", Size = 28, Colour = Palette.QuietText };

    protected override void OnEnabled() => ManualUpdate();

    public void ManualUpdate()
    {
        var (icon, key) = Prefs.GetInt(Mode) switch
        {
            0 => ("music", "settings_sound_all"),
            1 => ("sound", "settings_sound_effects"),
            _ => ("mute", "settings_sound_off"),
        };
        (Button.Icon, State.Key) = (Icons.Get(icon), key);
    }

    public void BT_Click()
    {
        DataManager.instance?.Click();
        // After silence comes everything again: (2 + 1) % 3 = 0. A number outside 0 to 2 stays and
        // is shown as silence.
        if (Prefs.GetInt(Mode) is >= 0 and <= 2 and var mode) Prefs.SetInt(Mode, (mode + 1) % 3);
        MenuManager.instance.Alive()?.ApplySoundSettings();
        SoundManager.SaveSettings();
        ManualUpdate();
    }
}
