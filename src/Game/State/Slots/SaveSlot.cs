/*
 * Shows one save slot as a card and switches the game to that slot when its button is pressed. The
 * constructor builds the widgets once and ends in ManualUpdate, which reads the slot's stored
 * entries by prefix, so a hero who is not being played can be shown too. The texts stay as they
 * are until ManualUpdate runs again, while the ribbon and the selection compare with
 * Logic.progressSlot themselves. A press runs BT_Open, which hands Open to the shutter; Open then
 * changes the slot and reloads the scene.
 */
using SkiaSharp;
using vendrel.localization;

namespace Dunmere;

/// <summary>The card of one save slot: how far the hero in it has come, and the way to him.</summary>
public sealed class SaveSlot : Widget
{
    /// <summary>
    /// Goes straight before an entry's name to make its key; when it is empty, the keys are the
    /// bare names.
    /// </summary>
    private readonly string _id;
    /// <summary>
    /// Its Active flag also records whether the slot counts as opened: the empty frame, the button
    /// and the rest of ManualUpdate go by it.
    /// </summary>
    private readonly Widget _filled;
    private readonly Button _open;
    private readonly Label _level = new() { Size = TextSize.Title };
    private readonly Label _powers = new()
    {
        Size = TextSize.Value, MinSize = 18, Icons = Icons.Main, Align = Align.Center, Anchor = Anchor.StretchMiddle,
    };
    /// <summary>
    /// The names do not tell what is shown: in this order the labels hold the level, the stage, the
    /// share of the collection and the arena number.
    /// </summary>
    private readonly Label _extra = Line(), _skills = Line(), _helmet = Line(), _worlds = Line();

    /// <param name="id">The prefix of the slot.</param>
    public SaveSlot(string id)
    {
        _id = id;
        Name = "SaveSlot " + (id.Length > 0 ? id : "default");
        (Width, Height, Padding) = (410, 630, 24);
        Children.Add(_filled = new Column
        {
            Gap = 6, Margin = (0, 14, 0, 0),
            Children =
            {
                new Image(Icons.Get("hero")) { Height = 132 },
                _level,
                _powers,
                new Widget { Height = 6 },
                Fact("xp", _extra),
                Fact("stages", _skills),
                Fact("kill", _worlds),
                Fact("glamour", _helmet),
            },
        });
        Children.Add(new Slot { Width = 150, Height = 150, ShowWhen = () => !_filled.Active, Offset = new(0, -50) });
        Children.Add(_open = new Button("slots_open", BT_Open) { Name = "Open " + Name, Anchor = Anchor.StretchBottom });
        Children.Add(new Ribbon
        {
            ShowWhen = () => IsPlayed, Anchor = Anchor.TopCenter, Width = 190, Height = 44, Offset = new(0, -46),
            Children = { new Label("slots_active") { Size = 27, Anchor = Anchor.Center } },
        });
        // Must come last, since it uses _filled and _open, which are assigned above.
        ManualUpdate();
    }

    private bool IsPlayed => _id == Logic.progressSlot;

    /// <summary>Reads the slot anew. A slot that was never opened has nothing to tell; the first one always counts as opened.</summary>
    public void ManualUpdate()
    {
        _filled.Active = _id.Length == 0 || Logic.LogSlotActivated(_id);
        var key = _filled.Active ? "slots_open" : "slots_new";
        // Has to compare before Key is overwritten below; the button renews only when its text
        // really changes.
        if (key != _open.Key) _open.Renew();
        _open.Key = key;
        _open.Style = _filled.Active ? ButtonStyle.Calm : ButtonStyle.Pay;
        // BT_Open switches the button off, so a card that is refreshed can be pressed again.
        _open.Interactable = true;
        // The labels keep their old texts here, which are hidden along with _filled.
        if (!_filled.Active) return;

        // Each stat is computed from the parts stored for this slot, in the same order of
        // arguments for HP, ATK and DEF.
        var hp = DataManager.ComputeFinalStat(Logic.LogHP(_id), Logic.LogHPMagic(_id), 0, Logic.LogHPExtra(_id),
            Logic.LogHPSkill(_id), Logic.LogHPSkillHelmet(_id), Logic.LogHPSkillHaircut(_id), Logic.LogHPExtraCoef(_id));
        var atk = DataManager.ComputeFinalStat(Logic.LogATK(_id), Logic.LogATKMagic(_id), 0, Logic.LogATKExtra(_id),
            Logic.LogATKSkill(_id), Logic.LogATKSkillHelmet(_id), Logic.LogATKSkillHaircut(_id), Logic.LogATKExtraCoef(_id));
        var def = DataManager.ComputeFinalStat(Logic.LogDEF(_id), Logic.LogDEFMagic(_id), 0, Logic.LogDEFExtra(_id),
            Logic.LogDEFSkill(_id), Logic.LogDEFSkillHelmet(_id), Logic.LogDEFSkillHaircut(_id), Logic.LogDEFExtraCoef(_id));
        // The higher of the two records counts, plus one: 6 and 9 give stage 10, and two zeros
        // give stage 1.
        var stage = Math.Max(Logic.LogLevelItemAvailable(_id), Prefs.GetInt(_id + "MaxStageReached")) + 1;

        _level.Text = Told("slots_prestige", DunmereTextFormat.FormatWholeNumber(Prefs.GetInt(_id + "PrestigeLevel")));
        _powers.Text = $"<sprite=1>{DunmereTextFormat.FormatWholeNumber(hp)} <sprite=2>{DunmereTextFormat.FormatWholeNumber(atk)} "
            + $"<sprite=3>{DunmereTextFormat.FormatWholeNumber(def)}";
        _extra.Text = Told("slots_level", DunmereTextFormat.FormatWholeNumber(Logic.LogLevel(_id)));
        _skills.Text = Told("slots_stage", DunmereTextFormat.FormatWholeNumber(stage));
        _helmet.Text = Told("slots_collection", DunmereTextFormat.FormatShare(GetOwnedGlamourCount(), GetTotalGlamourCount()));
        // A stored 0 is shown as 1.
        _worlds.Text = Told("slots_arena", DunmereTextFormat.FormatWholeNumber(Math.Max(Prefs.GetInt(_id + "arenaNumber"), 1)));
        // The parent is the row made by Fact, so the icon disappears together with its text; the
        // label must stay a direct child of that row.
        _worlds.Parent!.Active = Prefs.GetInt(_id + "FoundDungeon") == 1;
    }

    /// <summary>
    /// Level 0 is already owned, so only null entries and negative levels are left out. A
    /// collection that cannot be read counts as 0.
    /// </summary>
    public int GetOwnedGlamourCount() =>
        Json.TryRead<GlamourSaveData>(Prefs.GetString(_id + "GlamourJson"), $"The glamour collection of slot '{_id}'")
            ?.items.Count(item => item is { level: >= 0 }) ?? 0;

    public static int GetTotalGlamourCount() => DataManager.instance?.glamourConfig?.items.Count ?? 0;

    /// <summary>
    /// Goes on with this slot's hero. The slot changes under the cover, right before the scene is built anew, so that
    /// nothing of the old hero can be saved to the new one.
    /// </summary>
    public void BT_Open()
    {
        DataManager.instance?.Click();
        // Keeps a second press from starting another switch while the shutter closes.
        _open.Interactable = false;
        if (MenuManager.instance.Alive() is { } menus) menus.shutter.Show(() => Open(menus));
    }

    /// <summary>
    /// The order matters. With the flag up, SlotPrefs drops its writes, so the old scene cannot
    /// write to this slot once progressSlot points to it. The reload comes last, when the slot is
    /// already changed and marked as opened.
    /// </summary>
    private void Open(MenuManager menus)
    {
        ResetGuard.IsResetting = true;
        Logic.progressSlot = _id;
        Logic.SetSlotActivated(_id, true);
        DunmereAnalyticsEvents.SendEvent("save_slot", "change_save_slot=true;");
        SocialManager.instance?.SaveGame();
        menus.Reload();
    }

    /// <summary>
    /// Puts the value in place of each "#": "Level #" with 12 becomes "Level 12".
    /// </summary>
    private static string Told(string key, string value) => Localization.Get(key).Replace("#", value);

    private static Label Line() => new() { Size = TextSize.Body, Colour = Palette.QuietText, Grow = 1 };

    private static Row Fact(string icon, Label line) => new()
    {
        Gap = 14, Width = 290, Height = 44,
        Children =
        {
            new Image(Icons.Get(icon)) { Width = 42, Height = 42 },
            line,
        },
    };

    protected override void OnDraw(SKCanvas canvas)
    {
        var card = SKRect.Create(RectSize);
        // Drawn before the card so that it lies beneath it and stands out by 8 on each side.
        if (IsPlayed) Kit.Selection(canvas, SKRect.Inflate(card, 8, 8), 28);
        Kit.Inset(canvas, card);
    }

    private sealed class Ribbon : Widget
    {
        protected override void OnDraw(SKCanvas canvas) => Kit.Count(canvas, SKRect.Create(RectSize), Palette.Pay.Face);
    }
}
