namespace AdDirector.Core;

/// <summary>Lets seconds of game time pass.</summary>
public sealed class AdWaitCommand : AdCommand
{
    public float duration = 0.25f;

    public override IEnumerator Execute(AdPlaybackContext context) => For(duration);

    /// <summary>A wait that costs no frame when there is nothing to wait for.</summary>
    public static IEnumerator For(float seconds)
    {
        if (seconds > 0) yield return Wait.Seconds(seconds);
    }
}
