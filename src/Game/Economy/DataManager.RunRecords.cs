using System.Numerics;

namespace Dunmere;

/// <summary>What a battle leaves in the economy's books.</summary>
public sealed partial class DataManager
{
    /// <summary>Counts a kill towards the next skill point.</summary>
    public void RecordSkillPointKill() { }

    /// <summary>Remembers how far a lost run got.</summary>
    public void RecordRuntimeProgressBucket(Vector2 heroPosition) { }
}
