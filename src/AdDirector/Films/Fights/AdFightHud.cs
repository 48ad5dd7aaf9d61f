/*
 * Builds the canvas shown over a fight: a progress bar with the hero's head, three cards with his
 * gear and live values, and up to four skill buttons. Create reads the current format and the
 * hero's build once, and from them decides sizes, places and what is visible. One
 * DunmereAdCombatHudControls is shared: the cards read the hero's numbers from it, and the buttons
 * ask it whether a tap was taken. The head follows the bar's progress at every refresh.
 */
using Dunmere;
using SkiaSharp;
using static AdDirector.DunmereAdRewardRarity;

namespace AdDirector;

/// <summary>The display of a fight: the way at the top, and on the earth below the road the hero's gear and his buttons.</summary>
internal static class AdFightHud
{
    public const string PanelId = "dm.combat.hud";

    /// <summary>
    /// The strips, the widget and the head's path are all measured with this width, so they stay in
    /// step when it changes.
    /// </summary>
    private const float BarWidth = 680, BarHeight = 30;

    public static Canvas Create()
    {
        // The scene must hold its combat setup by now, as the build is not read again. Without a
        // setup a blank build is used.
        var (at, build) = (AdFraming.Current, Scenes.Find<DunmereAdCombatSetup>()?.HeroBuildSnapshot ?? new());
        var stats = DunmereAdBuildSnapshotUtility.CalculateEffectiveStats(build);
        // Freeze or invincible charges decide for all four buttons, the bows included. In portrait
        // without skills the cards move 140 down into the free place, from 320 to 180 above the
        // edge. In the square format the cards give way to the buttons, as there is no room for
        // both.
        var hasSkills = stats.frozenCharges + stats.invincibleCharges > 0;
        // The cards' values are functions that look up heroActor at each call, so they show 0
        // until there is a hero.
        var controls = new DunmereAdCombatHudControls();
        return new Canvas("Hud")
        {
            KeepsSafeArea = false,
            Components = { controls, new DunmereAdCombatSignalHud { inactiveAlpha = 0.8f, triggerScale = 1.1f } },
            Children =
            {
                Way(at.Scale),
                new Row("combat_signals")
                {
                    Gap = 26, Anchor = Anchor.BottomCenter, Pivot = new(0.5f, 1), Scale = new(at.CardScale),
                    Margin = (0, 0, 0, at.CardsAbove - (at.IsTall && !hasSkills ? 140 : 0)),
                    Active = !hasSkills || at.Format != AdLayoutFormat.Square1x1,
                    Children =
                    {
                        Card("attack", "atk", build.equipped.weapon, () => controls.heroActor?.attack ?? 0),
                        Card("hp", "hp", build.equipped.armor, () => controls.heroActor?.currentHealth ?? 0),
                        Card("shield", "def", build.equipped.shieldItem, () => controls.heroActor?.currentShield ?? 0),
                    },
                },
                new Row
                {
                    Gap = 18, Align = Align.End, Anchor = Anchor.BottomLeft, Pivot = new(0, 1), Margin = 40,
                    Scale = new(at.Scale), Active = hasSkills,
                    Children =
                    {
                        Skill(controls, "BT_Left", "bowleft", ButtonStyle.Pay, 176, "bow.left"),
                        Skill(controls, "Ice", "freeze", ButtonStyle.Calm, 132, "ice", counter: "Count"),
                    },
                },
                new Row
                {
                    Gap = 18, Align = Align.End, Anchor = Anchor.BottomRight, Pivot = new(1, 1), Margin = 40,
                    Scale = new(at.Scale), Active = hasSkills,
                    Children =
                    {
                        Skill(controls, "BT_Invinsibles", "invincible", ButtonStyle.Watch, 132, "dome", counter: "InvincibleIcon"),
                        Skill(controls, "BT_Right", "bowshot", ButtonStyle.Pay, 176, "bow.right", counter: "ArrowIcon"),
                    },
                },
            },
        };
    }

    /// <summary>
    /// The action id names the button's tap in a recording, so changing one breaks recordings that
    /// hold it. A counter is a widget without size near the upper right corner, named by the
    /// caller; the left bow has none.
    /// </summary>
    private static Button Skill(DunmereAdCombatHudControls controls, string name, string icon, ButtonStyle style, float width,
        string actionId, string? counter = null) =>
        new Button
        {
            Name = name, Icon = Icons.Get(icon), IconSize = 96, Style = style, Width = width, Height = 132, Padding = 0,
            Components = { new AdRecordableAction { actionId = actionId, hasTakenTap = () => controls.HasTakenTap } },
            Children =
            {
                counter is null ? null : new Widget(counter)
                {
                    Width = 0, Height = 0, Anchor = Anchor.TopRight, Offset = new(-16, 4),
                    Children =
                    {
                        new Label
                        {
                            Name = "Text", Size = new TextSize(46, true), Width = 80, Height = 60,
                            Align = Align.Center, Anchor = Anchor.Center,
                        },
                    },
                },
            },
        };

    /// <summary>The piece that he has the value from, in the frame of its rarity.</summary>
    private static Image Card(string signal, string icon, DunmereAdEquipmentItem item, Func<int> value)
    {
        // Stays null for an empty slot, without an active collection, or when the item has no
        // picture. The card then shows a general icon at a quarter of the opacity.
        var picture = item.itemId.IsBlank() ? null : IconCollection.Active?.Find(item.itemId);
        // The rarity's number is the index of the frame, so the frames must keep the order of the
        // enum. An item without a rarity gets the common frame instead of index None.
        return new Image(AdMenuCatalog.Frames[(int)(item.rarity == None ? Common : item.rarity)].sprite)
        {
            Name = signal, Width = 200, Height = 242,
            Children =
            {
                new Image(picture ?? Icons.Get(signal == "hp" ? "armour" : icon))
                {
                    Width = 146, Height = 146, Anchor = Anchor.TopCenter, Margin = (0, 18, 0, 0), Opacity = picture is null ? 0.25f : 1,
                },
                new Row("text")
                {
                    Gap = 8, Height = 60, Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 10),
                    Children =
                    {
                        new Image(Icons.Get(icon)) { Width = 46, Height = 46 },
                        new Label(value) { Size = 46, Colour = Palette.TextOnCream },
                    },
                },
            },
        };
    }

    /// <summary>
    /// The distance from the top grows with the scale: 54 * 1.7 = 91.8 in portrait, 54 * 1.1 = 59.4
    /// in landscape.
    /// </summary>
    private static Widget Way(float scale)
    {
        var bar = new DunmereAdLevelProgressBar
        {
            defaultMarkerPrefab = Marker(Medals.Point), eliteMarkerPrefab = Marker(Medals.Elite), bossMarkerPrefab = Marker(Medals.Boss),
            chestMarkerPrefab = Marker(Medals.Chest), secretMarkerPrefab = Marker(Medals.Secret),
        };
        // The full strip lies at the same place as the empty one, and the head comes last, so that
        // it stands over both and over the slider.
        return new Widget("Way")
        {
            Width = BarWidth, Height = BarHeight, Anchor = Anchor.TopCenter, Margin = (0, 54 * scale, 0, 0), Scale = new(scale),
            Components = { bar },
            Children =
            {
                new Image(Strip(filled: 0)) { Anchor = Anchor.Center },
                new Image(Strip(filled: 1)) { Name = "fill", Anchor = Anchor.Center },
                new Widget("slider") { Anchor = Anchor.Stretch },
                new Runner(bar),
            },
        };

        // The picture is 16 larger than the bar each way, which leaves 8 on every side for the
        // outline of 6 that would otherwise be cut off.
        static Sprite Strip(float filled) => new("Way", Art.Draw(BarWidth + 16, BarHeight + 16, c =>
            Kit.Bar(c, SKRect.Create(8, 8, BarWidth, BarHeight), filled, Palette.Progress, outline: 6)));
    }

    /// <summary>
    /// Both states use the same medal in the same place; the reached one is only tinted with the
    /// quiet colour.
    /// </summary>
    private static Template Marker(Art medal) => new("Medal", () => new Widget
    {
        Width = medal.Size.Width, Height = medal.Size.Height,
        Children =
        {
            new Image(new Sprite("Medal", medal)) { Name = "Unreached", Anchor = Anchor.Center },
            new Image(new Sprite("Medal", medal)) { Name = "Reached", Anchor = Anchor.Center, Colour = Palette.QuietText },
        },
    });

    /// <summary>The hero's head at the end of what is filled.</summary>
    private sealed class Runner : Image
    {
        private readonly DunmereAdLevelProgressBar _bar;

        /// <summary>
        /// With its own middle as pivot and the bar's left end as anchor, an offset of 0 puts the
        /// centre of the head exactly on the start of the bar.
        /// </summary>
        public Runner(DunmereAdLevelProgressBar bar) : base(new Sprite("Hero", Medals.Hero)) =>
            (_bar, Anchor, Pivot) = (bar, Anchor.LeftCenter, new Vector2(0.5f));

        /// <summary>
        /// Progress counts as a share from 0 to 1: 0.5 puts the head at 340 of 680, and 1 at the
        /// right end.
        /// </summary>
        protected override void OnRefresh() => Offset = new(BarWidth * _bar.Progress, 0);
    }
}
