namespace AdDirector;

/// <summary>Gives a spawned fighter the numbers and looks of a build.</summary>
public sealed class DunmereAdApplyBuildCommand : AdCommand
{
    public string? actorId = DunmereAdCombatActor.HeroId;
    public DunmereAdBuildSnapshot? buildSnapshot;

    public override IEnumerator Execute(AdPlaybackContext context)
    {
        DunmereAdBuildSnapshotApplier.Apply(context.FindFighter(actorId), buildSnapshot);
        yield break;
    }
}
