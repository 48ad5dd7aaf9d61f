namespace Dunmere;

/// <summary>A hint that is shown the first five times on a device, and never again.</summary>
public sealed class SceIconButton(SceneObject icon) : Component
{
    private const string ShownKey = "IceButton";
    private const int Times = 5;

    public void ShowIcon()
    {
        var shown = Prefs.GetInt(ShownKey);
        icon.Active = shown < Times;
        if (icon.Active) Prefs.SetInt(ShownKey, shown + 1);
    }
}
