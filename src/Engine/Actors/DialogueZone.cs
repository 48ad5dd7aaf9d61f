namespace Engine;

/// <summary>A place where somebody has something to say.</summary>
public sealed class DialogueZone : Component
{
    public List<string> Lines = [];
}
