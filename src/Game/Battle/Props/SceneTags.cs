namespace Dunmere;

// Marks on scene objects: other tools look for them by name, and they do nothing by themselves.
public sealed class CheckWebgl : Component;

public sealed class LocalisedFloatingText : Component;

public sealed class LeftButtons : Component
{
    public SceneObject? buttonShop;
}
