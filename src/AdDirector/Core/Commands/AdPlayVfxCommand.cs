/*
 * Hands an effect to the adapter at the marker's position, or at fallbackPosition when no marker
 * is found, without waiting for it.
 */
namespace AdDirector.Core;

/// <summary>Plays an effect on a marker.</summary>
public sealed class AdPlayVfxCommand : AdCommand
{
    public string? vfxId;
    public string? markerId;
    public Vector2 fallbackPosition;

    public override IEnumerator Execute(AdPlaybackContext context)
    {
        context.Adapter.PlayVfx(vfxId, context.Adapter.ResolveTarget(markerId)?.WorldPosition ?? fallbackPosition);
        yield break;
    }
}
