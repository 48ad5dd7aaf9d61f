namespace Dunmere;

/// <summary>Lives for the whole run, to give a weak phone a lighter picture. On a desktop there is nothing to switch.</summary>
public sealed class DevicePerformanceSwitcher : Component
{
    protected override void OnCreated() => Scenes.Keep(Object);
}
