using System.Collections;
using System.Numerics;

namespace Dunmere;

public enum MasterPhase { Waits, Enters, Fights, Falls, Gone }

/// <summary>
/// Makes an event of whoever is placed with the rank of a boss. He waits above the picture, comes down before the hero and
/// roars, lets nobody pass, and takes his time to fall. The battle screen shows his name and his health meanwhile.
/// </summary>
public sealed class Master(EnemyKind kind) : Component
{
    /// <summary>The passages of the boss's music. The masters have them in turn, from stage to stage.</summary>
    public static readonly IReadOnlyList<string> Passages = ["fight", "duel", "last"];

    /// <summary>How far beyond his place the hero gets while he lives. The finish must lie behind that.</summary>
    public const float Bars = 4;

    private const float Notices = 10.5f, Above = 14, Yields = 2, Drops = 0.4f, Crouches = 0.25f, Roars = 1.1f;

    private static Master? _current;

    private Vector2 _place;

    /// <summary>The master who has shown himself and is not gone yet.</summary>
    public static Master? Current => _current is { IsActiveAndEnabled: true, Phase: not MasterPhase.Gone } ? _current : null;

    public EnemyKind Kind { get; } = kind;
    public MasterPhase Phase { get; private set; }
    public FighterHealth Health { get; private set; } = null!;

    protected override void OnStart()
    {
        Enabled = Get<Enemy>() is { rank: EnemyRank.Boss };
        if (!Enabled) return;
        Health = Get<FighterHealth>()!;
        Health.Died += Fall;
        (Health.KnockbackDistance, Health.Bar!.VisibleSeconds) = (0, 0);
        Get<Character>()!.VanishDelay = Falls.SlowSeconds;
        _place = Object.WorldPosition;
        Object.WorldPosition += new Vector2(0, Above);
        Get<Body>()!.Enabled = Get<Brain>()!.Enabled = false;
    }

    protected override void OnDestroyed()
    {
        if (_current == this) _current = null;
    }

    protected override void OnPhysicsStep()
    {
        if (Phase > MasterPhase.Fights || Targets.Player?.Object is not { } hero) return;
        if (Phase == MasterPhase.Waits && hero.WorldPosition.X > _place.X - Notices) StartRoutine(Enter());
        // A long fight would otherwise drift over the finish.
        KeepBefore(Object, _place.X + Yields);
        if (Phase != MasterPhase.Waits) KeepBefore(hero, _place.X + Bars);

        static void KeepBefore(SceneObject o, float x)
        {
            if (o.WorldPosition.X > x) o.WorldPosition = o.WorldPosition with { X = x };
        }
    }

    private IEnumerator Enter()
    {
        (_current, Phase) = (this, MasterPhase.Enters);
        MusicAddressableRuntime.Play(MusicTrackId.Boss, Passages[(EnemiesBalancer.instance?.StageToUse ?? 0) % Passages.Count]);
        for (var age = 0f; age < Drops; age += Clock.DeltaTime)
        {
            Object.WorldPosition = _place + new Vector2(0, Above * (1 - age * age / (Drops * Drops)));
            yield return null;
        }
        Object.WorldPosition = _place;
        Get<Body>()!.Enabled = true;
        new QuakeFeedback().Play(_place);
        var me = Get<Character>()!;
        me.Model!.Get<CharacterRig>()!.ShowLanding();
        yield return Wait.Seconds(Crouches);
        if (!me.IsAlive) yield break;
        me.Animator!.Play(Weapon.Ready);
        Roar.Of(me);
        yield return Wait.Seconds(Roars);
        if (!me.IsAlive) yield break;
        me.Animator.Release(Weapon.Ready);
        (Phase, Get<Brain>()!.Enabled) = (MasterPhase.Fights, true);
    }

    private void Fall()
    {
        Phase = MasterPhase.Falls;
        Get<Body>()!.Stop();
        SoundManager.StopAll(SoundTrack.Music, fade: Falls.SlowSeconds);
        Schedule("Gone", () => Phase = MasterPhase.Gone, Falls.SlowSeconds);
    }
}
