using System.Collections;

namespace Dunmere;

// The hero wears in battle what he wears in the hub.
public sealed partial class Universe
{
    /// <summary>Puts on the hero what he wears.</summary>
    public static void DressHero(Player? hero)
    {
        if (hero?.Object.GetInChildren<CharacterRig>() is not { } character) return;
        character.ManualUpdate();
        character.EquipBow();
    }

    private void DressHeroAtStart()
    {
        if (player is null) return;
        if (player.Object.GetInChildren<CharacterRig>() is not { } character)
        {
            Log.Error("[Universe] Battle Player is missing its Character component.");
            return;
        }
        LogBattleEquipmentState("before_apply", character);
        DressHero(player);
        LogBattleEquipmentState("after_apply", character);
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
        if (!character.Exists() || Log.Threshold > LogLevel.Info) return;
        var looks = SpriteCollection.Active;
        Log.Info($"[BattleEquipmentDebug] checkpoint={checkpoint}, scene={character.Object.Scene?.Name}, player={character.Object.Name}"
            + $", armorId={Logic.ArmorID}, swordId={Logic.SwordID}, shieldId={Logic.ShieldID}, ready={EquipmentArtRuntime.AreEquippedVisualsReady}"
            + $", lastError={(string.IsNullOrEmpty(EquipmentArtRuntime.LastError) ? "<none>" : EquipmentArtRuntime.LastError)}, runtime={{{EquipmentArtRuntime.GetRuntimeDiagnostics()}}}"
            + Entry("armor", looks?.Armor, Logic.ArmorID, RigLayer.Armor)
            + Entry("sword", looks?.MeleeWeapon1H, Logic.SwordID, RigLayer.MeleeWeapon1H)
            + Entry("shield", looks?.Shields, Logic.ShieldID, RigLayer.Shield));

        string Entry(string name, List<SpriteGroup>? all, string id, RigLayer layer) =>
            $" {name}Entry={all?.Exists(look => look.Id == id) is true} {name}EntrySprites=[{SpritesOf(all?.Find(look => look.Id == id))}] {name}Worn=[{SpritesOf(character.LookOf(layer))}]";

        static string SpritesOf(SpriteGroup? look) =>
            look is null ? "null" : string.Join(",", look.Sprites.Select(s => s.Name).Prepend(look.Sprite?.Name ?? "<null>"));
    }
}
