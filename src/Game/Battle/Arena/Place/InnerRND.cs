namespace Dunmere;

/// <summary>Shows one of several decorations, another one each time.</summary>
public sealed class InnerRND : Component
{
    public List<SceneObject> decos = [];

    protected override void OnCreated()
    {
        var shown = Chance.Range(0, decos.Count);
        for (var i = 0; i < decos.Count; i++) decos[i].Active = i == shown;
    }
}
