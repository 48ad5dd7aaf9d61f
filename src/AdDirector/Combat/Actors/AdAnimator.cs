namespace AdDirector;

public enum AdParameterType { Float, Int, Bool, Trigger }

/// <summary>
/// A figure's motions behind typed parameters and named states, which is how staged actors speak to every kind of figure. A write
/// to a parameter that isn't there, or has another type, is skipped.
/// </summary>
public sealed class AdAnimator(Animator motions) : Component
{
    private readonly Dictionary<string, Parameter> _parameters = new(StringComparer.Ordinal);

    public Animator Motions => motions;

    /// <summary>The motion between the others for each state in which a figure can stay. Any other state is a motion of its name.</summary>
    public Dictionary<string, string> RestingStates { get; } = new(StringComparer.Ordinal);

    public float Speed { get => motions.Speed; set => motions.Speed = value; }

    /// <summary>The hero, who punches while he has no sword.</summary>
    public static AdAnimator ForHero(CharacterRig rig)
    {
        var motions = rig.Animator;
        return new AdAnimator(motions) { RestingStates = { ["Ravo"] = "Idle" } }
            .With("Ravo", AdParameterType.Bool)
            .With("Walking", AdParameterType.Bool, isOn => motions.Rest = isOn != 0 ? "Run" : "Idle")
            .With("Slash", AdParameterType.Trigger, _ => motions.Play(rig.IsBare(RigLayer.MeleeWeapon1H) ? "Punch" : "Strike"))
            .With("SimpleBowShot", AdParameterType.Trigger, _ => motions.Play("Shoot"))
            .With("Death", AdParameterType.Trigger, _ => motions.Play("Death"));
    }

    /// <param name="attack">The motion with which this one strikes or shoots.</param>
    public static AdAnimator ForMonster(CharacterRig rig, string attack = "Strike")
    {
        var motions = rig.Animator;
        return new AdAnimator(motions) { RestingStates = { ["Ravo"] = "Idle" } }
            .With(DunmereAdCombatActor.MonsterStateParameter, AdParameterType.Int,
                state => motions.Rest = state == DunmereAdCombatActor.MonsterRunState ? "Run" : "Idle")
            .With(DunmereAdCombatActor.MonsterActionParameter, AdParameterType.Bool)
            .With("Attack", AdParameterType.Trigger, _ => motions.Play(attack))
            .With("Death", AdParameterType.Trigger, _ => motions.Play("Death"));
    }

    /// <summary>Declares a parameter; <paramref name="written"/> hears every write, a bool as 0 or 1.</summary>
    public AdAnimator With(string name, AdParameterType type, Action<float>? written = null)
    {
        _parameters[name] = new Parameter(type, written);
        return this;
    }

    public bool Has(string? name, AdParameterType type) => Find(name)?.Type == type;
    public bool SetFloat(string? name, float value) => Write(name, AdParameterType.Float, value);
    public bool SetInt(string? name, int value) => Write(name, AdParameterType.Int, value);
    public bool SetBool(string? name, bool value) => Write(name, AdParameterType.Bool, value ? 1 : 0);
    public bool Fire(string? name) => Write(name, AdParameterType.Trigger, 1);

    /// <summary>A figure glides from any pose into the next by itself.</summary>
    public void CrossFade(string? state)
    {
        if (state.IsBlank()) return;
        if (RestingStates.TryGetValue(state, out var resting)) motions.Rest = resting;
        else motions.Play(state);
    }

    /// <summary>From its start, whatever is playing.</summary>
    public void Force(string? state)
    {
        if (state.IsBlank()) return;
        motions.Rebind();
        CrossFade(state);
    }

    /// <summary>A parameter's value for a line of the log.</summary>
    public string Describe(string? name) => name.IsBlank() ? "-" : Find(name) switch
    {
        null => "missing",
        { Type: AdParameterType.Float, Value: var value } => Invariant($"{value:0.00}"),
        { Type: AdParameterType.Int, Value: var value } => Invariant($"{(int)value}"),
        { Type: AdParameterType.Bool, Value: var value } => (value != 0).ToString(),
        _ => "trigger",
    };

    private Parameter? Find(string? name) => _parameters.GetValueOrDefault(name ?? "");

    private bool Write(string? name, AdParameterType type, float value)
    {
        if (Find(name) is not { } parameter || parameter.Type != type) return false;
        parameter.Value = value;
        parameter.Written?.Invoke(value);
        return true;
    }

    private sealed record Parameter(AdParameterType Type, Action<float>? Written)
    {
        public float Value;
    }
}
