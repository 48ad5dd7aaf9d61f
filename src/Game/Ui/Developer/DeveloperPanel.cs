/*
 * Builds the popup of test tools and passes its clicks to SettingsMenu. The constructor fills it
 * once: GameTools and SaveTools return the rows, Line sets a subject before its tools, and Tool,
 * Switch and Choice make the buttons. After that only the preset list is rebuilt, by ListPresets,
 * which has to be called before any preset shows and again when the menu lists others.
 */
namespace Dunmere;

/// <summary>The developers' tools, a line for each subject. Its words are not translated.</summary>
internal sealed class DeveloperPanel : ShrinkToFit
{
    /// <summary>
    /// A row is SubjectWidth + 5 * (ToolWidth + Gap) = 170 + 5 * 264 = 1490 wide, which five tools
    /// fill exactly; a sixth would not fit. The popup, the preset list and the Choice labels are
    /// all measured from these.
    /// </summary>
    private const float SubjectWidth = 170, ToolWidth = 250, ToolHeight = 62, Gap = 14;
    private const int PresetColumns = 3, PresetRows = 2;

    private static readonly TextSize Words = new(26, IsOutlined: true);

    private readonly SettingsMenu _menu;
    private readonly Grid _presets = new("Presets")
    {
        Gap = Gap, Columns = PresetColumns, CellSize = new(ToolWidth - 20, ToolHeight), Stretches = true,
    };
    private readonly Scroll _presetList;
    private readonly Popup _popup;

    /// <summary>
    /// _menu has to be set first, because GameTools and SaveTools bind methods such as
    /// _menu.BT_GodMode while they run, not at the click. _presetList must also exist before
    /// SaveTools puts it into its row.
    /// </summary>
    public DeveloperPanel(SettingsMenu menu)
    {
        (_menu, Name, LeastWidth) = (menu, nameof(DeveloperPanel), 1720);
        // Three tools wide: 3 * 264 - 14 = 778. With the two places of the presets Choice beside
        // it, the row comes to the same 1490 as a full one.
        _presetList = new Scroll { Width = PresetColumns * (ToolWidth + Gap) - Gap, Content = _presets };
        Children.Add(_popup = new Popup("", menu.BT_Close)
        {
            Content = new Column
            {
                Gap = Gap, Padding = (0, 12, 0, 0), Align = Align.Stretch, Width = SubjectWidth + 5 * (ToolWidth + Gap),
                Children =
                {
                    GameTools(),
                    SaveTools(),
                    new Inset
                    {
                        Height = 84, Radius = 22, Padding = (22, 6),
                        Children =
                        {
                            new Label(() => menu.DebugNews) { Name = "DebugNews", Size = 24, Wraps = true, Colour = Palette.QuietText },
                        },
                    },
                },
            },
        });
        _popup.Panel.TitleText = "Developer";
    }

    public void Open() => _popup.Open();

    /// <summary>All of the chosen prestige level.</summary>
    public void ListPresets()
    {
        foreach (var old in _presets.Children)
        {
            old.Active = false;
            old.Destroy();
        }
        // Copied once, so that the buttons and the height below rest on the same presets.
        var presets = _menu.ListedPresets.ToList();
        // The index comes with the slot and is not counted here, so a button loads its own slot
        // even when the list leaves others out. Each turn of the loop has its own index for the
        // click to keep.
        foreach (var (index, slot) in presets)
            _presets.Children.Add(Dress(new DebugSaveSlotButton(index), slot.label, () => _menu.BT_DebugLoadSlot(index), ButtonStyle.Pay));
        // Rounds up to whole rows, between 1 and 2. No presets give (0 + 2) / 3 = 0, raised to one
        // row, 62 high; four give 6 / 3 = 2, so 2 * 76 - 14 = 138; seven would need three rows but
        // stay at 138 and scroll.
        _presetList.Height = Math.Clamp((presets.Count + PresetColumns - 1) / PresetColumns, 1, PresetRows) * (ToolHeight + Gap) - Gap;
    }

    /// <summary>
    /// The subject is handed over as a function, since a Label given a plain string takes it as a
    /// text key.
    /// </summary>
    private static Row Line(string subject, params IEnumerable<Widget> tools) => new()
    {
        Gap = Gap,
        Children =
        {
            new Label(() => subject) { Size = 28, Width = SubjectWidth, Align = Align.Start, Colour = Palette.QuietText },
            tools,
        },
    };

    internal static Button Tool(string words, Action click, ButtonStyle? style = null) => Dress(new Button(), words, click, style);

    private static Button TestLoot(string words, Action<DataManager> tool) => Tool(words, () => SettingsMenu.BT_TestEconomy(tool));

    /// <summary>
    /// Only makes the click: Levels(-1) changes nothing while the panel is built, and the step is
    /// passed on when the arrow is clicked.
    /// </summary>
    private static Action Levels(int delta) => () => SettingsMenu.BT_TestEconomy(economy => economy.DebugSetLootLevel(delta));

    /// <summary>A switch, whose words tell how it stands.</summary>
    private static Button Switch(string name, Func<string> words, Action click) => Dress(new Button(), name, click, null, words);

    private static Button Dress(Button button, string name, Action click, ButtonStyle? style, Func<string>? words = null)
    {
        (button.Name, button.Click, button.Width, button.Height, button.Padding) = (name, click, ToolWidth, ToolHeight, (10, 0));
        // Without a style the button keeps the one it was made with.
        button.Style = style ?? button.Style;
        // Without words the button shows its name; Switch passes a function, so that the text can
        // follow the state.
        button.Children.Add(new Label(words ?? (() => name)) { Size = Words, Align = Align.Center, Width = ToolWidth - 24 });
        return button;
    }

    /// <summary>What it is about, between two arrows, as wide as so many tools.</summary>
    private static Widget[] Choice(string name, Func<string> words, int tools, Action back, Action on)
    {
        // Label, two square arrows and the two gaps between them fill the places of the given
        // tools: for one, 264 - 124 - 42 = 98, and 62 + 14 + 98 + 14 + 62 = 250.
        var label = new Label(words)
        {
            Name = $"{name}Label", Size = Words, Align = Align.Center, Width = tools * (ToolWidth + Gap) - 2 * ToolHeight - 3 * Gap,
        };
        // Returned loose, so that the caller decides: the level wraps them in a Row that takes one
        // tool's place, the presets spread them straight into their line.
        return [Arrow("left", back), label, Arrow("right", on)];

        Button Arrow(string icon, Action click) =>
            new() { Name = $"{name}-{icon}", Icon = Icons.Get(icon), Width = ToolHeight, Height = ToolHeight, Click = click };
    }

    private Row[] GameTools() =>
    [
        Line("Play",
            Switch("God mode", static () => SettingsMenu.GodModeLabel, _menu.BT_GodMode),
            Switch("Speed", static () => SettingsMenu.BattleSpeedLabel, SettingsMenu.BT_ToggleDebugBattleSpeedControls),
            Switch("Segment", AnalyticsSegmentationService.GetDebugPayerOverrideLabel, SettingsMenu.BT_CyclePayerOverride),
            Tool("All stages", _menu.BT_OpenAllLevels),
            new Row { Gap = Gap, Children = { Choice("level", static () => $"Level {Logic.Level}", 1, Levels(-1), Levels(1)) } }),
        Line("Give",
            Tool("+1000 coins", static () => SettingsMenu.BT_AddCoins(1000)),
            Tool("+100 crystals", static () => SettingsMenu.BT_AddCrystals(100)),
            Tool("+1 skill point", _menu.BT_AddSkillPoint),
            Tool("+1 prestige", _menu.BT_AddPrestigeCurrency),
            Tool("Rebirth", SettingsMenu.BT_AddRebirth, ButtonStyle.Danger)),
        Line("Board",
            TestLoot("All gear types", static economy => economy.DebugGrantAllGearTypes()),
            TestLoot("Gear for an ad", static economy => economy.DebugAddGearOffer("rewarded")),
            TestLoot("Gear for money", static economy => economy.DebugAddGearOffer("paid")),
            TestLoot("Glamour chest", static economy => economy.DebugAddUpgradeableGlamourChest()),
            TestLoot("Clear offers", static economy => economy.DebugClearOfferTestItems())),
        Line("Time",
            Tool("Reset timers", _menu.BT_ResetTimers),
            Tool("Quests +1 day", () => _menu.BT_AdvanceQuestClock(clock => clock.DebugAdvanceSimulatedDay())),
            Tool("Quests +1 hour", () => _menu.BT_AdvanceQuestClock(clock => clock.DebugAdvanceSimulatedHour())),
            Tool("Quests +1 minute", () => _menu.BT_AdvanceQuestClock(clock => clock.DebugAdvanceSimulatedMinute())),
            Tool("Notifications", _menu.BT_DebugTriggerAllLocalNotifications)),
        Line("Look",
            Tool("Values", SettingsMenu.BT_DebugMenu),
            Tool("Quests", SettingsMenu.BT_QuestDebugMenu),
            Tool("Overlay", _menu.BT_ShowDebugWindow),
            Tool("Stand-ins", SettingsMenu.BT_Ads),
            Tool("Screenshots", _menu.BT_Screenshots)),
    ];

    /// <summary>
    /// "Keep as preset" reads DebugSlotCount inside its click; read while the row is built, the
    /// number would be out of date once a preset had been added.
    /// </summary>
    private Row[] SaveTools() =>
    [
        Line("Presets",
            [
                .. Choice("presets", () => _menu.PresetsLabel, 2,
                    _menu.BT_DebugSelectPreviousSavePrestige, _menu.BT_DebugSelectNextSavePrestige),
                _presetList,
            ]),
        Line("This save",
            Tool("Keep as preset", () => _menu.BT_DebugSaveToSlot(_menu.DebugSlotCount)),
            Tool("Copy", _menu.BT_DebugSaveToConsole),
            Tool("Paste", _menu.BT_DebugLoadFromClipboard, ButtonStyle.Pay),
            Tool("Restore purchases", _menu.BT_RestorePurchases),
            Tool("Restore gap", SettingsMenu.BT_DebugSimulateNoAds2RestoreGap)),
        Line("Snapshots",
            Tool("Create", _menu.BT_DebugCreateSnapshot),
            Tool("Export latest", _menu.BT_DebugExportLatestSnapshot),
            Tool("Export all", _menu.BT_DebugExportAllSnapshots),
            Tool("Load latest", _menu.BT_DebugLoadLatestSnapshot, ButtonStyle.Pay)),
        Line("Reset",
            Tool("Progress", _menu.BT_ResetProgress, ButtonStyle.Danger),
            Tool("Progress + cloud", _menu.BT_ResetProgressAndCloudSave, ButtonStyle.Danger),
            Tool("Achievements", SettingsMenu.BT_ResetCloudSave, ButtonStyle.Danger),
            new Spacer(),
            new Label
            {
                Size = 24, Colour = Palette.QuietText,
                Components = { new BuildVersion { prefix = "Dunmere", addVersion = true } },
            }),
    ];
}
