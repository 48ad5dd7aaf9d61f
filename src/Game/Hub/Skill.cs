namespace Dunmere;

/// <summary>A tile of the hub that shows one skill.</summary>
public partial class Skill : Component
{
    /// <summary>Rebuilds all texts of the tile.</summary>
    public void ManualUpdate() { }
}
