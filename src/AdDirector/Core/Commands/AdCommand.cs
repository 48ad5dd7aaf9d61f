namespace AdDirector.Core;

/// <summary>One scripted step of a stage. It keeps nothing of a run, so the same command may stand in many lists.</summary>
public abstract class AdCommand
{
    public string? commandId;
    public string? note;

    public abstract IEnumerator Execute(AdPlaybackContext context);
}
