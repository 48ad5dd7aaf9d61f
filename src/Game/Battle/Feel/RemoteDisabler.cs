namespace Dunmere;

/// <summary>Lets the remote values decide whether numbers fly off a fighter.</summary>
public sealed class RemoteDisabler : Component
{
    public bool isPlayer;

    protected override void OnCreated()
    {
        if (Get<HitFeel>() is { } feel && DunmereRemoteTuning.instance is { } tuning)
            feel.ShowsNumbers = isPlayer ? tuning.TextDefenceHelper : tuning.TextPointHelper;
    }
}
