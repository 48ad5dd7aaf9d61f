/*
 * Turns ids into things on the stage: the catalog gives a template, and the adapter creates, hangs
 * and places what comes of it. Actors are made anew for each call, panels are made once and then
 * switched on and off, and effects are borrowed from a pool, to which DunmereAdPooledVfx returns
 * them. Sounds, damage and heals are passed on to two helpers, which the Ensure methods look up
 * when needed and keep in fields. OnCreated does this early and fills the pool, which leaves less
 * to do during playback.
 */
namespace AdDirector;

/// <summary>The game's side of a stage: makes what commands and fights ask for by id, out of the catalog.</summary>
public sealed partial class DunmereAdAdapter : Component, IAdGameAdapter
{
    public DunmereAdCatalog? catalog;
    public AdStageRoot? stageRoot;

    /// <summary>Where what is made is hung; the adapter's own object where none is named.</summary>
    public SceneObject? actorRoot, panelRoot, vfxRoot;

    public DunmereAdSoundManager? soundManager;
    public DunmereAdCombatPresentation? combatPresentation;
    public int vfxWarmupCount = 3;

    private readonly Dictionary<string, SceneObject> _panels = new(StringComparer.Ordinal);
    private readonly AdPool _vfxPool;

    /// <summary>
    /// The pool needs the adapter as its owner, and a field initializer can't refer to this.
    /// Nothing is added to the scene until the pool makes its first object.
    /// </summary>
    public DunmereAdAdapter() => _vfxPool = new AdPool(this, "AdVfxPool", "AdDirector.Vfx.Create");

    /// <summary>Ends an effect that doesn't end by itself.</summary>
    public static void ReleaseVfxObject(SceneObject? instance)
    {
        if (!instance.Exists()) return;
        // ReleaseNow hands a played effect back to its pool, so destroying it here instead would
        // cost the pool an instance.
        if (instance.Get<DunmereAdPooledVfx>() is { } pooled) pooled.ReleaseNow();
        else instance.Destroy();
    }

    public IAdActor? SpawnActor(string? actorId, string? prefabId, Vector2 position, float rotation)
    {
        if (catalog?.FindActor(prefabId) is not { } template)
        {
            Log.Error($"Missing DM ad actor prefab '{prefabId}'.");
            return null;
        }
        var instance = template.Create();
        (actorRoot ?? Object).Children.Add(instance);
        (instance.WorldPosition, instance.Rotation) = (position, rotation);
        if (instance.Get<DunmereAdCombatActor>() is not { } actor)
        {
            Log.Error($"DM ad actor prefab '{prefabId}' has no DunmereAdCombatActor.");
            return null;
        }
        actor.ConfigureId(actorId);
        combatPresentation?.RegisterActor(actor);
        return actor;
    }

    public SceneObject? ShowPanel(string? panelId, object? payload)
    {
        // A panel made earlier is switched on again with the state it had; a destroyed one is
        // replaced below. The null id is swapped for a text because a dictionary throws on a null
        // key.
        if (_panels.GetValueOrDefault(panelId ?? "") is { IsDestroyed: false } shown)
        {
            shown.Active = true;
            return shown;
        }
        if (catalog?.FindPanel(panelId) is not { } template)
        {
            Log.Warning($"Missing DM ad panel prefab '{panelId}'.");
            return null;
        }
        // The id can't be null here, since FindPanel finds nothing for a blank one.
        var panel = _panels[panelId!] = template.Create();
        panel.Name = panelId!;
        (panelRoot ?? Object).Children.Add(panel);
        return panel;
    }

    public void HidePanel(string? panelId)
    {
        if (_panels.GetValueOrDefault(panelId ?? "") is { IsDestroyed: false } panel) panel.Active = false;
    }

    /// <summary>
    /// The effect goes back once its particles are gone, or after 2 seconds if it has none.
    /// </summary>
    public void PlayVfx(string? vfxId, Vector2 position) => SpawnVfx(vfxId, position, autoRelease: true);

    /// <summary>
    /// Without autoRelease the caller owns the effect until it passes it to ReleaseVfxObject. An
    /// unknown id gives null and logs nothing, unlike actors and panels.
    /// </summary>
    public SceneObject? SpawnVfx(string? vfxId, Vector2 position, bool autoRelease)
    {
        using var scope = AdProfiler.Scope("AdDirector.Vfx.Spawn");
        if (catalog?.FindVfx(vfxId) is not { } template) return null;
        var effect = _vfxPool.Take(template);
        // The pool hands the effect over switched off. It is hung and placed first, because Play
        // switches it on and restarts its particles.
        effect.SetParent(vfxRoot ?? Object, keepWorldPlace: false);
        effect.WorldPosition = position;
        Pooled(effect).Play(_vfxPool.Release, autoRelease);
        return effect;
    }

    public SceneObject? ResolveTarget(string? targetId) => EnsureStageRoot()?.Resolve(targetId);

    /// <summary>
    /// An unknown id yields an empty list of clips, for which PlayRandom stays silent.
    /// </summary>
    public void PlaySound(string? soundId, float volume) => EnsureSoundManager().PlayRandom(catalog?.FindAudio(soundId), volume);

    /// <summary>For an actor that stands in the scene instead of being spawned.</summary>
    public void RegisterSceneActor(DunmereAdCombatActor? actor)
    {
        if (actor is not null) EnsureCombatPresentation()?.RegisterActor(actor);
    }

    public void PresentDamage(DunmereAdCombatActor? target, DunmereAdDamageResult result) => PresentDamage(null, target, result);

    public void PresentDamage(DunmereAdCombatActor? attacker, DunmereAdCombatActor? target, DunmereAdDamageResult result) =>
        EnsureCombatPresentation()?.PresentDamage(attacker, target, result);

    public void PresentBurn(DunmereAdCombatActor? target, int damage) => EnsureCombatPresentation()?.PresentBurn(target, damage);
    public void PresentLeech(DunmereAdCombatActor? target) => EnsureCombatPresentation()?.PresentLeech(target);

    public void PresentHeal(DunmereAdCombatActor? target, int amount, bool leech) =>
        EnsureCombatPresentation()?.PresentHeal(target, amount, leech);

    /// <summary>
    /// Never null: if neither the field nor the adapter's object has a manager, one is added.
    /// </summary>
    public DunmereAdSoundManager EnsureSoundManager() =>
        soundManager ??= Get<DunmereAdSoundManager>() ?? Object.Add<DunmereAdSoundManager>();

    public DunmereAdCombatPresentation? EnsureCombatPresentation()
    {
        // The adapter's own children go before the rest of the scenes. While nothing is found the
        // field stays null, so each call searches and logs again.
        combatPresentation ??= Object.GetInChildren<DunmereAdCombatPresentation>() ?? Scenes.Find<DunmereAdCombatPresentation>(true);
        if (combatPresentation is null)
            Log.Error("DunmereAdAdapter requires a DunmereAdCombatPresentation in the stage. Add the AdCombatPresentation prefab.");
        // Repeated on each call, so that a panelRoot set later still gets through.
        combatPresentation?.UseRoot(panelRoot);
        return combatPresentation;
    }

    protected override void OnCreated()
    {
        EnsureStageRoot();
        EnsureSoundManager();
        EnsureCombatPresentation()?.Warmup();
        // An instance is created to see its kind, as widgets aren't pooled: PlayScreenFeedback
        // makes those itself. With a count of 3 an effect can play three times at once before Take
        // has to create a fourth.
        foreach (var entry in catalog?.vfx ?? [])
            if (vfxWarmupCount > 0 && !entry.id.IsBlank() && entry.prefab?.Create() is not (null or Widget))
                _vfxPool.Warm(entry.prefab, vfxWarmupCount, effect => Pooled(effect).WarmupForPool());
    }

    private static DunmereAdPooledVfx Pooled(SceneObject effect) => effect.Get<DunmereAdPooledVfx>() ?? effect.Add<DunmereAdPooledVfx>();

    /// <summary>
    /// Sought among the parents first, then in the scenes. If there is none, ResolveTarget returns
    /// null without a log entry.
    /// </summary>
    private AdStageRoot? EnsureStageRoot() => stageRoot ??= Object.GetInParents<AdStageRoot>() ?? Scenes.Find<AdStageRoot>(true);
}
