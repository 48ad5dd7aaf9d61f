/*
 * Plays the opening of the finish chest as one routine that starts with the component and runs
 * once. It waits for the hero, rattles, swaps the closed sprite for the open one with its effects,
 * and bounces. The sprites and the renderer are shared with the Finish.
 */
using System.Collections;
using System.Numerics;

namespace Dunmere;

/// <summary>Lets the closed chest at the finish rattle and burst open while the hero runs up to it, before the victory covers it.</summary>
public sealed class BurstingChest(Finish finish) : Component
{
    /// <summary>
    /// The first is a distance in units, the others are seconds.
    /// </summary>
    private const float Notices = 14, Rattles = 0.3f, Bounces = 0.3f;

    protected override void OnStart() => StartRoutine(Open());

    /// <summary>
    /// The chest stands 5 units behind the finish, so 14 before it is 9 before the finish.
    /// </summary>
    private bool IsHeroComing =>
        Master.Current is null && Universe.instance is not { IsWon: true }
            && Targets.Player is { } hero && hero.Object.WorldPosition.X > Object.WorldPosition.X - Notices;

    private IEnumerator Open()
    {
        while (!IsHeroComing) yield return null;
        // Looked at only now, when the hero comes: any sprite but the closed one ends the routine
        // without a burst.
        if (finish.chest is not { } chest || chest.Sprite != finish.closed) yield break;
        SoundManager.Play(Sounds.ChestRattle, at: Object.WorldPosition);
        for (var age = 0f; age < Rattles; age += Clock.DeltaTime)
        {
            // One swing lasts about 0.1 seconds, which makes about three in the rattle.
            Object.Rotation = 8 * MathF.Sin(age * 60);
            yield return null;
        }
        (Object.Rotation, chest.Sprite) = (0, finish.open);
        var lid = Object.WorldPosition + new Vector2(0, 1.6f);
        SoundManager.Play(Sounds.ChestOpen, at: lid);
        Flares.Current?.Show(FighterArt.Ring, FlareKind.Ring, lid, 1.2f);
        Flares.Current?.Show(FlareArt.Star, FlareKind.Star, lid, 1.6f);
        Falls.Scatter(18, lid);
        for (var age = 0f; age < Bounces; age += Clock.DeltaTime)
        {
            // Where the bump is 1 the chest is 0.9 wide and 1.3 high.
            Object.Scale = Vector2.One + new Vector2(-0.1f, 0.3f) * Ease.Bump(age / Bounces);
            yield return null;
        }
        // The last frame seldom falls on the very end, so the size is set exactly.
        Object.Scale = Vector2.One;
    }
}
