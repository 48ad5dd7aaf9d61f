namespace Dunmere;

/// <summary>Level-ups that cost coins, where the settings say so, and the cap on experience while they can't be paid.</summary>
public sealed partial class UpgraderMenu
{
    public LevelUpUpgradeSettings? levelUpUpgradeSettings = AssetFiles.ReadOrDefault<LevelUpUpgradeSettings>("settings/level_up.json");

    public bool IsCoinsModeActive() => levelUpUpgradeSettings is { mode: LevelUpMode.Coins } && IsCoinsModeUnlocked();

    public bool IsCoinsModeUnlocked()
    {
        if (levelUpUpgradeSettings is not { } settings) return false;
        if (settings.unlockByLevel && Logic.Level < Math.Max(settings.unlockFromLevel, 1)) return false;
        return !settings.unlockByFirstCoins || Logic.CoinsActive > 0 || Logic.GetTutorial(FirstCoinsTutorial) == 1;
    }

    public int GetLevelUpCost() => levelUpUpgradeSettings?.GetCostForLevel(Logic.Level) ?? 0;

    public bool CanUseLevelUpButton() => _levelUp.ActiveInHierarchy && (!IsCoinsModeActive() || Logic.Coins >= GetLevelUpCost());

    public void SpendLevelUpCoins()
    {
        if (!IsCoinsModeActive() || GetLevelUpCost() is not (> 0 and var cost) || Logic.Coins < cost) return;
        Logic.RegisterCoinsSpentLevelUp(cost);
        Logic.Coins -= cost;
    }

    /// <summary>The price under the button. One that the player can't pay leads to the shop, so the button stays in use.</summary>
    public void UpdateLevelUpCostUI()
    {
        _levelUpCost.Active = IsCoinsModeActive();
        if (!_levelUpCost.Active) return;
        _levelUpCost.Text = $"<sprite=4> {DunmereTextFormat.FormatWholeNumber(GetLevelUpCost())}";
        _levelUpCost.Colour = MenuManager.GetPriceColor(Logic.Coins >= GetLevelUpCost(), Palette.Text);
    }

    public void OpenCoinsShopForLevelUp()
    {
        if (IsCoinsModeActive()) BT_CoinsShop();
    }

    /// <summary>The experience that so many further level-ups cost.</summary>
    public static int GetMaxXpForPendingLevels(int pendingLevels)
    {
        var (sum, cost) = (0, Logic.XParrOld);
        for (var i = 0; i < pendingLevels; i++)
        {
            cost = Logic.GetNextXPStep(Logic.XParrN + i, cost);
            sum += cost;
        }
        return Math.Max(sum, 0);
    }

    /// <summary>The player has enough experience in store and can't pay for using it.</summary>
    public bool IsEnemyXpCapped => IsCoinsModeActive() && Logic.Coins < GetLevelUpCost()
        && levelUpUpgradeSettings is { maxPendingLevelUps: > 0 and var pending } && Logic.XP >= GetMaxXpForPendingLevels(pending);

    /// <summary>The share of an enemy's experience that is still given while it is capped.</summary>
    public int GetEnemyXpCapPercent => Math.Clamp(levelUpUpgradeSettings?.enemyXpCapPercent ?? 0, 0, 100);
}
