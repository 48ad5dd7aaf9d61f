/*
 * Shows the perk tree, whose widgets live in a scene that is loaded when the menu opens and
 * unloaded when it closes. Show leads to EnsureContent, which starts the load or waits for a
 * running operation, and CompleteLoad puts the loaded root into the scroll area. OnDisabled leads
 * to ReleaseContent, which takes it all apart. The static fields are shared by all menus of this
 * type, so that one scene operation runs at a time and one menu owns the scene.
 */
using vendrel;

namespace Dunmere;

/// <summary>The screen with the tree of perks. The tree is a scene of its own, and there only while the screen is shown.</summary>
public sealed partial class PrestigeMenu : Menu
{
    public const string ContentScenePath = "PrestigeContent";

    private static SceneOperation? pendingSceneOperation;
    private static PrestigeMenu? sceneOwner;

    /// <summary>
    /// The operation that this menu has already subscribed to, so that repeated calls of
    /// EnsureContent don't add a second handler.
    /// </summary>
    private SceneOperation? waitingForOperation;
    private PrestigeMenuContent? content;
    private Scene? contentScene;

    /// <summary>At first the roots are in view.</summary>
    private (float Across, float Up) savedPosition = (0.5f, 0);

    public static void ResetSceneOwnership() => (pendingSceneOperation, sceneOwner) = (null, null);

    public override void Show()
    {
        base.Show();
        SoundManager.Play(Sounds.PanelOpen);
        if (PrestigeManager.Instance.Alive() is { } manager)
        {
            manager.tooltip = _tooltip;
            manager.ClearSelection();
        }
        EnsureContent();
    }

    public void BT_Close()
    {
        DataManager.instance?.Click();
        Hide();
    }

    protected override void OnDisabled()
    {
        onScene = false;
        ReleaseContent();
    }

    private void EnsureContent()
    {
        // Another menu gives up the scene first. Its unloading then becomes the pending operation,
        // which the code below waits for.
        if (sceneOwner != this) sceneOwner.Alive()?.Hide();
        if (content is not null) return;
        if (pendingSceneOperation is { } pending)
        {
            if (waitingForOperation == pending) return;
            waitingForOperation = pending;
            // Starts over instead of loading at once, as the finished operation may have been
            // followed by another, such as the unloading of a scene that came too late.
            pending.Completed += done =>
            {
                if (waitingForOperation == done) waitingForOperation = null;
                if (!IsDestroyed && onScene) EnsureContent();
            };
            return;
        }
        Guard(() =>
        {
            if (Scenes.Get(ContentScenePath) is not null)
                throw new InvalidOperationException("Prestige content scene already has an owner.");
            sceneOwner = this;
            pendingSceneOperation = Scenes.LoadAdditive(ContentScenePath);
            pendingSceneOperation.Completed += CompleteLoad;
        });
    }

    private void CompleteLoad(SceneOperation operation)
    {
        Forget(operation);
        // The menu was closed while the scene was loading, so nobody would release it later: it
        // goes at once.
        if (IsDestroyed || !onScene)
        {
            UnloadContentScene(operation.Scene);
            return;
        }
        // Set ahead of the checks, so that when one fails, the Hide in Guard can still unload the
        // scene through ReleaseContent.
        contentScene = operation.Scene;
        Guard(() =>
        {
            if (contentScene is not { IsLoaded: true }) throw new InvalidOperationException("Prestige content scene failed to load.");
            if (contentScene.Roots is not [PrestigeMenuContent root])
                throw new InvalidOperationException("Prestige content requires one inactive PrestigeMenuContent root.");
            boardScroll.Content = content = root;
            (connectionDrawer.buttonsRoot, connectionDrawer.linesRoot) = (root.buttonsRoot, root.linesRoot);
            PrestigeManager.Instance.Alive()?.BindView(root);
            root.Active = true;
            // The layout is forced before the scroll position is restored, because the position is
            // a share of the content's extent, which has to be known by then.
            boardScroll.LayoutNow();
            (boardScroll.HorizontalPosition, boardScroll.VerticalPosition) = savedPosition;
        });
    }

    private void ReleaseContent()
    {
        if (sceneOwner == this) sceneOwner = null;
        if (content is not null)
        {
            // Read while the tree is still in the scroll area. A menu closed before its tree
            // arrived keeps the position from the time before.
            savedPosition = (boardScroll.HorizontalPosition, boardScroll.VerticalPosition);
            PrestigeManager.Instance.Alive()?.UnbindView(content);
            connectionDrawer.ReleaseView();
            boardScroll.Content = content = null;
        }
        UnloadContentScene(contentScene);
        contentScene = null;
    }

    private static void UnloadContentScene(Scene? scene)
    {
        if (scene is not { IsLoaded: true }) return;
        pendingSceneOperation = Scenes.Unload(scene);
        pendingSceneOperation.Completed += Forget;
    }

    private static void Forget(SceneOperation operation)
    {
        // Clears only its own operation, so that a late call can't wipe out a newer one that
        // others wait for.
        if (pendingSceneOperation == operation) pendingSceneOperation = null;
    }

    /// <summary>A screen without its tree is of no use: it closes, and may be opened again.</summary>
    private void Guard(Action step)
    {
        // Catches InvalidOperationException alone, the type thrown by the checks in the steps.
        // Other exceptions go on to the caller.
        try
        {
            step();
        }
        catch (InvalidOperationException error)
        {
            Log.Error(error.Message, error);
            Hide();
        }
    }
}
