namespace Dunmere.Balance;

/// <summary>
/// Works a battle out from the damage rules and the enemy rows alone: the hero meets one enemy after the other, and both
/// strike in their rhythm until one of them falls.
/// </summary>
public sealed class EstimatedBattle
{
    private const float CritFactor = 1.3f;

    /// <summary>Seconds between two strokes of the hero, and from meeting an enemy to the first one.</summary>
    private const double Stroke = 0.46, FirstStroke = 0.13;

    /// <summary>Seconds for which an enemy strikes before the hero does: from afar, or while he fights another one.</summary>
    private const double Ahead = 1.7;

    /// <summary>Running from the start to the finish, when nobody stands in the way.</summary>
    private const double WaySeconds = 30;

    private readonly EnemyBalanceMap.EnemyBalance[] _rows = AssetFiles.Read<EnemyBalanceAsset>(EnemyBalanceAsset.File).enemies;

    /// <summary>Who stands in the way on a stage whose ground is not laid yet.</summary>
    private static readonly string[] Lineup =
        ["grunt", "grunt", "bramble", "hopper", "grunt", "archer", "wasp", "grunt", "grunt", "boar", "hopper", "archer", "brute"];

    public BattleReport Fight(int stage)
    {
        var scales = DunmereRemoteTuning.instance!.GetEnemyLevelStatScales(stage);
        var (health, attack, shield) = DataManager.ComputeFinalStats();
        var full = health;
        var crit = Math.Clamp((int)DataManager.CritTotal, 0, 100);
        var (seconds, kills, experience) = (0.0, Logic.Killed, Logic.XP);
        for (var i = 0; i < Lineup.Length; i++)
        {
            if (Array.Find(_rows, r => r.stage == stage && r.name == Lineup[i]) is not { } row) continue;
            var left = CombatStatMath.RoundClamped(scales.healthMultiplier * (double)row.hp, 1);
            var blow = CombatStatMath.RoundClamped(scales.attackMultiplier * (double)row.atk, 0);
            var (strikes, falls) = (FirstStroke, blow > 0 ? Chance.Value * row.hitFrequency - Ahead : double.MaxValue);
            while (left > 0)
            {
                if (strikes <= falls)
                {
                    left -= Chance.Range(0, 100) < crit ? (int)(attack * CritFactor) : attack;
                    strikes += Stroke;
                    continue;
                }
                var absorbed = Math.Min(shield, blow);
                shield -= absorbed;
                health -= blow - absorbed;
                if (health <= 0) return Report(false, seconds + Math.Max(falls, 0), (float)i / Lineup.Length);
                falls += Math.Max(row.hitFrequency, 0.1);
            }
            seconds += strikes;
            DataManager.AddRuntimeLoot(1);
            Logic.Killed++;
            Logic.XP += SingleMath.Round(row.xp * DataManager.instance!.GetXpReplayMultiplier() * DataManager.instance.GetPrestigeEnemyXpMultiplier(stage + 1));
        }
        return Report(true, seconds, 1);

        BattleReport Report(bool won, double fighting, float progress) => new(won, (float)(fighting + WaySeconds * progress), progress,
            Math.Max(health, 0) / (float)full, Logic.Killed - kills, Logic.XP - experience);
    }
}
