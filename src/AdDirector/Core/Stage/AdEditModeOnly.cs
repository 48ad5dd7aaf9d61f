namespace AdDirector.Core;

/// <summary>Marks a guide of the stage's author, which must never be seen in a capture.</summary>
public sealed class AdEditModeOnly : Component
{
    protected override void OnEnabled() => Object.Active = false;
}
