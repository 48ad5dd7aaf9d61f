/*
 * Relays the help's buttons to its content: each handler clicks, then turns a page or hides the
 * menu. OpenContent binds the content to this menu and to the battle menu, if there is one, before
 * it opens the first page.
 */
namespace Dunmere;

/// <summary>The help: pages that explain the fight, the skills and the village.</summary>
public sealed class HelpMenu() : ContentSceneMenu<HelpMenuContent>(ContentScene, "Help content")
{
    public const string ContentScene = "HelpContent";

    public void BT_Next()
    {
        DataManager.instance?.Click();
        Content?.NextPage();
    }

    public void BT_Prev()
    {
        DataManager.instance?.Click();
        Content?.PreviousPage();
    }

    public void BT_Close()
    {
        DataManager.instance?.Click();
        Hide();
    }

    protected override void OpenContent(HelpMenuContent content)
    {
        content.Bind(this, MenuManager.instance.Alive()?.gameMenu as GameMenu);
        content.Open(DunmereRemoteTuning.instance is { TextDefenceHelper: true });
    }
}
