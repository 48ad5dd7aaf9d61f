using vendrel;

namespace Dunmere;

/// <summary>The button that ends a moving story early. It works once.</summary>
public sealed class SkipMenu : Menu
{
    private bool _pressed;

    protected override SceneObject Layout() => new Widget("Skip")
    {
        Children = { new Button("skip", BT_Skip) { Anchor = Anchor.BottomRight, Margin = 40 } },
    };

    public void BT_Skip()
    {
        if (_pressed) return;
        _pressed = true;
        SoundManager.StopAll();
        DataManager.instance?.Click();
        MenuManager.instance.Alive()?.UnloadCartoon();
    }
}
