/*
 * Builds the hub's tree of widgets and holds the parts that the rest of the class needs later.
 * Layout first wires the buttons, then composes the tree from helper methods, one for each region,
 * and finally sets _isLaidOut. Some helpers also fill fields while they build, so the order in
 * which they are called matters. Texts, fills and visibility are mostly given as functions that
 * read the current state. The sizes of the regions derive from a few shared constants.
 */
using SkiaSharp;
using vendrel.localization;

namespace Dunmere;

/// <summary>How the hub looks: the hero with his values and his gear on the left, the open page on the right.</summary>
public sealed partial class UpgraderMenu
{
    /// <summary>
    /// LeastWidth goes to ShrinkToFit, and WideWidth is the window width from which TopMiddle shows
    /// its buttons. Several margins are sums of the others, so a change to Edge, Gap, HeroWidth or
    /// TabHeight moves neighbouring regions together.
    /// </summary>
    private const float LeastWidth = 1720, WideWidth = 1900, Gap = 24, Edge = 40, HeroWidth = 580, TabHeight = 124, HeroZoom = 1.2f;

    /// <summary>The hero stands so far in that his sword is clear of the buttons at the left edge.</summary>
    private const float BesideWays = 44;

    private readonly LevelStar _level = new(static () => Logic.Level) { Anchor = Anchor.TopLeft, Margin = (-8, -12, 0, 0) };
    private readonly Button _levelUp = new("hub_level_up")
    {
        Name = "LevelUp", Style = ButtonStyle.Pay, Width = 224, Height = 84, Anchor = Anchor.TopRight,
    };
    private readonly Button _play = new() { Name = "Play", Style = ButtonStyle.Go, Width = 580, Height = TabHeight, Padding = (36, 4) };
    private readonly Dictionary<HeroStat, HeroValue> _stats = new()
    {
        [HeroStat.HP] = new HeroValue("hp", "HP"),
        [HeroStat.ATK] = new HeroValue("atk", "ATK"),
        [HeroStat.DEF] = new HeroValue("def", "DEF"),
    };
    private readonly ExtraStats _extras = new() { Active = false };
    private readonly UpgradeCapButtonUI[] _choices =
    [
        new(HeroStat.HP, "hp", "armor", Palette.Danger),
        new(HeroStat.ATK, "atk", "attack", Palette.Fire),
        new(HeroStat.DEF, "def", "shield", Palette.Calm),
    ];
    /// <summary>
    /// Measured from the bottom of the frame, like the garden's podium, and 40 + 44 = 84 from the
    /// left, in line with the hero's podium.
    /// </summary>
    private readonly FxPowerStack _effects = new()
    {
        Anchor = Anchor.BottomLeft, Width = 400, Margin = (Edge + BesideWays, 0, 0, HubGarden.Podium + 318),
    };
    private readonly CauldronPanel _cauldron = new();
    private readonly Label _levelUpCost = new()
    {
        Name = "LevelUpCost", Size = new TextSize(30, IsOutlined: true), Icons = Icons.Main,
        Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, -44),
    };
    /// <summary>
    /// A point without size near the bottom of the hero's figure, which it follows as its child.
    /// </summary>
    private readonly Widget _feet = new() { Anchor = Anchor.BottomCenter, Width = 0, Height = 0, Margin = (0, 0, 0, 30) };
    /// <summary>
    /// This field and the three below are null until Layout runs: it sets the panel itself,
    /// TopMiddle the kill reward, HeroSide the hero and Pages the tabs. Code that can run earlier
    /// has to check _isLaidOut.
    /// </summary>
    private StatChoice _skillPanel = null!;
    private SkillPointKillProgressUI _killReward = null!;
    private Figure _hero = null!;
    private Tabs _tabs = null!;
    private bool _isLaidOut;

    protected override SceneObject Layout()
    {
        // Wired here because a field initializer cannot refer to the object's own methods and
        // fields.
        _levelUp.Click = BT_LevelUP;
        _levelUp.Badge = () => _pendingLevels;
        // Shown from the moment the experience reaches what is needed, equality included.
        _levelUp.ShowWhen = () => _xp >= _xpNeed;
        _play.Click = BT_Play;
        _cauldron.Brew.Click = BrewCharged;
        _levelUp.Children.Add(_levelUpCost);
        _play.Children.Add(new Row
        {
            Gap = 28, Pack = Align.Center,
            Children =
            {
                new Label("play") { Size = TextSize.Play },
                new StageChip(StageName),
            },
        });
        // Has to exist before the tree below is built, which takes it in as a child. Its width
        // argument is 40 + 580 = 620, the edge and the hero's side together.
        _skillPanel = new StatChoice(_choices, Edge + HeroWidth, HideSkillUpgrade, () => !IsCoinsModeActive());
        var hub = new Widget("Hub")
        {
            Children =
            {
                Village(),
                new ShrinkToFit
                {
                    LeastWidth = LeastWidth,
                    Children =
                    {
                        new Widget("Frame")
                        {
                            // These calls run from top to bottom. Pages must stay ahead of Bottom,
                            // because it creates the tabs that Bottom puts into its row; the other
                            // way round the row would be given null.
                            Children =
                            {
                                new HubGarden(),
                                HeroSide(),
                                Purse(),
                                TopMiddle(),
                                Pages(),
                                Bottom(),
                                CreateGuide(),
                                _skillPanel,
                                _effects,
                            },
                        },
                    },
                },
            },
        };
        // Set last, once the fields that it vouches for are filled.
        _isLaidOut = true;
        return hub;
    }

    private static SceneObject Village()
    {
        // The position below is worked out in pixels and divided by PixelsPerUnit to give world
        // units.
        var village = VillageBackdrop.CreateStill();
        // Trees and a fence behind the hero, not a house.
        village.Position = new System.Numerics.Vector2(-460 / Sprite.PixelsPerUnit, (540 - Backdrop.Feet) / Sprite.PixelsPerUnit);
        return new SceneObject("World")
        {
            Children =
            {
                village,
                new SceneObject("Camera") { Components = { new Camera() } },
            },
        };
    }

    private Widget HeroSide()
    {
        clothesSlots = new ClothesSlots();
        var rig = new CharacterRig("hero");
        var figure = new SceneObject("Hero") { Components = { rig } }.WithRunes(isPortrait: true);
        // The manager gets the very rig that the hub shows, so what it does to characterUI is seen
        // here.
        if (MenuManager.instance.Alive() is { } menus) menus.characterUI = rig;
        // This side ends TabHeight + 2 * Gap = 124 + 48 = 172 above the bottom of the frame.
        // Taking that off turns the garden's podium height, measured from the frame, into a margin
        // within this widget.
        var floor = HubGarden.Podium - TabHeight - 2 * Gap;
        // Both are built in any case and decide by their own ShowWhen whether they are seen, so no
        // new layout is needed when the game is won.
        var (princess, title) = (Homecoming.Princess(), Homecoming.Title());
        (princess.Anchor, princess.Margin) = (Anchor.BottomLeft, (BesideWays + 290, 0, 0, floor + 6));
        (title.Anchor, title.Margin) = (Anchor.BottomLeft, (BesideWays + 27, 0, 0, floor - 62));
        return new Widget("HeroSide")
        {
            Anchor = Anchor.StretchLeft, Width = HeroWidth, Margin = (Edge, 36, 0, TabHeight + 2 * Gap),
            Children =
            {
                Homecoming.Festoon(),
                new Podium { Anchor = Anchor.BottomLeft, Width = 384, Height = 440, Margin = (BesideWays, 0, 0, floor) },
                princess,
                (_hero = new Figure(figure)
                {
                    Name = "Hero", Zoom = HeroZoom, Anchor = Anchor.BottomLeft, Width = 384, Height = 440,
                    Margin = (BesideWays + 8, 0, 0, floor - 10), Pivot = null, Children = { _feet },
                }),
                title,
                new Widget("Experience")
                {
                    Anchor = Anchor.TopLeft, Width = 340, Height = 88,
                    Children =
                    {
                        new Bar
                        {
                            // The fill starts at 0.16 with no experience, is 0.58 at half of what
                            // is needed and 1 at all of it. The float factor comes first, so the
                            // division is not a whole-number one.
                            Name = "ExperienceBar", Anchor = Anchor.TopLeft, Width = 266, Height = 42, Margin = (60, 24, 0, 0),
                            Fill = () => 0.16f + 0.84f * _xp / _xpNeed,
                        },
                        new Label(() => _xpText)
                        {
                            Size = new TextSize(30, IsOutlined: true), Align = Align.Center, Anchor = Anchor.TopLeft,
                            Width = 196, Height = 42, Margin = (116, 24, 0, 0),
                        },
                        _level,
                        new Row("Rebirths")
                        {
                            Anchor = Anchor.TopLeft, Margin = (112, 70, 0, 0), Gap = 4, ShowWhen = static () => Logic.PrestigeLevel > 0,
                            Children =
                            {
                                new Image(PrestigeIcons.Rebirth) { Height = 36 },
                                new Label(static () => Logic.PrestigeLevel) { Size = new TextSize(30, IsOutlined: true) },
                            },
                        },
                    },
                },
                _levelUp,
                new Column("Ways")
                {
                    Anchor = Anchor.TopLeft, Margin = (-22, 104, 0, 0), Gap = 16,
                    Children = { RetentionButtons(), PromoButton(), RebirthButton() },
                },
                new Column
                {
                    Anchor = Anchor.BottomRight, Width = 160, Height = 530, Margin = (0, 0, 0, 232), Gap = Gap, Pack = Align.Center,
                    Children = { _stats.Values, _extras },
                },
                new Panel
                {
                    Name = "Equipment", Anchor = Anchor.StretchBottom, Height = 208, Padding = (18, 18, 18, 22),
                    Components = { clothesSlots },
                },
            },
        };
    }

    /// <summary>
    /// Starts 40 + 580 + 40 = 660 from the left, the same line as the pages below it. The kill
    /// reward holds back while an earlier lesson is busy.
    /// </summary>
    private Row TopMiddle() => new("TopMiddle")
    {
        Anchor = Anchor.TopLeft, Height = 64, Margin = (Edge + HeroWidth + Edge, 30, 0, 0), Gap = 24,
        Children =
        {
            // A narrow window has no room for them; the menu at the side has the same.
            new TopButtonsPlate { ShowWhen = static () => Interface.Size.Width >= WideWidth },
            new Widget("Kills")
            {
                Width = 272, Height = 64,
                Components = { (_killReward = new SkillPointKillProgressUI { WaitsWhile = () => IsBusyWithEarlierLesson }) },
            },
        },
    };

    private Row Purse() => new("Purse")
    {
        Anchor = Anchor.TopRight, Margin = (0, 30, Edge, 0), Gap = 36,
        Children =
        {
            CoinsBar,
            CrystalsBar,
            new Button { Name = "SideMenu", Icon = Icons.Get("settings"), Click = BT_RigthSideMenu },
        },
    };

    private Widget Pages()
    {
        // The tabs are created here, since their items supply the pages, but Bottom is what places
        // them on the screen.
        _tabs = new Tabs
        {
            Name = "Tabs", Width = 600, Grow = 1, Height = TabHeight,
            Items = [LootTab, SkillTab, BoosterTab, StageTab, GlamourTab(), ForgeTab()],
        };
        // OfType drops tabs whose Page is null, so a tab may do without one. The lower margin of
        // 172 keeps the pages clear of the bottom row.
        return new Widget("Pages")
        {
            Anchor = Anchor.Stretch, Margin = (Edge + HeroWidth + Edge, 112, Edge, TabHeight + 2 * Gap),
            Children = { _tabs.Items.Select(tab => tab.Page).OfType<Widget>() },
        };
    }

    /// <summary>A page with a title, a quiet line at its right, and whatever the component puts on it.</summary>
    private static Panel Page(string titleKey, Widget line, Component content)
    {
        // The caller's widget is changed here: its own anchor and margin are overwritten. The
        // margin of -50 lifts it out of the content into the 64 that the panel's padding leaves at
        // the top.
        line.Anchor = Anchor.TopRight;
        line.Margin = (0, -50, 12, 0);
        return new Panel(titleKey)
        {
            Name = $"{titleKey}_page", Anchor = Anchor.Stretch, Padding = (28, 64, 20, 28),
            Children =
            {
                line,
                new Widget { Components = { content } },
            },
        };
    }

    /// <summary>
    /// The tabs grow into whatever width the arena and Play leave.
    /// </summary>
    private Row Bottom() => new("Bottom")
    {
        Anchor = Anchor.StretchBottom, Height = TabHeight, Margin = (Edge, 0, Edge, Gap), Gap = 20,
        Children = { _tabs, ArenaButtons(BT_PlayArena), _play },
    };

    /// <summary>
    /// LevelItemActive counts from 0, so 0 is shown as stage 1.
    /// </summary>
    private static string StageName() => $"{Localization.Get("stage")} {DunmereTextFormat.FormatWholeNumber(Logic.LevelItemActive + 1)}";

    /// <summary>The chosen stage on the button that plays it.</summary>
    private sealed class StageChip : Widget
    {
        private readonly Func<string> _text;
        private readonly Label _label = new() { Size = TextSize.Title with { IsOutlined = false }, Align = Align.Center };
        /// <summary>
        /// Starts as stage 0 with a null word, which differs from any real word, so the first
        /// refresh writes the text even at stage 0.
        /// </summary>
        private (int Stage, string Word) _shown;

        public StageChip(Func<string> text)
        {
            _text = text;
            Padding = (22, 8);
            Children.Add(_label);
        }

        protected override void OnRefresh()
        {
            // The word is part of the comparison so that a change of language rewrites the label
            // too. Whatever else the text comes to depend on must be added here, or the chip will
            // go on showing the old one.
            var now = (Logic.LevelItemActive, Localization.Get("stage"));
            if (now == _shown) return;
            _shown = now;
            _label.Text = _text();
        }

        protected override void OnDraw(SKCanvas canvas) =>
            Kit.Inset(canvas, SKRect.Create(RectSize), RectSize.Height / 2, Palette.Hex(0xB85414));
    }
}
