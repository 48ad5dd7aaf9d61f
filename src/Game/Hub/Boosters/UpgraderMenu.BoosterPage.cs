/*
 * Builds the hub's booster page and keeps its cards up to date. BoosterTab creates the page on
 * first use, and BoosterPage then fills boosters and _boosterCards, which the other methods read.
 * CheckBoosters switches each place between its card and the locked picture, while
 * BoosterSkillUpdate hides the skill card once nothing is left to earn. WatchBoosters recounts the
 * ready boosters for the tab's badge and has the hero's effects refreshed when a rune starts or
 * ends.
 */
namespace Dunmere;

/// <summary>The page of the six boosters: the three runes above, the three gifts below.</summary>
public sealed partial class UpgraderMenu
{
    private readonly Dictionary<Booster, BoosterCard> _boosterCards = [];
    private int _readyBoosters;
    private (bool Damage, bool Health, bool Experience) _shownRunes;

    /// <summary>The objects of the boosters that must be found, in the order of their numbers.</summary>
    public SceneObject[] boosters = [];

    /// <summary>Shown while skill points can still be earned.</summary>
    public SceneObject? boosters2;

    /// <summary>
    /// Inactive places are searched too, so the button of a booster still to be found is returned
    /// as well; null when no name matches.
    /// </summary>
    public TimerButton? FindBoosterTimerButton(string? timerName) =>
        boosters.SelectMany(place => place.AllInChildren<TimerButton>(includeInactive: true))
            .FirstOrDefault(button => button.timerName == timerName);

    public void CheckBoosters()
    {
        // Place 0 answers to booster number 1 and place 4 to number 5, so the order of the array
        // must not change alone.
        for (var i = 0; i < boosters.Length; i++) boosters[i].Active = IsBoosterUnlocked(i + 1);
        BoosterSkillUpdate();
        UpdateQuestsButtonVisibility();
    }

    public void BoosterSkillUpdate() => Show(boosters2, Booster.GetSkill.HasMore());

    private Tab BoosterTab => field ??= new("hub_boosters", Icons.Get("boost"), BoosterPage())
    {
        Click = () => BT_Tab3(false),
        Children = { new Badge(() => _readyBoosters) { Anchor = Anchor.TopCenter, Margin = (104, 4, 0, 0) } },
    };

    private Panel BoosterPage()
    {
        Booster[] found = [Booster.XpBoost, Booster.GetSkill, Booster.GetChest, Booster.DoubleDamage, Booster.DoubleHP];
        // The spread runs the lazy Select at once, and CardOf enters each card in _boosterCards;
        // the lookup of GetSkill below would fail without that. Places start inactive until
        // CheckBoosters runs.
        boosters = [.. found.Select(booster => new Widget { Anchor = Anchor.Stretch, Active = false, Children = { CardOf(booster) } })];
        boosters2 = _boosterCards[Booster.GetSkill];
        // Lies in the same place as the skill card, so it too stays hidden while the booster is
        // locked, and appears only when the card is gone.
        boosters[1].Children.Add(new Inset
        {
            Anchor = Anchor.Stretch, Radius = 24, ShowWhen = () => !boosters2.Active,
            Children = { new Label("booster_all_skills") { Size = 28, Colour = Palette.QuietText, Wraps = true, Align = Align.Center } },
        });
        return new Panel("hub_boosters")
        {
            Name = "BoosterPage", Anchor = Anchor.Stretch, Padding = (28, 64, 28, 28),
            Children =
            {
                new Column
                {
                    Gap = Gap, Align = Align.Stretch,
                    Children =
                    {
                        PlacesInRow(
                            Locked(0, "booster-xp-boost", "magicalRune_XP", "promo_xp"),
                            Locked(3, "booster-double-damage", "magicalRune_ATK", "promo_atk"),
                            Locked(4, "booster-double-hp", "magicalRune_HP", "promo_hp")),
                        PlacesInRow(
                            CardOf(Booster.LevelUp),
                            Locked(1, "booster-get-skill", "booster_2", "booster_2_about"),
                            Locked(2, "booster-get-chest", "booster_3", "booster_3_about")),
                    },
                },
            },
        };

        // The index picks both the place in boosters and, by cast, the padlock's feature: 3 is
        // DoubleDamage's place, so both orders must agree. Card and locked picture take turns in
        // one widget.
        Widget Locked(int index, string icon, string nameKey, string aboutKey) => new()
        {
            Children =
            {
                new UnfoundBooster((FeatureUnlockPresentationId)index, icon, nameKey, aboutKey)
                {
                    Anchor = Anchor.Stretch, ShowWhen = () => !boosters[index].Active,
                },
                boosters[index],
            },
        };
    }

    private BoosterCard CardOf(Booster booster)
    {
        var card = _boosterCards[booster] = new BoosterCard(booster.Name) { Anchor = Anchor.Stretch };
        card.Components.Add(new TimerButton(booster.Name, card, useSpeedupPopup: booster is LastingBooster));
        return card;
    }

    private static Row PlacesInRow(params Widget[] places)
    {
        foreach (var place in places) (place.Width, place.Grow) = (280, 1);
        return new Row { Gap = Gap, Grow = 1, Height = 300, Align = Align.Stretch, Children = { places } };
    }

    /// <summary>Counts what waits on the page, and keeps the hero's runes true: their time also runs out behind another page.</summary>
    private void WatchBoosters()
    {
        // The last point may come from elsewhere while the page is there.
        BoosterSkillUpdate();
        _readyBoosters = 0;
        // A card is inactive when its skills are used up, its parent while the booster is locked:
        // neither may count.
        foreach (var (booster, card) in _boosterCards)
            if (card is { Active: true, Parent.Active: true } && booster.State == BoosterState.Ready) _readyBoosters++;
        if (MenuManager.instance.Alive() is not { } menus || bt_play_pressed || Universe.instance is not null) return;
        menus.SyncCountModeBoosterRuntimeStateAfterBattle();
        var runes = (Boosters.IsDoubleDamageActive, Boosters.IsDoubleHPActive, Boosters.IsXpBoostActive);
        // Spares the refresh unless a rune changed: when double damage ends, (true, false, false)
        // becomes (false, false, false), which refreshes once.
        if (runes == _shownRunes) return;
        _shownRunes = runes;
        Universe.RefreshBoosterEffects();
    }
}
