namespace Dunmere;

/// <summary>Advertisements and what they pay.</summary>
public sealed class AdsSubsystem : Subsystem
{
    public override void AddObjects(Scene scene) => scene.Add(new SceneObject("Ads") { Components = { new DunmereAdActions() } });
}
