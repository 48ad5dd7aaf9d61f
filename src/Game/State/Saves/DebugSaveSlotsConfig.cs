/*
 * Keeps a list of ready-made saves and shares one loaded copy of it between callers.
 * LoadForDebugSlots starts the asset load for the first caller and queues those who come while it
 * runs; CompleteLoad stores the result and answers the queue. Later calls are answered at once
 * from the static field, until ResetSessionCache drops it.
 */
namespace Dunmere;

/// <summary>Saves that ship with the game, for testers. Changes last until the program ends.</summary>
public sealed class DebugSaveSlotsConfig
{
    public const string Address = "debug-save-presets";

    private static readonly List<Action<DebugSaveSlotsConfig?>> Waiting = [];
    /// <summary>
    /// Set while _sessionConfig is still null, it means that a load is under way. With both null,
    /// the next call starts one.
    /// </summary>
    private static AssetHandle<DebugSaveSlotsConfig>? _sessionHandle;
    private static DebugSaveSlotsConfig? _sessionConfig;

    public List<Slot> slots = [];

    public sealed class Slot
    {
        public string id = "";
        public string label = "";
        public int stage;
        public int prestige;
        public long capturedUtcTicks;
        public string buildVersion = "";
        public string payload = "";
    }

    public IReadOnlyList<Slot> Slots => slots;

    /// <summary>
    /// Loads the saves once in a run and hands them to each caller; none when that fails, then the next call tries again.
    /// </summary>
    public static void LoadForDebugSlots(Action<DebugSaveSlotsConfig?> completed)
    {
        ArgumentNullException.ThrowIfNull(completed);
        if (_sessionConfig is not null)
        {
            completed(_sessionConfig);
            return;
        }
        Waiting.Add(completed);
        if (_sessionHandle is not null) return;
        _sessionHandle = Assets.Load<DebugSaveSlotsConfig>(Address);
        // The handle is stored before this, because CompleteLoad ignores a load that is not the
        // stored one.
        _sessionHandle.Completed += CompleteLoad;
    }

    public static void ResetSessionCache()
    {
        Assets.Release(_sessionHandle);
        _sessionHandle = null;
        _sessionConfig = null;
        // Callers who still wait are dropped without an answer.
        Waiting.Clear();
    }

    public Slot? GetSlot(int index) => index >= 0 && index < slots.Count ? slots[index] : null;

    /// <summary>
    /// Fills gaps up to the index: with 2 slots, index 4 adds "Slot 2", "Slot 3" and "Slot 4", and
    /// the last gets the payload. A negative index changes nothing.
    /// </summary>
    public void SetPayload(int index, string payload)
    {
        if (index < 0) return;
        while (slots.Count <= index) slots.Add(new Slot { label = $"Slot {slots.Count}" });
        slots[index].payload = payload;
    }

    public void AddSnapshot(DebugSaveSnapshot? snapshot)
    {
        if (string.IsNullOrEmpty(snapshot?.payload)) return;
        slots.Add(new Slot
        {
            id = snapshot.id,
            label = snapshot.label,
            stage = snapshot.stage,
            prestige = snapshot.prestige,
            capturedUtcTicks = snapshot.createdUtcTicks,
            buildVersion = snapshot.buildVersion,
            payload = snapshot.payload,
        });
    }

    private static void CompleteLoad(AssetHandle<DebugSaveSlotsConfig> load)
    {
        // A load that was given up may still end.
        if (load != _sessionHandle) return;
        _sessionConfig = load.Result;
        if (_sessionConfig is null)
        {
            Assets.Release(load);
            _sessionHandle = null;
        }
        // Copied and emptied first, so that a callback may ask for the saves again without
        // changing the list that is being walked.
        var callers = Waiting.ToArray();
        Waiting.Clear();
        foreach (var completed in callers)
        {
            try
            {
                completed(_sessionConfig);
            }
            catch (Exception error)
            {
                Log.Error(error);
            }
        }
    }
}
