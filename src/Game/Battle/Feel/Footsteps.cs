/*
 * Turns what the Body and the Character report each frame into sounds and dust, without moving the
 * fighter. A change of ground contact leads to Land or Leap, and running on the ground leads to
 * Walk, which keeps its own beat. Wading sets and clears Pool from outside; while it is set, steps
 * splash and no dust rises.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>Steps, jumps and landings, to be heard and seen in the dust.</summary>
public sealed class Footsteps : Component
{
    /// <summary>Seconds from one foot to the other, as the running figure sets them down.</summary>
    private const float Pace = 0.18f;

    private Body _body = null!;
    private Character _character = null!;
    /// <summary>
    /// Seconds left until the next step is heard; it runs down only while he runs on the ground.
    /// </summary>
    private float _next;
    private bool _wasGrounded = true;
    /// <summary>
    /// The lowest vertical speed since he left the ground, kept because Land runs only after
    /// contact is made.
    /// </summary>
    private float _fall;

    /// <summary>What he wades in, if anything.</summary>
    public Wading? Pool;

    protected override void OnCreated()
    {
        _body = Get<Body>()!;
        _character = Get<Character>()!;
    }

    protected override void OnFrame()
    {
        if (_body.IsGrounded != _wasGrounded)
        {
            _wasGrounded = _body.IsGrounded;
            // Leaving the ground at an upward speed of 1 or less, as over an edge, makes no sound
            // of a jump.
            if (_wasGrounded) Land();
            else if (_body.Velocity.Y > 1) Leap();
        }
        if (!_wasGrounded) _fall = MathF.Min(_fall, _body.Velocity.Y);
        else if (_character is { Movement: MovementState.Run, Condition: ConditionState.Normal }) Walk();
    }

    private void Walk()
    {
        if ((_next -= Clock.DeltaTime) > 0) return;
        _next += Pace;
        // After a frame longer than a whole pace the missed steps are dropped, or they would
        // follow in a burst.
        if (_next < 0) _next = Pace;
        if (Pool is not null)
        {
            // Water doubles the gap: 0.36 seconds between steps.
            _next += Pace;
            Pool.Splash(Object.WorldPosition.X + 0.6f * _character.Side, drops: 3);
            return;
        }
        SoundManager.Play(Floor.Under(_character.Box) switch
        {
            GroundMaterial.Wood => Sounds.StepWood,
            GroundMaterial.Stone => Sounds.StepStone,
            _ => Sounds.StepGrass,
        }, at: Object.WorldPosition);
        Dust(1, 0.55f, -0.5f);
    }

    private void Leap()
    {
        SoundManager.Play(Sounds.Jump, at: Object.WorldPosition);
        Dust(2, 0.8f, -0.3f);
    }

    private void Land()
    {
        // Lets the first running frame after a landing sound a step at once.
        _next = 0;
        // A step down the kerb is no landing.
        if (_fall < -6)
        {
            SoundManager.Play(Sounds.Land, at: Object.WorldPosition);
            _character.Model?.Get<CharacterRig>()?.ShowLanding();
            Dust(4, 0.9f, 0);
        }
        _fall = 0;
    }

    private void Dust(int count, float size, float behind)
    {
        if (Pool is not null || Flares.Current is not { } flares) return;
        for (var i = 0; i < count; i++)
            flares.Show(FlareArt.Dust, FlareKind.Dust, Object.WorldPosition + new Vector2(behind * _character.Side, 0.15f), size);
    }
}
