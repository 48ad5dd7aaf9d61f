namespace Dunmere;

/// <summary>A mark on scene objects, which does nothing by itself.</summary>
public sealed class LeftButtons : Component
{
    public SceneObject? buttonShop;
}
