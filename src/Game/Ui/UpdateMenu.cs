using vendrel;

namespace Dunmere;

/// <summary>Asks the player to get the newest version of the game. A forced update has no "later".</summary>
public sealed class UpdateMenu : Menu
{
    private Action? _onUpdate;
    private Action? _onLater;

    public string TitleKey { get; private set; } = "";
    public string BodyKey { get; private set; } = "";
    public bool ShowsLater { get; private set; }

    /// <summary>Sets the prompt up without showing it.</summary>
    public void Configure(string titleKey, string bodyKey, bool showLater, Action? onUpdate, Action? onLater)
    {
        (TitleKey, BodyKey, ShowsLater) = (titleKey, bodyKey, showLater);
        _onUpdate = onUpdate;
        _onLater = showLater ? onLater : null;
    }

    /// <summary>Opens the store. The prompt stays, since the player may come back without the update.</summary>
    public void BT_Update() => _onUpdate?.Invoke();

    public void BT_Later()
    {
        Hide();
        _onLater?.Invoke();
    }
}
