namespace Dunmere;

public sealed partial class UpgraderMenu
{
    /// <summary>Opens the skills.</summary>
    public void BT_Tab2(bool isSilent) { }
}
