using vendrel;

namespace Dunmere;

/// <summary>
/// A screen whose widgets are a scene of their own. It is loaded while the screen is shown, and gone soon after.
/// </summary>
/// <param name="title">What an error calls the content.</param>
public abstract class ContentSceneMenu<TContent>(string sceneName, string title) : Menu where TContent : Component
{
    private SceneOperation? _awaited;
    private Scene? _scene;

    protected TContent? Content { get; private set; }

    public override void Show()
    {
        base.Show();
        // Also in the frames before the content has come.
        (Object as Widget)?.BlocksInput = true;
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
        // There is one scene, so it has one owner.
        foreach (var other in Scenes.FindAll<ContentSceneMenu<TContent>>().Where(menu => menu != this).ToArray()) other.Hide();
        if (Content is not null) OpenContent(Content);
        else if (Scenes.OperationOn(sceneName) is { } running) Await(running);
        else if (Scenes.Get(sceneName) is not null) Fail("scene already has an owner.");
        else LoadContent();
    }

    /// <summary>The content is on its way in or out.</summary>
    private void Await(SceneOperation running)
    {
        if (_awaited == running) return;
        _awaited = running;
        running.Completed += _ =>
        {
            if (onScene && !IsDestroyed) EnsureContent();
        };
    }

    private void LoadContent()
    {
        try
        {
            _awaited = Scenes.LoadAdditive(sceneName);
            _awaited.Completed += Take;
        }
        catch (InvalidOperationException error)
        {
            Fail("load did not start.", error);
        }
    }

    private void Fail(string what, Exception? cause = null)
    {
        Log.Error(new InvalidOperationException($"{title} {what}", cause));
        Hide();
    }

    private void Take(SceneOperation load)
    {
        _scene = load.Scene;
        if (IsDestroyed || !onScene)
        {
            UnloadScene();
            return;
        }
        if (_scene is not { IsLoaded: true, Roots: [{ } root] } || root.Get<TContent>() is not { } content)
        {
            Fail(_scene is { IsLoaded: true } ? $"must have one inactive {typeof(TContent).Name} root." : "scene failed to load.");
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
        if (_scene is { IsLoaded: true } scene) Scenes.Unload(scene);
        _scene = null;
    }
}
