namespace Engine;

/// <summary>A kind of object that can be made any number of times, such as an enemy.</summary>
public sealed class Template(string name, Func<SceneObject> create)
{
    public string Name { get; } = name;

    public SceneObject Create()
    {
        var made = create();
        made.Template = this;
        return made;
    }

    public override string ToString() => Name;
}
