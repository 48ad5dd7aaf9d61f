/*
 * Builds the five help pages once, in OnCreated, and afterwards only switches them on and off. The
 * buttons don't turn pages themselves: they call the owning HelpMenu, which clicks and then calls
 * NextPage or PreviousPage here, and both end in GoToPage. Owner and battle menu come from Bind
 * and are read at the moment of a press, so the widgets may be built before they are known.
 */
namespace Dunmere;

/// <summary>What the help shows: one page at a time.</summary>
public sealed class HelpMenuContent : Component
{
    private Widget[] _plates = [], _defence = [];
    private Button _next = null!, _prev = null!;
    private HelpMenu? _owner;
    private GameMenu? _battleMenu;
    private int _currentPage;

    /// <summary>The scene that holds the help while it is shown.</summary>
    public static void DefineScene() => Scenes.Define(HelpMenu.ContentScene, static scene =>
        scene.Add(new Widget("Help content") { Active = false, Components = { new HelpMenuContent() } }));

    public void Bind(HelpMenu owner, GameMenu? battleMenu) => (_owner, _battleMenu) = (owner, battleMenu);

    /// <summary>
    /// Needs OnCreated to have run, because GoToPage touches the two turn buttons that are made
    /// there.
    /// </summary>
    public void Open(bool explainsDefence)
    {
        Object.Active = true;
        GoToPage(0);
        // Hides single entries within the fourth page, not the page itself, so the page count
        // stays the same either way.
        foreach (var entry in _defence) entry.Active = explainsDefence;
    }

    public void GoToPage(int page)
    {
        // Both ends hold: a step on from the last page asks for 5 and gets 4, a step back from the
        // first asks for -1 and gets 0. The inner Max keeps the upper bound from falling to -1
        // when there are no plates.
        _currentPage = Math.Clamp(page, 0, Math.Max(_plates.Length - 1, 0));
        for (var i = 0; i < _plates.Length; i++) _plates[i].Active = i == _currentPage;
        _next.Interactable = _currentPage < _plates.Length - 1;
        _prev.Interactable = _currentPage > 0;
    }

    public void NextPage() => GoToPage(_currentPage + 1);
    public void PreviousPage() => GoToPage(_currentPage - 1);

    protected override void OnCreated()
    {
        // Made before the plates, because the fourth one takes in these same widgets. Open reaches
        // them through this list later.
        _defence = [Entry("defence", "def")];
        _plates =
        [
            Plate(Entry("fight", "atk"), Entry("loot", "chest"), Entry("grow", "xp")),
            Plate(Entry("arrow", "bowshot", () => _battleMenu?.BT_FireBow(left: false)), Entry("freeze", "freeze"),
                Entry("invincible", "invincible", () => _battleMenu?.BT_Invincible())),
            Plate(Entry("crit", "crit"), Entry("burn", "burn"), Entry("leech", "leech")),
            Plate([Entry("regen", "regen"), .. _defence]),
            Plate(Entry("skill", "skills"), Entry("magic", "cauldron")),
        ];
        // Both buttons must exist before the popup is put together, since its row takes the
        // objects themselves.
        _prev = Turn("left", () => _owner?.BT_Prev());
        _next = Turn("right", () => _owner?.BT_Next());
        var popup = new Popup("help_title", () => _owner?.BT_Close())
        {
            Content = new Column
            {
                Gap = 26, Padding = (0, 18, 0, 0), Children =
                {
                    new Widget { Width = 980, Height = 560, Children = { _plates } },
                    new Row
                    {
                        Gap = 36,
                        Children =
                        {
                            _prev,
                            new Pips { Count = _plates.Length, Value = () => _currentPage + 1 },
                            _next,
                        },
                    },
                },
            },
        };
        Object.Children.Add(popup);
        popup.Open();
    }

    private static Column Plate(params IEnumerable<Widget> entries) =>
        new() { Gap = 20, Pack = Align.Center, Align = Align.Stretch, Children = { entries } };

    private static Button Turn(string icon, Action click) =>
        new() { Name = $"page-{icon}", Icon = Icons.Get(icon), Width = 96, Height = 76, Click = click };

    /// <summary>A picture with what there is to know about it. Some pictures can be tried out in a battle.</summary>
    private Inset Entry(string lesson, string icon, Action? tryOut = null)
    {
        // The picture is used twice: as a plain image, and as the icon of a button laid over it.
        // That button shows only if the entry has something to try out and the bound battle menu
        // is on scene, so the same page is plain text elsewhere.
        var picture = Icons.Get(icon);
        return new Inset
        {
            Padding = (22, 18), Radius = 26, Children =
            {
                new Row
                {
                    Gap = 26, Children =
                    {
                        new Widget
                        {
                            Width = 120, Height = 120, Children =
                            {
                                new Image(picture) { Height = 104, Anchor = Anchor.Center },
                                new Button
                                {
                                    Icon = picture, IconSize = 88, Anchor = Anchor.Stretch, Style = ButtonStyle.Pay, Click = tryOut,
                                    ShowWhen = () => tryOut is not null && _battleMenu is { onScene: true },
                                },
                            },
                        },
                        new Column
                        {
                            Grow = 1, Gap = 4, Align = Align.Start, Pack = Align.Center, Children =
                            {
                                new Label($"tutorial_{lesson}_title") { Size = new TextSize(34, true) },
                                new Label($"tutorial_{lesson}") { Size = 28, Wraps = true, Width = 750, Colour = Palette.QuietText },
                            },
                        },
                    },
                },
            },
        };
    }
}
