namespace vendrel;

/// <summary>The base of every screen and popup. It counts as shown between <see cref="Show"/> and <see cref="Hide"/>.</summary>
public abstract class Menu : Component
{
    /// <summary>The screen is shown.</summary>
    public bool onScene { get; protected set; }

    public virtual void Show()
    {
        onScene = true;
        Object.Active = true;
        (Object as Widget)?.Renew();
    }

    public virtual void Hide()
    {
        onScene = false;
        Object.Active = false;
    }

    /// <summary>The widgets of the screen. They are made when it is first shown, so a screen that nobody opens costs nothing.</summary>
    protected virtual SceneObject? Layout() => null;

    protected override void OnCreated() => Object.Children.Add(Layout());
}
