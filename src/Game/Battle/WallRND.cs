namespace Dunmere;

/// <summary>A wall of the arena in all its variants, one of which is shown.</summary>
public partial class WallRND : Component;
