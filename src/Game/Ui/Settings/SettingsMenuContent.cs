/*
 * Builds the widgets of the settings and passes their clicks on to the SettingsMenu that owns
 * them. OnCreated lays out the popup, while Bind names the owner and fills in the values. The
 * handlers look up _owner when they are clicked, so the layout doesn't depend on Bind having run.
 * ShowDeveloperPanel later hides the popup and puts the developer panel in its place.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>What the settings show.</summary>
public sealed class SettingsMenuContent : Component
{
    private static readonly TextSize Value = new(34, IsOutlined: true);

    private readonly Label _userName = new() { Size = 32, Colour = Palette.QuietText };
    private readonly Toggle _vibration = new("BT_Vibro");
    /// <summary>
    /// Null until Bind; clicks before that do nothing.
    /// </summary>
    private SettingsMenu? _owner;
    /// <summary>
    /// Kept so that ShowDeveloperPanel can hide it.
    /// </summary>
    private Popup? _popup;

    /// <summary>None until it has been asked for.</summary>
    internal DeveloperPanel? Panel { get; private set; }

    /// <summary>The scene that holds the settings while they are shown.</summary>
    public static void DefineScene() => Scenes.Define(SettingsMenu.ContentScene, static scene =>
        scene.Add(new Widget("Settings content") { Active = false, Components = { new SettingsMenuContent() } }));

    /// <summary>
    /// Runs when the content arrives and again when it is shown anew, so it must bear being
    /// repeated.
    /// </summary>
    public void Bind(SettingsMenu owner)
    {
        _owner = owner;
        Refresh();
    }

    /// <summary>
    /// Sets the two values that don't update themselves. The menu calls it after a change of
    /// language or vibration.
    /// </summary>
    public void Refresh()
    {
        _userName.Text = SettingsMenu.Greeting;
        // Set without raising Changed, which would call BT_Vibro, flip the setting back and come
        // here again.
        _vibration.SetQuietly(Haptics.IsOn);
    }

    /// <summary>In the place of the settings. Neither it nor its shadow is on the pictures that it takes.</summary>
    internal void ShowDeveloperPanel()
    {
        // The panel needs an owner, and a second request leaves the first panel standing.
        if (_owner is null || Panel is not null) return;
        _popup?.Active = false;
        Object.Children.Add(Panel = new DeveloperPanel(_owner));
        Object.Add(new ScreenshotSceneHelper { objectsToHideDuringCapture = [Panel, Scenes.FindObject(nameof(Dusk))!] });
        // Opened after it has joined the tree and the screenshot helper knows it.
        Panel.Open();
    }

    protected override void OnCreated()
    {
        var language = new Label { Size = Value, Align = Align.Center, Width = 260 };
        // This and the sound switcher are components without a place of their own: the popup
        // carries them, and their widgets go into the lines below.
        var controls = new DunmereLanguageControls { textField = language };
        var sound = new SoundButtonSwitcher();
        // The toggle's new value is ignored, because BT_Vibro turns Haptics.IsOn round by itself.
        // Both must therefore agree before the click, which Refresh sees to.
        _vibration.Changed = _ => _owner?.BT_Vibro();
        // Closing goes through BT_Close, which hides the settings or, after exactly four touches
        // of the hidden button, opens the developer panel.
        var popup = _popup = new Popup("settings_title", () => _owner?.BT_Close())
        {
            Components = { controls, sound },
            Content = new Column
            {
                Gap = 26, Padding = (0, 18, 0, 0), Align = Align.Stretch, Width = 760, Children =
                {
                    _userName,
                    new Inset
                    {
                        Padding = (28, 18), Radius = 26, Children =
                        {
                            new Column
                            {
                                Gap = 18, Align = Align.Stretch, Children =
                                {
                                    Line("settings_language", Arrow("left", controls.BT_PrewLang), language,
                                        Arrow("right", controls.BT_NextLang)),
                                    Line("settings_sound", sound.State, sound.Button),
                                    Line("settings_vibration", _vibration),
                                    Line("settings_frames",
                                        new Label(static () => SettingsMenu.FrameRateLabel) { Size = Value, Height = 56 }),
                                },
                            },
                        },
                    },
                    new Grid
                    {
                        Columns = 2, Gap = 24, CellSize = new SKSize(368, 84), Children =
                        {
                            Way("settings_slots", () => _owner?.BT_GameSlots()),
                            Way("settings_cloud", () => _owner?.BT_LoadSavesFromApple()),
                            Way("settings_privacy", () => _owner?.BT_Privacy()),
                            Way("settings_terms", () => _owner?.BT_Terms()),
                        },
                    },
                    new Label(() => _owner?.CloudNews ?? "")
                    {
                        Name = "SettingsNews", Size = 28, Colour = Palette.QuietText, ShowWhen = () => _owner?.CloudNews.Length > 0,
                    },
                },
            },
        };
        // The negative margin lifts it out of the panel's padding and by 45 more, half its height
        // of 90, so that it straddles the upper edge. With a padding of 30 the margin is -75.
        popup.Panel.Children.Add(new HiddenButton(() => _owner?.BT_Trick())
        {
            Name = "BT_Trick", Anchor = Anchor.TopCenter, Width = 360, Height = 90, Margin = (0, -popup.Panel.Padding.Top - 45, 0, 0),
        });
        Object.Children.Add(popup);
        popup.Open();
    }

    /// <summary>
    /// The spacer takes the free width, so the label stays left and the controls go right, in the
    /// order given.
    /// </summary>
    private static Row Line(string key, params IEnumerable<Widget> controls) => new()
    {
        Gap = 16,
        Children =
        {
            new Label(key) { Size = 32 },
            new Spacer(),
            controls,
        },
    };

    /// <summary>
    /// The icon also makes the name: "left" gives "language-left".
    /// </summary>
    private static Button Arrow(string icon, Action click) =>
        new() { Name = $"language-{icon}", Icon = Icons.Get(icon), Width = 68, Height = 68, Click = click };

    private static Button Way(string key, Action click) => new(key, click) { Size = new TextSize(32, true, true) };

    /// <summary>Counts clicks without a look or a sound.</summary>
    private sealed class HiddenButton : Widget, IPressListener
    {
        private readonly Action _click;

        /// <summary>
        /// Blocks input so that a touch ends here and doesn't reach what lies beneath.
        /// </summary>
        public HiddenButton(Action click) => (_click, BlocksInput) = (click, true);

        public void OnPointerClick(PointerEvent e) => _click();
    }
}
