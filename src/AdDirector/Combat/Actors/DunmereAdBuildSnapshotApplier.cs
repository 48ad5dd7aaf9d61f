using System.Globalization;
using Dunmere;

namespace AdDirector;

/// <summary>Gives a staged fighter the numbers and the looks of a build. What the active collection lacks is left off.</summary>
public static class DunmereAdBuildSnapshotApplier
{
    private const string DefaultBody = "dm.hero.default";

    public static void Apply(DunmereAdCombatActor? actor, DunmereAdBuildSnapshot? snapshot)
    {
        if (actor is null || snapshot is null) return;
        ApplyStats(actor, DunmereAdBuildSnapshotUtility.CalculateEffectiveStats(snapshot));
        // A monster has a torso and arms too, but the wardrobe is cut for the hero.
        if (actor.Object.GetInChildren<CharacterRig>() is { DrawingName: "hero" } rig && SpriteCollection.Active is { } looks)
            Dress(rig, looks, snapshot);
    }

    /// <summary>In a staged fight, defence is only more shield.</summary>
    public static void ApplyStats(DunmereAdCombatActor? actor, DunmereAdStats? stats)
    {
        if (actor is null || stats is null) return;
        actor.ConfigureAdBoosters(stats.frozenCharges, stats.invincibleCharges, stats.frozenDurationSeconds,
            stats.invincibleDurationSeconds, stats.doubleDamage, stats.doubleHP, stats.doubleXP);
        actor.ResetHealth(stats.hp, Math.Max(stats.shield, 0) + Math.Max(stats.defense, 0));
        (actor.attack, actor.arrows) = (stats.attack, stats.arrows);
        (actor.critPercent, actor.leechPercent) = (stats.critPercent, stats.leechPercent);
        (actor.burnPercent, actor.regenPercent) = (stats.burnPercent, stats.regenPercent);
    }

    private static void Dress(CharacterRig rig, SpriteCollection looks, DunmereAdBuildSnapshot build)
    {
        var (visual, worn) = (build.heroVisual, build.equipped);
        if (Find(looks.Heads, visual.bodyId) is { } body) rig.SetBody(RigLayer.Head, body);
        if (Find(looks.Hair, visual.hairId) is { } hair) rig.SetBody(RigLayer.Hair, hair);
        if (Find(looks.Beards, visual.beardId) is var beard && (beard is not null || IsDefault(visual.beardId)))
            rig.SetBody(RigLayer.Beard, beard);
        rig.SetBody(RigLayer.Helmet, Find(looks.Helmets, visual.helmetId));
        rig.SetBody(RigLayer.Cape, Find(looks.Capes, visual.capeId));
        rig.SetBody(RigLayer.Glasses, Find(looks.Glasses, visual.glassesId));
        // His limbs are part of what he wears.
        rig.SetBody(RigLayer.Armor, Find(looks.Armor, worn.ArmorItemId) ?? Find(looks.Armor, Wardrobe.Rags));
        rig.SetBody(RigLayer.MeleeWeapon1H, Find(looks.MeleeWeapon1H, worn.WeaponItemId));
        rig.SetBody(RigLayer.Shield, Find(looks.Shields, worn.ShieldItemId));
    }

    private static bool IsDefault([NotNullWhen(false)] string? id) => id.IsBlank() || id == DefaultBody;

    /// <summary>By its id, by its number in the list, or by its name, which is the last word of its id.</summary>
    private static SpriteGroup? Find(List<SpriteGroup> looks, string? id) => IsDefault(id)
        ? null
        : looks.Find(look => look.Id == id)
            ?? (int.TryParse(id, CultureInfo.InvariantCulture, out var number) ? looks.ElementAtOrDefault(number) : null)
            ?? looks.Find(look => look.Id.Split('.')[^1] == id);
}
