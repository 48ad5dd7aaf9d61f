namespace Engine;

/// <summary>Has the present state lasted that long?</summary>
public sealed class StateTime(float seconds) : BrainDecision
{
    public override bool Decide(Brain brain) => brain.TimeInState >= seconds;
}
