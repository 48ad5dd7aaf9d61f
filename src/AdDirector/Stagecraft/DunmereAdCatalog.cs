/*
 * Holds arrays of entries that Find searches from the front on each call. Callers must expect null
 * for a blank or unknown id and for an entry without content; only FindAudio answers with an empty
 * array instead.
 */
namespace AdDirector;

/// <summary>What the ids of a stage stand for: templates, pictures and sounds. Of two entries with one id the first counts.</summary>
public sealed class DunmereAdCatalog
{
    public DunmereAdPrefabEntry[] actors = [];
    public DunmereAdPrefabEntry[] panels = [];
    public DunmereAdSpriteEntry[] rarityPanels = [];
    public DunmereAdSpriteEntry[] itemIcons = [];
    public DunmereAdPrefabEntry[] vfx = [];
    public DunmereAdAudioEntry[] audio = [];

    public Template? FindActor(string? id) => Find(actors, id)?.prefab;
    public Template? FindPanel(string? id) => Find(panels, id)?.prefab;
    public Template? FindVfx(string? id) => Find(vfx, id)?.prefab;
    public Sprite? FindRarityPanel(string? id) => Find(rarityPanels, id)?.sprite;
    public Sprite? FindItemIcon(string? id) => Find(itemIcons, id)?.sprite;
    public SoundClip?[] FindAudio(string? id) => Find(audio, id)?.clips ?? [];

    /// <summary>
    /// Ids are compared exactly, so "Hit" doesn't find "hit". An entry whose own id is blank can't
    /// be reached.
    /// </summary>
    private static T? Find<T>(T[] entries, string? id) where T : DunmereAdCatalogEntry =>
        id.IsBlank() ? null : Array.Find(entries, entry => entry.id == id);
}

/// <summary>
/// Carries the id for all kinds of entries, which lets one Find serve every array.
/// </summary>
public abstract record DunmereAdCatalogEntry(string id);

public sealed record DunmereAdPrefabEntry(string id, Template? prefab) : DunmereAdCatalogEntry(id);

public sealed record DunmereAdSpriteEntry(string id, Sprite? sprite) : DunmereAdCatalogEntry(id);

public sealed record DunmereAdAudioEntry(string id, params SoundClip?[] clips) : DunmereAdCatalogEntry(id);
