/*
 * Registers the scene that holds the perk board and adds the object that carries the
 * PrestigeManager to a given scene. Reset hands over to PrestigeMenu.ResetSceneOwnership.
 */
namespace Dunmere;

/// <summary>Rebirths, and the perks that they pay for.</summary>
public sealed class PrestigeSubsystem : Subsystem
{
    public override void Reset() => PrestigeMenu.ResetSceneOwnership();

    public override void Install() =>
        Scenes.Define(PrestigeMenu.ContentScenePath, static scene => scene.Add(PrestigeMenuContent.Authored()));

    public override void AddObjects(Scene scene) => scene.Add(new SceneObject("PrestigeManager")
    {
        Components =
        {
            new PrestigeManager
            {
                // The field is nullable, so code that reads settings has to cope with there being
                // none.
                settings = AssetFiles.ReadOrNone<PrestigeSettingsSO>("settings/rebirth.json"),
                perkPurchaseSound = Sounds.Perk,
            },
        },
    });
}
