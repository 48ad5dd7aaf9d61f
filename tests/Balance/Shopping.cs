namespace Dunmere.Balance;

/// <summary>What a player spends coins, crystals, feathers and money on. He buys only what is worth it to him.</summary>
public sealed class Shopping(Sitting sitting, CareerRecord record)
{
    /// <summary>After so many paid rolls in a row that bring nothing better, he leaves the forge alone until his next level.</summary>
    private const int MostMisses = 3;

    private const int MostPurchasesInAVisit = 4;

    /// <summary>What the paying player buys, and after how many minutes of play.</summary>
    private readonly Queue<(int Minute, string Product)> _orders = new(sitting.Habits.Purse != Purse.Money ? [] :
    [
        (10, "noads"),
        (20, "crystals1"),
        (40, "iapxp"),
        (90, "iap1"),
    ]);

    private int _misses, _missedAtLevel;
    private double? _coinsIdleSince, _crystalsIdleSince, _firstCoins, _firstCrystals;

    private sealed record Wish(bool ForCoins, int Price, Action Buy)
    {
        public bool CanPay => Price <= (ForCoins ? Logic.Coins : Logic.Crystals);
    }

    private bool CanForge => Logic.FoundBooster_3 && sitting.Uses(Feature.Forge);
    private static GamblerMenu Forge => (GamblerMenu)Menus.anvilGamblerMenu!;
    private static int WornPower => DataManager.ComputeFinalStats() is var (health, attack, defence) ? health + attack + defence : 0;

    public static IEnumerable<TimerButton> Boosters() =>
        Hub.boosters.Where(place => place.Active).SelectMany(place => place.AllInChildren<TimerButton>(includeInactive: true));

    /// <param name="isStuck">He has just lost, and would pay for a rune.</param>
    /// <param name="sortBoard">What he does with the pieces that the forge puts on the board.</param>
    public void Go(bool isStuck, Action sortBoard)
    {
        if (_orders.TryPeek(out var order) && sitting.Seconds > order.Minute * 60) sitting.Buy(_orders.Dequeue().Product);
        if (_missedAtLevel != Logic.Level) (_misses, _missedAtLevel) = (0, Logic.Level);
        NoteIdleMoney([.. Wishes(isStuck, sortBoard)]);
        if (CanForge && Logic.GetTimer(Booster.GetChest.Name) == TimeSpan.Zero) Roll(Forge.BT_Free, sortBoard, isFree: true);
        for (var i = 0; i < MostPurchasesInAVisit && Wishes(isStuck, sortBoard).FirstOrDefault(wish => wish.CanPay) is { } next; i++)
        {
            next.Buy();
            sitting.Chose();
        }
        sitting.ClosePopups();
        NoteIdleMoney([.. Wishes(isStuck, sortBoard)]);
    }

    /// <summary>The cheapest first; of two alike, the one that helps in battle.</summary>
    public void BuyPerks()
    {
        if (!sitting.Uses(Feature.Perks)) return;
        var board = PrestigeManager.Instance!;
        while (board.Database!.perks!.OfType<PrestigePerkSO>().Where(CanBuy).MinBy(perk => (Price(perk), perk.styleGroup != 2)) is { } next)
        {
            board.TryUpgrade(next.ID);
            sitting.Chose();
        }

        static int Price(PrestigePerkSO perk) => perk.GetCostForLevel(PrestigeManager.GetLevel(perk.ID) + 1);

        static bool CanBuy(PrestigePerkSO perk) => PrestigeManager.GetLevel(perk.ID) < perk.MaxLevel
            && PrestigeManager.ArePrerequisitesMet(perk) && Price(perk) <= Logic.PrestigeCurrency;
    }

    /// <summary>The share of all powers' levels that he has bought.</summary>
    public static double PowersLearned()
    {
        var powers = PrestigeManager.Instance!.Database!.perks!.OfType<PrestigePerkSO>().ToList();
        return (double)powers.Sum(power => PrestigeManager.GetLevel(power.ID)) / powers.Sum(power => power.MaxLevel);
    }

    /// <summary>All that he would like to have, the most wanted first.</summary>
    private IEnumerable<Wish> Wishes(bool isStuck, Action sortBoard)
    {
        var skills = sitting.Uses(Feature.SkillUpgrades) && sitting.Uses(Feature.Skills) ? DataManager.skillCount : 0;
        foreach (var skill in Enumerable.Range(0, skills))
        {
            SkillPopupMenu.TryGetUpgradeContext(skill, out var isOpen, out var price, out var currency, out _);
            if (isOpen && SkillPopupMenu.TryGetDefinitionByLegacyIndex(skill, out var definition)
                && SkillPopupMenu.TryGetEntryForLegacyIndex(skill, out var level, out _, out _)
                && level < SkillPopupMenu.GetAccessibleMaxLevel(definition))
                yield return new(currency == SkillUpgradeCurrency.Coins, price, () => SkillPopupMenu.TryUpgradeSkill(skill));
        }
        foreach (var rune in Boosters().Where(button => isStuck && sitting.Uses(Feature.Boosters) && button.State == BoosterState.Cooling))
        {
            rune.GetVisibleSpeedupOptions(out _, out var isSold);
            if (isSold) yield return new(ForCoins: false, rune.CrystalsCount(), rune.BT_SpeedUpCoins);
        }
        if (CanForge && _misses < MostMisses)
        {
            yield return new(ForCoins: true, GamblerMenu.CoinPrice, () => Roll(Forge.BT_BuyCoins, sortBoard));
            if (isStuck || !Logic.FoundComode)
                yield return new(ForCoins: false, GamblerMenu.CrystalPrice, () => Roll(Forge.BT_BuyCrystals, sortBoard));
        }
        if (Logic.FoundComode && sitting.Uses(Feature.Looks) && GlamourSystem.GetAllItems().Any(CanGrow))
        {
            foreach (var offer in new[] { GlamourRollOffer.Coins, GlamourRollOffer.Crystals })
                yield return new(offer.UsesCoins, offer.Cost, () => offer.RollOnce());
        }

        static bool CanGrow(GlamourItemDefinition look) => GlamourSystem.IsTierUnlocked(look.tier)
            && (!GlamourSystem.IsOwned(look) || GlamourSystem.GetCopiesToNext(look, GlamourSystem.GetState(look.id)!.level) > 0);
    }

    private void Roll(Action pay, Action sortBoard, bool isFree = false)
    {
        var before = WornPower;
        Forge.Show();
        pay();
        // Whatever is bought has its time counted by the buyer.
        sitting.Chose(isFree ? Sitting.ChoiceSeconds : 0);
        // A forge that is left finishes its piece at once, and puts it on the board.
        Forge.Hide();
        sortBoard();
        var hasGained = WornPower > before;
        if (!isFree) _misses = hasGained ? 0 : _misses + 1;
        record.ForgeRolls++;
        if (hasGained) record.ForgeGains++;
    }

    /// <summary>Less than a roll at the forge is small change.</summary>
    private void NoteIdleMoney(List<Wish> wishes)
    {
        NoteFirstPurchase(ref _firstCoins, ref record.FirstCoinsKept, Logic.CoinsEarnedTotal, Logic.CoinsSpentTotal);
        NoteFirstPurchase(ref _firstCrystals, ref record.FirstCrystalsKept, Logic.CrystalsEarnedTotal, Logic.CrystalsSpentTotal);
        Note(ref _coinsIdleSince, ref record.CoinsIdle, Logic.Coins >= GamblerMenu.CoinPrice && !wishes.Exists(wish => wish.ForCoins));
        Note(ref _crystalsIdleSince, ref record.CrystalsIdle,
            Logic.Crystals >= GamblerMenu.CrystalPrice && wishes.TrueForAll(wish => wish.ForCoins));

        void Note(ref double? since, ref double longest, bool isIdle)
        {
            longest = Math.Max(longest, sitting.Seconds - since ?? 0);
            since = isIdle ? since ?? sitting.Seconds : null;
        }

        void NoteFirstPurchase(ref double? first, ref double? kept, long earned, long spent)
        {
            if (earned > 0) first ??= sitting.Seconds;
            if (spent > 0) kept ??= sitting.Seconds - first;
        }
    }
}
