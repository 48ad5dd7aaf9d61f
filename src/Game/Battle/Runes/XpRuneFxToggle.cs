/*
 * Shows or hides fxObject with the experience boost, each time RuneEffect calls Show.
 */
namespace Dunmere;

/// <summary>Switches the stars of the rune of wisdom.</summary>
public sealed class XpRuneFxToggle : RuneEffect
{
    public SceneObject? fxObject;
    public bool activeWhenEnabled = true;

    protected override bool IsRuneActive => Boosters.IsXpBoostActive;

    public static void RefreshAll() => RefreshAll<XpRuneFxToggle>();

    /// <summary>
    /// With activeWhenEnabled = false the object shows while the boost is off.
    /// </summary>
    protected override void Show(bool isOn) => fxObject?.Active = isOn == activeWhenEnabled;
}
