/*
 * Takes the gear looks of one campaign scene through loading, handover and binding.
 * PrepareForScene returns a routine that loads them under the CampaignPending scope;
 * CommitPreparedForScene then moves the claim to CampaignCurrent, while RollbackPreparedForScene
 * drops it. TryBind writes the sprites into the scene's renderers and needs the atlases loaded by
 * then. Other scenes may go through the same calls: they need no art, and preparing or committing
 * them gives back what was held.
 */
using System.Collections;

namespace Dunmere;

/// <summary>
/// The three legendary pieces of gear that the scene "Level 5" shows: the sword, the shield, and the armour in its ten
/// parts. They are the looks that the hero wears, too, so they are loaded and held like those.
/// </summary>
public static class LevelFiveEquipmentArt
{
    public const string SceneName = "Level 5";
    private const string ArmorMark = "[Armor]";

    /// <summary>
    /// LookFor picks from these by position, so the order counts: 0 is the sword, 1 the armour, 2
    /// the shield.
    /// </summary>
    private static readonly string[] ExactIds =
    [
        "vendrel.Basic.MeleeWeapon1H.LegendarySword", "vendrel.Basic.Armor.ArmorOfBrynhildr", "vendrel.Basic.Shield.ShieldOfEndingLight",
    ];

    private static readonly string[] ArmorParts =
    [
        "ArmL", "ArmR", "Finger", "ForearmL", "ForearmR", "HandL", "HandR", "Pelvis", "SleeveR", "Torso",
    ];

    public static IEnumerator PrepareForScene(string sceneName)
    {
        if (sceneName == SceneName) return EquipmentArtRuntime.ReconcileVisualsByExactIds(ExactIds, EquipmentArtScope.CampaignPending);
        // Runs at the call itself, even if the caller never steps through the empty routine.
        EquipmentArtRuntime.ReleaseScope(EquipmentArtScope.CampaignPending);
        return Enumerable.Empty<object>().GetEnumerator();
    }

    public static bool AreReadyForScene(string sceneName) => sceneName != SceneName || EquipmentArtRuntime.AreVisualsReady(ExactIds);

    /// <summary>The battle takes over what was prepared for it.</summary>
    public static bool CommitPreparedForScene(string sceneName)
    {
        if (sceneName != SceneName) EquipmentArtRuntime.ReleaseScope(EquipmentArtScope.CampaignCurrent);
        else if (!EquipmentArtRuntime.TryRetainPreparedVisualsByExactIds(ExactIds, EquipmentArtScope.CampaignCurrent)) return false;
        // Comes after the new scope has its hold, so the atlases keep a holder throughout. When
        // the takeover fails, the pending claim stays for a rollback.
        EquipmentArtRuntime.ReleaseScope(EquipmentArtScope.CampaignPending);
        return true;
    }

    public static void RollbackPreparedForScene() => EquipmentArtRuntime.ReleaseScope(EquipmentArtScope.CampaignPending);

    /// <summary>Puts the looks into the loaded scene, all of them or none.</summary>
    public static bool TryBind(Scene? scene, out string error)
    {
        error = scene is { IsLoaded: true } ? "" : $"{SceneName} scene is not loaded.";
        if (error.Length > 0) return false;
        if (scene!.Name != SceneName) return true;

        var places = scene.Roots.SelectMany(root => root.AllInChildren<SpriteRenderer>(includeInactive: true))
            .Select(renderer => (renderer, look: LookFor(renderer.Object))).Where(place => place.look is not null).ToArray();
        // One sword, one shield and ten armour parts; inactive renderers count as well.
        if (places.Length != 12)
        {
            error = $"Expected 12 {SceneName} equipment renderers, found {places.Length}.";
            return false;
        }
        // Collects every sprite before the first renderer changes, so a failed lookup leaves the
        // scene as it was.
        var sprites = new Sprite[places.Length];
        for (var i = 0; i < places.Length; i++)
        {
            var (id, name) = places[i].look!.Value;
            if (EquipmentArtRuntime.TryGetVisual(id, name, out var sprite)) sprites[i] = sprite;
            else error = $"Cannot resolve {id}/{name} for {places[i].renderer.Object.Name}.";
            if (error.Length > 0) return false;
        }
        for (var i = 0; i < places.Length; i++) places[i].renderer.Sprite = sprites[i];
        return true;
    }

    /// <summary>
    /// Sword and shield must be roots, armour parts direct children of a root "Armor". There
    /// "Torso[Armor]" loses its mark and gives the sprite "Torso" of ExactIds[1].
    /// </summary>
    private static (string Id, string Sprite)? LookFor(SceneObject o) => (o.Parent?.Name, o.Name) switch
    {
        (null, "LegendarySword") => (ExactIds[0], o.Name),
        (null, "ShieldOfEndingLight") => (ExactIds[2], o.Name),
        ("Armor", var name) when o.Parent!.Parent is null && name.EndsWith(ArmorMark, StringComparison.Ordinal)
            && name[..^ArmorMark.Length] is var part && ArmorParts.Contains(part) => (ExactIds[1], part),
        _ => null,
    };
}
