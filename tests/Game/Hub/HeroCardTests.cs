/*
 * Checks that a figure added to the hub dresses its own rig with the first one-handed weapon of
 * the active collection, although the player is given a sword with icon index 4.
 */
namespace Dunmere.Tests;

public sealed class HeroCardTests : LootTest
{
    [Fact]
    public void A_card_shows_its_own_look_whatever_the_player_wears()
    {
        var sword = Gear(LootItemType.Sword, 5000);
        sword.iconIndex = 4;
        var game = Open([], [sword]);
        var rig = new CharacterRig("hero");
        Hub.Object.Children.Add(new Figure(new SceneObject("Card") { Components = { rig, new HeroIcon(rig) } }));
        game.Step(3);
        Assert.Same(SpriteCollection.Active!.MeleeWeapon1H[0], rig.LookOf(RigLayer.MeleeWeapon1H));
        Assert.NotSame(Menus.characterUI!.LookOf(RigLayer.MeleeWeapon1H), rig.LookOf(RigLayer.MeleeWeapon1H));
        Assert.None(Errors);
    }
}
