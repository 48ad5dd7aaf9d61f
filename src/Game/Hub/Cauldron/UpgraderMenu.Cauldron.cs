using vendrel.localization;

namespace Dunmere;

/// <summary>What was spoiled fills the cauldron's pots, and the pots become potions of which the player drinks one.</summary>
public sealed partial class UpgraderMenu
{
    private const int Pots = 4;

    public MagicSlots? magicSlots;

    public SoundClip MagicCreateSound = Sounds.Brew;
    public SoundClip MagicUseSound = Sounds.Drink;

    private static int ChargeRequirement =>
        DataManager.instance?.GetCauldronChargeRequirement(Logic.GetNextMagic(false)) ?? Math.Max(Logic.GetNextMagic(false), 1);

    /// <summary>Potions that crystals or an ad have paid for are drunk before others take their place.</summary>
    public static bool HasPaidPotions => Logic.IsMagicPaid
        && Enumerable.Range(0, Pots).Any(i => DataManager.TryDecodeLegacyMagicValue(DataManager.instance?.GetMagic(i) ?? 0, out _));

    /// <summary>Turns collected magic into one charged pot, when there is enough.</summary>
    public void AddMagicPot()
    {
        var requirement = ChargeRequirement;
        if (Logic.Magic < requirement) return;
        Logic.Magic -= requirement;
        Logic.GetNextMagic(true);
        Logic.GetNextMagicPoint(true);
        ManualUpdate();
        if (Logic.MagicPot < Pots) Logic.MagicPot++;
    }

    /// <summary>The cauldron's bar, and the button once there is something to brew.</summary>
    public void UpdateMagicScale()
    {
        var requirement = ChargeRequirement;
        _cauldron.ShowCharge(Logic.Magic, requirement);
        var pots = Logic.MagicPot;
        if ((Logic.Magic < requirement && pots == 0) || HasPaidPotions)
        {
            _cauldron.Brew.Text = "Chraging..";
            BtMagicActivate(false);
            return;
        }
        _cauldron.Brew.Text = Localization.Get("btGenerate") + (pots > 1 ? $" {DunmereTextFormat.FormatWholeNumber(pots)}" : "");
        BtMagicActivate(true);
        if (Logic.GetTutorialHandAfter(TutorialHand.BrewHand) == 0) Logic.SetTutorialHandAfter(TutorialHand.BrewHand, 1);
        if (Logic.GetTutorialHandAfter(TutorialHand.SpoilHand) == 1) Logic.SetTutorialHandAfter(TutorialHand.SpoilHand, 2);
    }

    public void BtMagicActivate(bool isShown) => _cauldron.Brew.Active = isShown;

    /// <summary>
    /// What the button does. Without a pot the magic itself covers a charge, as after the charge has become smaller: it is taken first.
    /// </summary>
    private void BrewCharged()
    {
        if (Logic.MagicPot == 0) AddMagicPot();
        BT_GenerateMagic();
        // Where the magic covers another charge, a double click would pour away what was just brewed.
        _cauldron.Brew.Renew();
    }

    /// <summary>Brews a potion from each charged pot. They take the place of those that are still there.</summary>
    public void BT_GenerateMagic()
    {
        var pots = Logic.MagicPot;
        Brew(pots >= 1 ? Math.Min(pots, Pots) : Pots, Math.Clamp(pots, 0, Pots), isStrong: false);
        if (pots is 0 or >= Pots) QuestEventBus.Raise("magic_generate_4_potions", 1);
        Logic.MagicPot = 0;
        ManualUpdate();
        if (Logic.GetTutorialHandAfter(TutorialHand.BrewHand) == 1) Logic.SetTutorialHandAfter(TutorialHand.BrewHand, 2);
    }

    /// <summary>Four strong potions, which an ad or crystals have paid for.</summary>
    public void BT_GenerateMagicADS()
    {
        Brew(Pots, 0, isStrong: true);
        ManualUpdate();
        QuestEventBus.Raise("magic_generate_4_potions", 1);
    }

    /// <summary>Drinks a potion; the others are gone with it.</summary>
    public void BT_UseMagic(int index)
    {
        Play(MagicUseSound);
        if (DataManager.instance is not { } economy || !DataManager.TryDecodeLegacyMagicValue(economy.GetMagic(index), out var potion)
            || !economy.ApplyPotion(potion, true)) return;
        QuestEventBus.Raise("magic_create_potion", 1);
        Logic.SetTutorialHand(TutorialHand.DrinkHand, 1);
        Haptics.Play(HapticPulse.Selection);
        EmptyPots(economy);
        ManualUpdate();
        UpdateSlots();
    }

    private void Brew(int potions, int batchSize, bool isStrong)
    {
        if (DataManager.instance is not { } economy) return;
        economy.Click();
        Play(MagicCreateSound);
        EmptyPots(economy);
        for (var i = 0; i < potions; i++) economy.GenerateMagic(batchSize, isStrong);
        _cauldron.Pot.Punch(1.12f, 0.3f);
        if (DataManager.TryDecodeLegacyMagicValue(economy.GetMagic(0), out var first))
            RewardShows.Brew(_cauldron.Pot, economy.GetPotionIcon(first), isStrong);
    }

    private static void EmptyPots(DataManager economy)
    {
        economy.magic.Clear();
        Logic.SaveMagic(economy.magic);
    }
}
