namespace Dunmere;

/// <summary>The rules of loot, gear and prices.</summary>
public sealed class EconomySubsystem : Subsystem
{
    public override void Reset() => DataManager.ResetStatics();

    public override void AddObjects(Scene scene) => scene.Add(new SceneObject("DataManager") { Components = { DataManager.Authored() } });
}
