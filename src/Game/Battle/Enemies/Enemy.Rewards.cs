/*
 * Turns blows and death into experience, kill counts and elite rewards. A blow that leaves him
 * alive reaches AddXP through HandleDamageTaken. A death runs HandleDeath first and AddLoot
 * second, the order in which OnEnabled subscribes them, and AddLoot ends with AddXP. The fields
 * _step and _sum carry the account from blow to blow.
 */
namespace Dunmere;

// What the hero and the player get for him.
public sealed partial class Enemy
{
    private const float ArenaXpWithoutRules = 0.3f;

    /// <summary>
    /// OnEnabled clears _lootGranted, which is what lets AddLoot pay again after he is enabled
    /// anew.
    /// </summary>
    private bool _lootGranted, _eliteRewardProcessed, _firstHitSeen;
    private int _step, _sum;

    private void HandleDamageTaken(DamageTaken taken)
    {
        // The blow that kills counts once, with the death.
        if (!taken.Hit.IsTick && taken.Victim.Current > 0) AddXP();
    }

    /// <summary>Experience for a blow: the share of the enemy's worth that matches all damage so far; at his death, the rest.</summary>
    public void AddXP()
    {
        _step++;
        Blink();
        if (!_firstHitSeen)
        {
            _firstHitSeen = true;
            StartFeatures();
        }
        if (_health is null) return;
        float xp;
        if (_health.Current != 0)
        {
            // Ticks don't call AddXP, but the health they took counts here at the next blow. With
            // a score of 50 and 75 of 100 health left, xp is 12.5 and _sum grows by 12.
            xp = (1 - (float)_health.Current / _health.Initial) * score;
            _sum += (int)xp;
        }
        else
        {
            // If that was the only blow before, his death brings 50 - 12 = 38. The sum is kept
            // without the multipliers below, so both numbers are in units of score.
            xp = _step == 1 ? score : score - _sum;
        }
        var rules = DataManager.instance;
        if (rules is not null) xp *= rules.GetXpReplayMultiplier() * rules.GetPrestigeEnemyXpMultiplier(rules.GetCurrentStageNumber());
        if (isArena) xp *= rules is null ? ArenaXpWithoutRules : Math.Max(0, rules.GetArenaXpMultiplier());
        xp *= rules?.GetXpRuneRewardMultiplier() ?? 1;
        xp *= 1 + DataManager.GetSkillV2ActiveTotals().xpPercent / 100f;
        var granted = SingleMath.Round(xp);
        // The cap comes after all multipliers: 40 at 25 percent becomes 10, and below 1 percent
        // nothing is left.
        if (UpgraderMenu.instance.Alive() is { IsEnemyXpCapped: true } hub)
            granted = hub.GetEnemyXpCapPercent is >= 1 and var percent ? SingleMath.Round(percent / 100f * granted) : 0;
        if (granted > 0) Logic.XP += granted;
    }

    /// <summary>What his death is worth besides experience. Once in each of his lives.</summary>
    public void AddLoot()
    {
        if (_lootGranted) return;
        _lootGranted = true;
        // Clears _isFrozen, so that the waiting C_UnFrozen doesn't thaw him a second time.
        if (_isFrozen) UnFrozen();
        if (isArena)
        {
            if (MenuManager.instance.Alive() is { } menus) menus.arenaKillsCoins++;
        }
        else if (DataManager.instance is { } rules)
        {
            DataManager.RuntimeLootBuffer++;
            DataManager.RuntimeKilled++;
            rules.RecordSkillPointKill();
            rules.AddGreedCoinsForKill();
            BattleEarnings.AddLateKill();
        }
        Logic.Killed++;
        QuestEventBus.Raise("fight_kill_enemy", 1);
        if (rank == EnemyRank.Elite) QuestEventBus.Raise("fight_kill_elite_enemy", 1);
        AddXP();
    }

    private void HandleDeath()
    {
        if (ResetGuard.IsResetting) return;
        // Stands before the return below, so a gate is noted for any rank.
        if (gate.requirePrestigeGate && GetPrestigeGateKey() is { } key) Prefs.SetInt(key, 1);
        if (isArena || rank != EnemyRank.Elite) return;
        GrantEliteFirstKill();
        TrySpawnElementalChestFromPrestige();
    }

    /// <summary>
    /// The field guards this object, the mark in Prefs guards the key. With a setting of 0 crystals
    /// the key stays unmarked.
    /// </summary>
    private void GrantEliteFirstKill()
    {
        if (_eliteRewardProcessed) return;
        _eliteRewardProcessed = true;
        if (DataManager.instance is not { crystalRewardSettings.eliteFirstKillCrystals: > 0 and var crystals } rules) return;
        if (GetEliteKillPrefsKey() is not { } key || Prefs.GetInt(key) == 1) return;
        Prefs.SetInt(key, 1);
        rules.AddCrystalLoot(crystals);
    }

    private void TrySpawnElementalChestFromPrestige() =>
        DataManager.instance?.TrySpawnElementalChestFromPrestige(false, true, GateId.Length > 0 ? "Elite_" + GateId : null);
}
