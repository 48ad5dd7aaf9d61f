using System.Numerics;

namespace Dunmere.Balance;

/// <summary>What a player does in a battle: he keeps arrows, ice and the bubble for a strong enemy, or for when it gets close.</summary>
public sealed class BattleHand(GameMenu screen)
{
    private const double ReactionSeconds = 0.5;
    private const float BowReach = 9, SwordReach = 4, SameFloor = 1.5f;

    /// <summary>With less than this share of health and shield he uses all that he has.</summary>
    private const float Danger = 0.35f;

    private double _nextLook;

    /// <summary>Called in each frame of the battle.</summary>
    public void Act()
    {
        if (Clock.Time < _nextLook) return;
        _nextLook = Clock.Time + ReactionSeconds;
        if (screen is { countArrow: 0, countFrozen: 0, countInvincible: 0 }
            || Universe.instance?.player?.Get<FighterHealth>() is not { } hero)
            return;
        var place = hero.Object.WorldPosition;
        var enemy = Scenes.FindAll<Enemy>()
            .Where(e => !e.obstacle && e.Get<Character>()!.IsAlive && Math.Abs(e.Object.WorldPosition.Y - place.Y) < SameFloor)
            .MinBy(e => Vector2.Distance(e.Object.WorldPosition, place));
        if (enemy is null) return;
        var isInDanger = hero.Current + hero.CurrentShield < Danger * (hero.Maximum + hero.MaximumShield);
        if (!isInDanger && enemy.rank is not (EnemyRank.Elite or EnemyRank.Boss)) return;

        var ahead = enemy.Object.WorldPosition.X - place.X;
        if (Math.Abs(ahead) < BowReach) screen.BT_FireBow(left: ahead < 0);
        var character = enemy.Get<Character>()!;
        if (Math.Abs(ahead) > SwordReach || hero.IsInvulnerable || character.Condition == ConditionState.Frozen) return;
        if (screen.countFrozen > 0) Physics.Press(character.Box.Middle);
        else screen.BT_Invincible();
    }
}
