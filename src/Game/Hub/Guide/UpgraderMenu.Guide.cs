using static Dunmere.TutorialHand;

namespace Dunmere;

/// <summary>The order in which the player is led through what a battle has brought him.</summary>
public sealed partial class UpgraderMenu
{
    /// <summary>Until this step the hub teaches with all its means. Afterwards it only marks what makes the hero stronger.</summary>
    private const int LastLessonStep = 10;

    private const int FirstLevelStep = 1, FirstGearStep = 2;

    private Widget? _breathing;

    public HubGuide Guide { get; private set; } = null!;

    private static bool IsBeginner => Logic.Step <= LastLessonStep;

    /// <summary>One lesson at a time: a skill point waits for shows, for the first level, and a battle later for the first gear.</summary>
    private bool IsBusyWithEarlierLesson => _skillPanel.Active || LootFx.IsShowing
        || (Logic.Step <= FirstGearStep && Logic.GetTutorialHand(Logic.Step == FirstLevelStep ? LevelUpHand : WearHand) != 1);

    /// <summary>The first return brings the bow, a level and a skill: each has the screen to itself before the next one calls.</summary>
    private static bool IsFirstReturnOnShow => Logic.Step == FirstLevelStep && LootFx.IsShowing;

    private HubGuide CreateGuide() => Guide = new HubGuide(
        new(ErrandKind.Wear, FindTakenOff, "guide_wear") { Tab = LootTab, AlwaysPoints = true },
        // A player who has just been brought to his skills chooses one first.
        new(ErrandKind.LevelUp, () => SkillTab.Page!.Active && FindSkill() is not null ? null : _levelUp,
            "guide_level_up",
            new TutorialHand { tutorialId = LevelUpHand, tutorialStep = FirstLevelStep }),
        new(ErrandKind.Wear, FindBetterGear, "guide_wear",
            new TutorialHand { tutorialId = WearHand })
        { Tab = LootTab },
        new(ErrandKind.Collect, () => IsBeginner ? FindCell(IsTreasure) : null, "guide_collect",
            new TutorialHand { WaitsWhile = static () => Logic.Coins > 0 || Logic.Crystals > 0 })
        { Tab = LootTab },
        new(ErrandKind.Learn, FindSkill, "guide_learn",
            new TutorialHand { tutorialAfterId = SkillHand })
        { Tab = SkillTab, Setting = _ => SkillTab.Page },
        // What the cauldron has ready comes before filling it again.
        new(ErrandKind.Drink, () => IsBeginner ? FindPotion() : null, "guide_drink",
            new TutorialHand { tutorialId = DrinkHand })
        { Tab = LootTab, Setting = Around<Panel> },
        new(ErrandKind.Brew, () => IsBeginner ? _cauldron.Brew : null, "guide_brew",
            new TutorialHand { tutorialAfterId = BrewHand })
        { Tab = LootTab, Setting = Around<Panel> },
        new(ErrandKind.Spoil, FindSpoilButton, "guide_spoil",
            new TutorialHand
            {
                tutorialAfterId = SpoilHand, WaitsWhile = static () => Logic.Magic > 0,
            })
        { Tab = LootTab, Setting = Around<Chest>, IsAtCorner = true },
        new(ErrandKind.Play, () => _play, "guide_play",
            new TutorialHand { tutorialId = PlayHand, tutorialAfterId = PlayAfterLevelUp, tutorialStep = 0 },
            new TutorialHand { tutorialId = PlayHand, tutorialAfterId = PlayAfterWearing, tutorialStep = 0 }))
    {
        RestsWhile = () => _skillPanel.Active || bt_play_pressed || MenuPresentationGate.IsBlockingSurfaceShowing
            || IsFirstReturnOnShow || _killReward.IsComing,
        InsistsWhile = static () => IsBeginner,
        IsReading = () => LootTab.Page is { Active: false },
    };

    /// <summary>Of the two great buttons, the one that is next breathes.</summary>
    protected override void OnFrame()
    {
        var next = Guide.Current?.Kind is ErrandKind.LevelUp or ErrandKind.Play ? Guide.Target : null;
        if (next == _breathing) return;
        _breathing?.ScaleTo(1, 0.1f);
        _breathing = next;
        if (next == _levelUp) next.Breathe(1.08f, 0.9f);
        else next?.Breathe();
    }

    /// <summary>The first cell with such an item that the player sees, or will see when he opens the page.</summary>
    private Chest? FindCell(Predicate<LootItemData> isWanted)
    {
        foreach (var cell in chestSlots!.chest)
            if (cell.currentItem is { } item && isWanted(item) && chestSlots.Scroll.Shows(cell)) return cell;
        return null;
    }

    /// <summary>
    /// Of the kind that gains most over what is worn, an empty slot before all, the best piece: nobody puts one on only to be
    /// shown a better one.
    /// </summary>
    private Chest? FindBetterGear()
    {
        Chest? found = null;
        foreach (var cell in chestSlots!.chest)
            if (cell.currentItem is { } item && IsGear(item, isBetter: true) && GainsMore(item, found?.currentItem)
                && chestSlots.Scroll.Shows(cell)) found = cell;
        return found;

        static bool GainsMore(LootItemData item, LootItemData? other) =>
            other is null || (item.gearType == other.gearType ? item.amount > other.amount : Gain(item) > Gain(other));
        static double Gain(LootItemData item) => (double)item.amount / PowerWorn(item);
    }

    /// <summary>Perhaps the player only wanted to look at what he wore, and now the hero goes without.</summary>
    private Widget? FindTakenOff() => chestSlots!.TakenOff is not { } item ? null
        : LootTab is { Page.Active: false } tab ? tab
        : FindCell(other => other == item);

    private Button? FindSpoilButton()
    {
        if (!IsBeginner) return null;
        foreach (var cell in chestSlots!.chest)
            if (cell.currentItem is { } item && IsGear(item, isBetter: false) && !DataManager.IsBought(item)
                && chestSlots.Scroll.Shows(cell.SpoilButton))
                return cell.SpoilButton;
        return null;
    }

    private Widget? FindSkill() => SkillTab is { Page.Active: false } tab ? _canLearnSkill ? tab : null : skillSlots!.FindLearnable();

    /// <summary>The strongest of its kind, since the others are gone with it.</summary>
    private Magic? FindPotion()
    {
        var (found, best) = ((Magic?)null, (PotionPayload?)null);
        foreach (var place in magicSlots!.magic)
        {
            if (place.Potion is not { } potion || (best is not null && (potion.id != best.id || potion.power <= best.power))) continue;
            (found, best) = (place, potion);
        }
        return found;
    }

    private static Widget? Around<T>(Widget widget) where T : Widget =>
        widget.Parent is Widget above ? above as T ?? Around<T>(above) : null;

    private static bool IsGear(LootItemData item, bool isBetter) =>
        item.kind == LootItemKind.Gear && item.amount > PowerWorn(item) == isBetter;

    /// <summary>The power of what a piece would replace; 0 for an empty slot.</summary>
    private static int PowerWorn(LootItemData item) => DataManager.instance?.GetEquippedItemFor(item)?.amount ?? 0;

    private static bool IsTreasure(LootItemData item) =>
        item.kind is LootItemKind.Coins or LootItemKind.Crystals or LootItemKind.LootContainer or LootItemKind.Potion;
}
