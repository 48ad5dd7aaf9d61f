using System.Numerics;

namespace Dunmere.Balance;

/// <summary>
/// What a player does in a battle, each time that he looks up. He keeps his arrows for elites and masters, and answers a rage with
/// ice or, just before it breaks loose, with the dome. Near his end he uses all that is left.
/// </summary>
public sealed class BattleHand(GameMenu screen, double secondsBetweenLooks)
{
    private const float BowReach = 10, SwordReach = 6, SameFloor = 1.5f;

    /// <summary>How far the enemy has gathered himself when the answer comes.</summary>
    private const float Answers = 0.75f;

    private double _nextLook;

    /// <summary>Called in each frame of the battle.</summary>
    public void Act()
    {
        if (Clock.Time < _nextLook) return;
        _nextLook = Clock.Time + secondsBetweenLooks;
        if (screen is { countArrow: 0, countFrozen: 0, countInvincible: 0 } || Universe.instance?.player is not { } hero) return;
        var place = hero.Object.WorldPosition;
        var isNearEnd = hero.Get<Distress>()!.IsLow;
        var enemy = Scenes.FindAll<Enemy>()
            .Where(e => !e.obstacle && e.Get<Character>()!.IsAlive && Math.Abs(e.Object.WorldPosition.Y - place.Y) < SameFloor)
            .Where(e => isNearEnd || e.rank != EnemyRank.Normal)
            .MinBy(e => Vector2.Distance(e.Object.WorldPosition, place));
        if (enemy is null) return;

        var ahead = enemy.Object.WorldPosition.X - place.X;
        if (Math.Abs(ahead) < BowReach) screen.BT_FireBow(left: ahead < 0);
        var character = enemy.Get<Character>()!;
        if (hero.Get<FighterHealth>()!.IsInvulnerable || character.Condition == ConditionState.Frozen) return;
        var brain = enemy.Get<Brain>()!;
        var rages = brain.Action<Rage>() is not null;
        if (!(rages ? Gather.ShareOf(brain) > Answers : isNearEnd && Math.Abs(ahead) < SwordReach)) return;
        if (screen.countFrozen > 0) Physics.Press(character.Box.Middle);
        else screen.BT_Invincible();
    }
}
