/*
 * Each late frame finds the target, chooses a horizontal offset, eases towards that offset and
 * then eases the camera towards the resulting place. Enabling first takes over the settings of the
 * active segment's context, if that asks for it, and forgets the old target and offsets. Until a
 * target has been followed for one frame, snapUntilTargetFound can make both easings jump.
 */
namespace AdDirector;

/// <summary>Keeps its camera on one actor. The context of the video's format may say how.</summary>
public sealed class DunmereAdCameraFollow : Component
{
    public DunmereAdAdapter? adapter;
    public string? targetActorId = DunmereAdCombatActor.HeroId;
    public Vector2 offset = new(1.25f, 1.25f);
    public bool mirrorOffsetXByTargetFacing;

    /// <summary>Rates a second; 0 jumps.</summary>
    public float offsetSharpness = 10, followSharpness = 8;

    public bool snapUntilTargetFound = true;

    /// <summary>While he fights one of <see cref="pairFraming"/>, and after that until he walks on, that one's offset counts.</summary>
    public bool centerCombatPair;

    public List<PairFraming> pairFraming = [];

    private DunmereAdCombatActor? _target;
    private float? _heldPairOffset, _currentOffsetX;

    protected override void OnEnabled()
    {
        if (this.FindNearest<AdSegmentPlayer>()?.ActiveContext?.camera is not { applyFollowSettings: true } asked) return;
        // A blank id leaves the target set on the component; the other settings are taken over as
        // they come.
        if (!asked.followTargetActorId.IsBlank()) targetActorId = asked.followTargetActorId;
        (offset, mirrorOffsetXByTargetFacing) = (asked.followOffset, asked.mirrorFollowOffsetXByTargetFacing);
        (offsetSharpness, followSharpness) = (Math.Max(asked.followOffsetSharpness, 0), Math.Max(asked.followSharpness, 0));
        (snapUntilTargetFound, _target, _heldPairOffset, _currentOffsetX) = (asked.snapFollowUntilTargetFound, null, null, null);
    }

    protected override void OnLateFrame()
    {
        // Without a target the camera stays where it is, the search runs again next frame, and the
        // snap remains pending.
        if ((_target = _target.Alive() ?? FindTarget()) is not { } target) return;
        // A pair's offset wins and isn't mirrored. Mirroring drops the sign of offset.X, so facing
        // alone decides the side.
        var wanted = PairOffset(target) ?? (mirrorOffsetXByTargetFacing ? Math.Abs(offset.X) * target.FacingSign : offset.X);
        _currentOffsetX = float.Lerp(_currentOffsetX ?? wanted, wanted, StepOf(offsetSharpness));
        var place = target.Object.WorldPosition + offset with { X = _currentOffsetX.Value };
        Object.WorldPosition = Vector2.Lerp(Object.WorldPosition, place, StepOf(followSharpness));
        snapUntilTargetFound = false;
    }

    /// <summary>
    /// The exponential makes the easing independent of the frame rate: at sharpness 8 a step of
    /// 1/60 second covers about 12.5 percent of the rest, and two of them as much as one of 1/30.
    /// </summary>
    private float StepOf(float sharpness) => snapUntilTargetFound || sharpness <= 0 ? 1 : 1 - MathF.Exp(-sharpness * Clock.DeltaTime);

    private DunmereAdCombatActor? FindTarget() => (adapter ??= this.FindNearest<DunmereAdAdapter>())?.actorRoot
        ?.AllInChildren<DunmereAdCombatActor>().FirstOrDefault(actor => actor.actorId == targetActorId);

    private float? PairOffset(DunmereAdCombatActor target)
    {
        if (!centerCombatPair) return null;
        if (!target.IsAlive || target.Get<DunmereAdHeroRouteBrain>() is not { } brain) return _heldPairOffset;
        // An opponent without an entry clears the held offset, which brings the ordinary one back.
        if (brain.CurrentTarget.IsFighting())
            _heldPairOffset = pairFraming.Find(pair => pair.opponent == brain.CurrentTarget)?.centerOffsetX;
        else if (brain.IsMoving) _heldPairOffset = null;
        return _heldPairOffset;
    }

    public sealed record PairFraming(DunmereAdCombatActor? opponent, float centerOffsetX);
}
