namespace Dunmere;

/// <summary>The names and pictures of all stages.</summary>
public sealed class LevelsMapAsset
{
    public const string File = "settings/levels.json";

    public LevelsMap.Levels[] levels = [];
}
