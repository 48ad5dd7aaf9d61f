/*
 * Dresses the battle hero and logs how his equipment looks at four moments. DressHeroAtStart is
 * called first in OnStart, after OnCreated has looked up the player, and goes through the public
 * DressHero, which works on any hero it is given. The log sets what Logic says is worn beside what
 * the rig carries, so that a mismatch can be traced to a moment.
 */
using System.Collections;
using System.Runtime.CompilerServices;

namespace Dunmere;

// The hero wears in battle what he wears in the hub.
public sealed partial class Universe
{
    /// <summary>Puts on the hero what he wears.</summary>
    public static void DressHero(Player? hero)
    {
        // Without a hero or a rig nothing happens. The strikes are chosen last, because they
        // depend on whether the sword layer is still bare after the rig's update.
        if (hero?.Object.GetInChildren<CharacterRig>() is not { } character) return;
        character.ManualUpdate();
        character.EquipBow();
        HeroObject.ShowStrikes(hero.Object, hasSword: !character.IsBare(RigLayer.MeleeWeapon1H));
    }

    private void DressHeroAtStart()
    {
        // A battle without a player is passed over in silence, while a player without a rig is
        // logged as an error.
        if (player is null) return;
        if (player.Object.GetInChildren<CharacterRig>() is not { } character)
        {
            Log.Error("[Universe] Battle Player is missing its Character component.");
            return;
        }
        LogBattleEquipmentState("before_apply", character);
        DressHero(player);
        LogBattleEquipmentState("after_apply", character);
        // The later looks run as a routine, so they don't hold up the rest of OnStart. They show
        // whether something changes the figure after it was dressed.
        StartRoutine(LogLater(character));
    }

    private static IEnumerator LogLater(CharacterRig character)
    {
        yield return null;
        LogBattleEquipmentState("next_frame", character);
        yield return Wait.RealSeconds(1);
        LogBattleEquipmentState("after_1s", character);
    }

    /// <summary>Tells what the hero should wear and what he does wear. Costs nothing unless somebody reads it.</summary>
    private static void LogBattleEquipmentState(string checkpoint, CharacterRig? character)
    {
        // Leaves before the long text is built when Info messages are below the threshold, or when
        // the rig has gone by the time of a later checkpoint.
        if (!character.Exists() || Log.Threshold > LogLevel.Info) return;
        var looks = SpriteCollection.Active;
        // Without an active collection, or with an id it doesn't hold, the entry is null and the
        // log says False for it.
        var (armor, sword, shield) = (Entry(looks?.Armor, Logic.ArmorID), Entry(looks?.MeleeWeapon1H, Logic.SwordID),
            Entry(looks?.Shields, Logic.ShieldID));
        // The playerId is the object's identity hash, which helps to tell apart two players of the
        // same name within one run.
        Log.Info($"[BattleEquipmentDebug] checkpoint={checkpoint} scene={character.Object.Scene?.Name} player={character.Object.Name}"
            + $" playerId={RuntimeHelpers.GetHashCode(character.Object)}"
            + $" armorId={Logic.ArmorID} swordId={Logic.SwordID} shieldId={Logic.ShieldID} "
            + $"ready={EquipmentArtRuntime.AreEquippedVisualsReady}"
            + $" lastError={(string.IsNullOrEmpty(EquipmentArtRuntime.LastError) ? "<none>" : EquipmentArtRuntime.LastError)} "
            + $"runtime={{{EquipmentArtRuntime.GetRuntimeDiagnostics()}}}"
            + $" armorEntry={armor is not null} armorEntryPrimary={Primary(armor)} armorEntrySprites=[{All(armor)}] "
            + $"characterArmor=[{All(character.LookOf(RigLayer.Armor))}] armorRenderers=[{Drawn(RigLayer.Armor)}]"
            + $" swordEntry={sword is not null} swordEntrySprite={Primary(sword)} "
            + $"characterSword={Primary(character.LookOf(RigLayer.MeleeWeapon1H))} swordRenderer={Held(RigLayer.MeleeWeapon1H)}"
            + $" shieldEntry={shield is not null} shieldEntrySprite={Primary(shield)} "
            + $"characterShield={Primary(character.LookOf(RigLayer.Shield))} shieldRenderer={Held(RigLayer.Shield)}");

        // One renderer draws the whole figure; its layers stand for those of the single pieces.
        string Drawn(RigLayer layer) =>
            string.Join(",", character.LookOf(layer)?.Sprites.Select(sprite => $"{layer}={sprite.Name}:enabled={character.Enabled}") ?? []);
        // A bare layer reads "<null>" here whatever look is set on it, so characterSword and
        // swordRenderer can differ.
        string Held(RigLayer layer) => character.IsBare(layer) ? "<null>" : Primary(character.LookOf(layer));

        static SpriteGroup? Entry(List<SpriteGroup>? all, string id) => all?.Find(look => look.Id == id);
        // An entry may exist without a main sprite: the log then shows True for the entry and
        // "<null>" for its sprite.
        static string Primary(SpriteGroup? look) => look?.Sprite?.Name ?? "<null>";
        // A missing look gives "null", one with an empty sprite list gives nothing between the
        // brackets.
        static string All(SpriteGroup? look) => look is null ? "null" : string.Join(",", look.Sprites.Select(sprite => sprite.Name));
    }
}
