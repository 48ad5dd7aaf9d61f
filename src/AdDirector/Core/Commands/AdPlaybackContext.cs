namespace AdDirector.Core;

/// <summary>What the commands of one run share: the stage's adapter, the context in force and the actors that were spawned.</summary>
public sealed class AdPlaybackContext(IAdGameAdapter adapter, AdContext? context)
{
    private readonly Dictionary<string, IAdActor> _actors = new(StringComparer.Ordinal);

    public IAdGameAdapter Adapter => adapter;
    public AdContext? Context => context;

    public void RegisterActor(IAdActor? actor)
    {
        if (!string.IsNullOrWhiteSpace(actor?.ActorId)) _actors[actor.ActorId] = actor;
    }

    public bool TryGetActor(string? actorId, [NotNullWhen(true)] out IAdActor? actor) => _actors.TryGetValue(actorId ?? "", out actor);
}
