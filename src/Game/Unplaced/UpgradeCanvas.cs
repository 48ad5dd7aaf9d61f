using System.Collections;

namespace Dunmere;

/// <summary>Brings up a menu a second after it was asked for.</summary>
public sealed class UpgradeCanvas(SceneObject upgradeMenu) : Component
{
    public bool menuOnScene;

    public void ShowMenu()
    {
        menuOnScene = true;
        StartRoutine(ShowLater());
    }

    private IEnumerator ShowLater()
    {
        yield return Wait.Seconds(1);
        upgradeMenu.Active = true;
    }
}
