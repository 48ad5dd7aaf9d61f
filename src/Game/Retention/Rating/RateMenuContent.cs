/*
 * Builds the popup that asks for stars and passes its presses on to the RateMenu bound to it. Bind
 * has to come first: until then _owner is null and presses do nothing. After a press the RateMenu
 * lights the stars one by one through LightStars and, after a short wait, calls Show with the
 * condition it has chosen.
 */
namespace Dunmere;

/// <summary>What the question for a rating shows: five stars over the meadow, a few words, and the answers.</summary>
public sealed class RateMenuContent : Component
{
    public const int Stars = 5;

    private readonly Star[] _stars = new Star[Stars];
    private readonly Label _rateText = new() { Name = "RateText", Height = 96 };
    private readonly Popup _popup;
    private readonly Widget _buttons;
    private RateMenu? _owner;

    private RateMenuContent()
    {
        // Stars count from 1, so the number a press passes on is also the number of stars to
        // light.
        for (var i = 0; i < Stars; i++) _stars[i] = new Star(i + 1, BT_Star);
        var sky = new Showcase().WithCentrepiece(new Row { Gap = 8, Pack = Align.Center, Margin = (0, 0, 0, 44), Children = { _stars } });
        var page = new PopupPage(sky, _rateText,
            new Button("rate_later", BT_Close) { Width = 300 },
            new Button("rate_send", BT_Send) { Style = ButtonStyle.Pay, Width = 340 });
        // Show switches this last child on and off as the answer buttons, so nothing may follow
        // them in the page.
        _buttons = (Widget)page.Children[^1];
        _popup = new Popup("rate_title", BT_Close) { Content = page };
    }

    /// <summary>The scene that holds the question while it is shown.</summary>
    public static void DefineScene() => Scenes.Define(RateMenu.ContentScenePath, static scene =>
        scene.Add(new Widget("Rate content") { Active = false, Components = { new RateMenuContent() } }));

    public void BT_Star(int stars) => _owner?.BT_Star(stars);
    public void BT_Close() => _owner?.BT_Close();
    public void BT_Send() => _owner?.BT_Send();

    /// <summary>Begins anew: no star is lit.</summary>
    public void Bind(RateMenu owner)
    {
        _owner = owner;
        LightStars(0);
        Show(RateMenu.Condition.Stars);
    }

    /// <summary>
    /// Lights the first stars and darkens the rest: 3 lights indices 0 to 2 and punches index 2.
    /// The count must lie between 0 and Stars; 0 returns early, as there is no last star to punch
    /// and no sound is due.
    /// </summary>
    public void LightStars(int count)
    {
        foreach (var (i, star) in _stars.Index()) star.IsLit = i < count;
        if (count == 0) return;
        _stars[count - 1].Punch(1.35f, 0.25f);
        SoundManager.Play(Sounds.ItemPop);
    }

    public void Show(RateMenu.Condition condition)
    {
        _rateText.Key = condition switch { RateMenu.Condition.Good => "rate2", RateMenu.Condition.Bad => "rate3", _ => "rate1" };
        _buttons.Active = condition != RateMenu.Condition.Stars;
        // The close button gives way to the answer buttons, since "rate_later" among them calls
        // BT_Close as well.
        _popup.FindDeep("ButtonClose")?.Active = !_buttons.Active;
    }

    protected override void OnCreated()
    {
        Object.Children.Add(_popup);
        _popup.Open();
    }

    private sealed class Star : Pressable
    {
        private readonly Image _picture = new() { Anchor = Anchor.Stretch };

        /// <summary>
        /// Numbers 1 to 5 give sides of -2 to 2: star 1 gets rotation 14 and a vertical offset of
        /// 22, star 3 gets 0 and -14.
        /// </summary>
        public Star(int number, Action<int> choose) : base($"Star {number}")
        {
            // They stand in an arch.
            var side = number - (Stars + 1) / 2;
            (Width, Height, Rotation, Offset) = (132, 132, side * -7, new(0, side * side * 9 - 14));
            Click = () => choose(number);
            Children.Add(_picture);
        }

        public bool IsLit { set => _picture.Sprite = Icons.Get(value ? "rate" : "rate-empty"); }
    }
}
