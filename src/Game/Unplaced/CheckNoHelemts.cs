namespace Dunmere;

/// <summary>Shows one thing before the chest of drawers was found, and another one afterwards.</summary>
public sealed class CheckNoHelemts : Component
{
    public SceneObject? noHelmets, helmets;

    protected override void OnEnabled()
    {
        if (helmets is not null) helmets.Active = Logic.FoundComode;
        if (noHelmets is not null) noHelmets.Active = !Logic.FoundComode;
    }
}
