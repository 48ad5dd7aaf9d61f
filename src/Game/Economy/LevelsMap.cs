using vendrel.localization;

namespace Dunmere;

public static class LevelsMap
{
    /// <summary>How a stage is shown.</summary>
    public sealed class Levels
    {
        public Sprite? icon;
        public string LevelText = "";

        /// <summary>The key of the stage's name.</summary>
        [TextKey]
        public string ID_levelText = "";
    }
}
