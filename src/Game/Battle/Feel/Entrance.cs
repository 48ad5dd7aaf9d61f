using System.Numerics;

namespace Dunmere;

/// <summary>Nobody is just there all of a sudden: who comes in the middle of a battle springs out of a cloud of dust.</summary>
public static class Entrance
{
    public static void Show(Enemy? enemy)
    {
        if (enemy is null) return;
        var at = enemy.Object.WorldPosition;
        enemy.Object.GetInChildren<CharacterRig>()?.SpringUp();
        SoundManager.Play(Sounds.Rustle, at: at);
        if (Flares.Current is not { } flares) return;
        for (var i = 0; i < 8; i++) flares.Show(FlareArt.Dust, FlareKind.Dust, at + new Vector2(0, 0.3f + i * 0.2f), 2);
        flares.Show(FighterArt.Alarm, FlareKind.Number, at + new Vector2(0, (enemy.Get<Collider>()?.Size.Y ?? 0) + 1));
    }
}
