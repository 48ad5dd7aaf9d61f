namespace Dunmere;

/// <summary>The world behind and below a stage: which backdrop is drawn.</summary>
public enum StageWorld { Village, Forest, Castle, Lake, Snow, Lava, Fortress }
