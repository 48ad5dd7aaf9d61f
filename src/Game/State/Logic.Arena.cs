/*
 * Reads and writes the arena's progress and the bonuses of a run through SlotPrefs, with no copy
 * kept here. ArenaNumber and ArenaCycleTier adjust what they read, as their numbering starts at 1.
 */
namespace Dunmere;

/// <summary>The state of the arena.</summary>
public static partial class Logic
{
    /// <summary>A new arena waits to be shown.</summary>
    public static bool NewArena { get => SlotPrefs.GetFlag("NewArena"); set => SlotPrefs.SetFlag("NewArena", value); }

    public static int ArenaNumber
    {
        // A stored 0 reads as 1; other values, negative ones too, come back unchanged.
        get => SlotPrefs.GetInt("arenaNumber") is var number and not 0 ? number : 1;
        set => SlotPrefs.SetInt("arenaNumber", value);
    }

    public static int ArenaGamePlays { get => SlotPrefs.GetInt("arenaGamePlays"); set => SlotPrefs.SetInt("arenaGamePlays", value); }

    public static int ArenaCycleTier
    {
        // Clamped here as well as in the setter, so an entry of 0 or -3 still reads as 1.
        get => Math.Max(1, SlotPrefs.GetInt("arenaCycleTier"));
        set => SlotPrefs.SetInt("arenaCycleTier", Math.Max(1, value));
    }

    // Stat bonuses of the current arena run.
    public static int atkArena { get => SlotPrefs.GetInt("atkArena"); set => SlotPrefs.SetInt("atkArena", value); }
    public static int hpArena { get => SlotPrefs.GetInt("hpArena"); set => SlotPrefs.SetInt("hpArena", value); }
    public static int defArena { get => SlotPrefs.GetInt("defArena"); set => SlotPrefs.SetInt("defArena", value); }
}
