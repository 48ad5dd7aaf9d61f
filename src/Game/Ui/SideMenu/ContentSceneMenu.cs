using vendrel;

namespace Dunmere;

/// <summary>
/// A screen whose widgets are a scene of their own. It is loaded while the screen is shown, and gone soon after.
/// </summary>
public abstract class ContentSceneMenu<TContent>(string sceneName) : Menu where TContent : Component
{
    private SceneOperation? _operation;
    private Scene? _scene;

    protected TContent? Content { get; private set; }

    public override void Show()
    {
        base.Show();
        EnsureContent();
    }

    public override void Hide()
    {
        base.Hide();
        ReleaseContent();
    }

    protected override void OnDisabled()
    {
        onScene = false;
        ReleaseContent();
    }

    /// <summary>The content has arrived, or is shown again.</summary>
    protected abstract void OpenContent(TContent content);

    private void EnsureContent()
    {
        if (Content is not null)
        {
            OpenContent(Content);
            return;
        }
        if (_operation is { IsDone: false })
        {
            // The content is on its way in or out.
            _operation.Completed += _ =>
            {
                if (onScene && !IsDestroyed) EnsureContent();
            };
            return;
        }
        try
        {
            _operation = Scenes.LoadAdditive(sceneName);
            _operation.Completed += Take;
        }
        catch (InvalidOperationException error)
        {
            Log.Error(error);
            Hide();
        }
    }

    private void Take(SceneOperation load)
    {
        _scene = load.Scene;
        if (IsDestroyed || !onScene)
        {
            UnloadScene();
            return;
        }
        if (_scene is not { Roots: [{ } root] } || root.Get<TContent>() is not { } content)
        {
            Log.Error($"{sceneName} must have one inactive {typeof(TContent).Name} root.");
            Hide();
            return;
        }
        Content = content;
        Object.Children.Add(root);
        OpenContent(content);
        root.Active = true;
    }

    private void ReleaseContent()
    {
        if (Content is { } old)
        {
            Content = null;
            old.Object.Active = false;
            old.Object.Destroy();
        }
        UnloadScene();
    }

    private void UnloadScene()
    {
        if (_scene is { IsLoaded: true } scene) _operation = Scenes.Unload(scene);
        _scene = null;
    }
}
