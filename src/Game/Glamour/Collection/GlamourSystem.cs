namespace Dunmere;

/// <summary>
/// The cosmetic collection of the active save slot. To own an item gives its bonus; to wear it only changes the hero's look.
/// Every change goes into the <see cref="Prefs"/> at once, and with them to the disk.
/// </summary>
public static partial class GlamourSystem
{
    private const int SaveVersion = 3;

    private static readonly OrderedDictionary<string, GlamourItemDefinition> Definitions = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, GlamourItemState> States = new(StringComparer.Ordinal);
    private static GlamourSaveData? _save;

    /// <summary>Screens that list the collection should draw it anew.</summary>
    public static event Action? Changed;

    /// <summary>The hero has put on or taken off something.</summary>
    public static event Action? EquipmentChanged;

    public static event Action<GlamourDropResult>? DropApplied;

    public static bool IsInitialized { get; private set; }

    /// <summary>The authored collection that is in use.</summary>
    public static GlamourHallConfig? Config { get; private set; }

    /// <summary>Reads the active slot's collection. Each load of the main scene does so.</summary>
    public static void Initialize(GlamourHallConfig? config)
    {
        (Config, IsInitialized, _save) = (config, false, null);
        Definitions.Clear();
        States.Clear();
        InvalidateIconCaches();
        if (config is null)
        {
            ApplyTotals(null);
            return;
        }
        foreach (var item in config.items)
            if (item is { id.Length: > 0 }) Definitions.TryAdd(item.id, item);

        LoadStates();
        if (FindDefinitionIdBySpriteId(Wardrobe.DefaultHair, GlamourSlotType.Hair) is { } hair)
        {
            UnlockByDefinitionId(hair);
            if (GetEquippedId(GlamourSlotType.Hair).Length == 0) SetEquippedId(GlamourSlotType.Hair, hair);
        }
        LoadDebugDropSettings();
        IsInitialized = true;
        QueueNewlyCompletedSetRewards();
        SaveWithTotals();
    }

    public static void ResetStatics()
    {
        Initialize(null);
        (Changed, EquipmentChanged, DropApplied) = (null, null, null);
        (LogMissingIcons, DebugUseFixedDrop, DebugFixedDropId) = (false, false, "");
    }

    public static void Save()
    {
        if (_save is not null) Logic.SaveGlamourData(_save);
    }

    public static IEnumerable<GlamourItemDefinition> GetAllItems() => Definitions.Values;

    public static GlamourItemDefinition? GetDefinition(string? id) => Definitions.GetValueOrDefault(id ?? "");

    /// <summary>The live state of an item of the catalogue, owned or not.</summary>
    public static GlamourItemState? GetState(string? id) => States.GetValueOrDefault(id ?? "");

    public static bool IsOwned(string? id) => GetState(id) is { level: >= 0 };

    public static bool IsOwned(GlamourItemDefinition? item) => IsOwned(item?.id);

    public static bool HasNewItems() => States.Values.Any(state => state.isNew);

    public static void MarkSeen(string? id, bool refreshCollectionUi)
    {
        if (!IsInitialized || GetState(id) is not { isNew: true } state) return;
        state.isNew = false;
        Save();
        NotifyChanged(refreshCharacter: false, refreshCollectionUi);
    }

    /// <summary>States of items that have left the catalogue stay in the save: the item may come back.</summary>
    private static void LoadStates()
    {
        _save = Logic.GetGlamourData() ?? new GlamourSaveData();
        _save.version = Math.Max(_save.version, SaveVersion);
        foreach (var id in Definitions.Keys)
        {
            var state = _save.items.Find(saved => saved?.id == id);
            if (state is null) _save.items.Add(state = new GlamourItemState { id = id });
            (state.level, state.copies) = (Math.Max(state.level, -1), Math.Max(state.copies, 0));
            States[id] = state;
        }
    }

    /// <summary>Gives an item without a drop. True when the player didn't have it.</summary>
    private static bool UnlockByDefinitionId(string? id)
    {
        if (GetState(id) is not { level: < 0 } state) return false;
        (state.level, state.copies, state.isNew) = (0, 0, false);
        return true;
    }

    private static void SaveWithTotals()
    {
        Save();
        ApplyTotals(ComputeTotals());
    }

    private static void NotifyChanged(bool refreshCharacter, bool refreshCollectionUi)
    {
        if (refreshCollectionUi) Changed?.Invoke();
        // A look that has yet to load is put on by whoever loads it.
        if (refreshCharacter && MenuManager.instance.Alive() is { } menus && EquipmentArtRuntime.AreEquippedVisualsReady)
            menus.UpdateCharacterUI();
        UpgraderMenu.instance.Alive()?.ManualUpdate();
    }

    private static void RaiseQuestEvent(string eventKey, int amount = 1) => QuestEventBus.Raise(eventKey, amount);
}
