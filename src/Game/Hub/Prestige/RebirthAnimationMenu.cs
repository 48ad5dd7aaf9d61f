using vendrel;

namespace Dunmere;

/// <summary>The light in which one life ends and the next begins.</summary>
public partial class RebirthAnimationMenu : Menu
{
    public void ShowAndPlay(Action? completed) => completed?.Invoke();
}
