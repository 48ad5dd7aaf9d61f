namespace AdDirector.Core;

/// <summary>Puts an actor on a marker, for later commands to move.</summary>
public sealed class AdSpawnActorCommand : AdCommand
{
    public string? actorInstanceId = "hero";
    public string? prefabId;
    public string? markerId;
    public Vector2 fallbackPosition;

    /// <summary>Degrees, counter-clockwise: a flat world has only this one axis.</summary>
    public float eulerRotation;

    public override IEnumerator Execute(AdPlaybackContext context)
    {
        var (position, rotation) = (fallbackPosition, eulerRotation);
        if (context.Adapter.ResolveTarget(markerId)?.WorldMatrix is { } place)
            (position, rotation) = (place.Translation, float.RadiansToDegrees(MathF.Atan2(place.M12, place.M11)));
        context.RegisterActor(context.Adapter.SpawnActor(actorInstanceId, prefabId, position, rotation));
        yield break;
    }
}
