/*
 * Checks how EquipmentArtRuntime loads the art of gear for several scopes, such as the menu or the
 * worn equipment, and gives it back. Scopes that want the same item share one handle, which goes
 * when the last of them lets go. Held shows this across the whole catalogue. Further tests follow
 * the art to where it is seen: on the hero's rig and in the last scene.
 */
namespace Dunmere.Tests;

public sealed class EquipmentArtTests : GameTest
{
    private static readonly EquipmentArtCatalog.Entry[] Gear = EquipmentArtRuntime.LoadCatalog()!.entries;

    /// <summary>
    /// The addresses must be defined before anything is acquired; xUnit makes a new instance for
    /// each test, so this runs before each of them.
    /// </summary>
    public EquipmentArtTests() => GameStart.DefineAssets();

    private static LootItemData Item(EquipmentArtCatalog.Entry entry) =>
        new() { kind = LootItemKind.Gear, gearType = entry.type, iconIndex = entry.iconIndex };
    private static LootItemData Item(LootItemType type, int icon) => new() { kind = LootItemKind.Gear, gearType = type, iconIndex = icon };
    /// <summary>
    /// Counts at the address of each entry's visual atlas, so one item that is held gives 1,
    /// however many scopes hold it.
    /// </summary>
    private static int Held => Gear.Sum(entry => Assets.HandlesOf(entry.visualAtlasAddress));

    [Fact]
    public void All_gear_is_drawn_shown_and_given_back()
    {
        var items = Gear.Select(Item).ToArray();
        // Items are told apart by type and icon index alone, so a pair used twice would make one
        // piece of gear show the art of another.
        Assert.Equal(items.Length, items.Select(i => (i.gearType, i.iconIndex)).Distinct().Count());
        Assert.DoesNotContain(items, i => EquipmentArtRuntime.IsReady(i, includeVisual: true));

        Run(EquipmentArtRuntime.AcquireArtForItems(items, EquipmentArtScope.Menu));

        Assert.None(Errors);
        Assert.All(items, i => Assert.True(EquipmentArtRuntime.IsReady(i, includeVisual: true)));
        Assert.All(Gear,
            entry => Assert.True(EquipmentArtRuntime.TryGetIcon(entry.exactId, out var icon) && icon.Art != ArtLibrary.Missing));
        Assert.All(Gear,
            entry => Assert.DoesNotContain(entry.ListIn(SpriteCollection.Active)!.Find(g => g.Id == entry.exactId)!.Sprites,
                s => s.Art == ArtLibrary.Missing));

        EquipmentArtRuntime.ReleaseScope(EquipmentArtScope.Menu);
        Assert.Equal(0, Held);
        Assert.All(Gear, entry => Assert.Null(IconCollection.Active!.Find(entry.exactId)));
        // The scope stays registered after its release, empty, which is why scopes is 1 while the
        // rest is 0.
        Assert.Equal("atlases=0 consumers=0 waiters=0 scopes=1 invalidBindings=0 equipRequest=0",
            EquipmentArtRuntime.GetRuntimeDiagnostics());
    }

    [Fact]
    public void Art_stays_until_its_last_holder_lets_go()
    {
        var sword = Item(LootItemType.Sword, 0);
        var first = Start(EquipmentArtRuntime.AcquireArtForItems([sword], EquipmentArtScope.Menu));
        // The first request is still under way when the second asks for the same sword. Both are
        // served by one load, so finishing the second finishes the first.
        Run(EquipmentArtRuntime.AcquireArtForItems([sword], EquipmentArtScope.GlamourHall));
        Assert.True(first.IsDone);
        // Retaining adds a holder to art that is already there. It loads nothing itself, as the
        // refusal at the end shows.
        Assert.True(EquipmentArtRuntime.TryRetainPreparedItemVisual(sword, EquipmentArtScope.Equipped));
        Assert.Equal(1, Held);
        foreach (var scope in new[] { EquipmentArtScope.Menu, EquipmentArtScope.GlamourHall, EquipmentArtScope.Equipped })
        {
            // Asked before each release, so the art must outlast the first two and go with the
            // third.
            Assert.True(EquipmentArtRuntime.IsReady(sword, includeVisual: true));
            EquipmentArtRuntime.ReleaseScope(scope);
        }
        Assert.False(EquipmentArtRuntime.IsReady(sword, includeVisual: true));
        Assert.False(EquipmentArtRuntime.TryRetainPreparedItemVisual(sword, EquipmentArtScope.Equipped));
        Assert.Equal(0, Held);
    }

    [Fact]
    public void A_failed_load_is_told_and_tried_anew()
    {
        var bow = Item(LootItemType.Bow, 1);
        var address = Gear.First(e => e.type == LootItemType.Bow && e.iconIndex == 1).visualAtlasAddress;
        // The fault hits this one address, and the failed attempt must leave no handle behind.
        Assets.Fault = a => a == address ? AssetFault.Fail : AssetFault.None;
        Run(EquipmentArtRuntime.AcquireArtForItems([bow], EquipmentArtScope.Menu));
        Assert.StartsWith($"Failed to load equipment atlas {address}. ", EquipmentArtRuntime.LastError);
        Assert.Equal(0, Held);

        Assets.Fault = null;
        Run(EquipmentArtRuntime.AcquireArtForItems([bow], EquipmentArtScope.Menu));
        Assert.True(string.IsNullOrEmpty(EquipmentArtRuntime.LastError));
        // A failure is not remembered: the same request succeeds once the fault is gone, and the
        // old error is cleared.
        Assert.True(EquipmentArtRuntime.IsReady(bow, includeVisual: true));
    }

    [Fact]
    public void The_newest_request_of_a_screen_wins_at_once()
    {
        LootItemData shield = Item(LootItemType.Shield, 0), other = Item(LootItemType.Shield, 1), third = Item(LootItemType.Shield, 2);
        // The first shield never arrives, which keeps the old request unfinished until the next
        // one replaces it.
        Assets.Fault = a => a == EquipmentArtRuntime.FindForItem(shield)!.iconAtlasAddress ? AssetFault.Hang : AssetFault.None;
        var old = EquipmentArtRuntime.BeginGamblerResult([shield, other]);
        var hanging = Start(old);
        Frames(5);
        Assert.False(hanging.IsDone);

        var request = EquipmentArtRuntime.BeginGamblerResult([other, third]);
        Assert.False(old.IsCurrent);
        // Beginning the new request is enough to outdate the old one and free what it held, before
        // the new one has run at all.
        Assert.Equal(0, Held);
        Run(request);
        // The coroutine of the replaced request ends by itself, though not as a success, so a
        // screen that waits for it is not stuck.
        Assert.True(hanging.IsDone);
        Assert.True(request is { IsCurrent: true, Succeeded: true });
        Assert.False(old.Succeeded);

        // The scope keeps the art when the request is gone, until the next one wants something else.
        request.Dispose();
        Assert.Equal(2, Held);
        request = EquipmentArtRuntime.BeginGamblerResult([third]);
        Run(request);
        Assert.True(request.Succeeded);
        Assert.Equal(1, Held);
        // The new request asks for the third shield alone, so the count falls from 2 to 1 and the
        // other shield goes.
        Assert.False(EquipmentArtRuntime.IsReady(other, includeVisual: false));
    }

    [Fact]
    public void The_hero_wears_what_the_player_has_put_on()
    {
        var rig = new CharacterRig("hero");
        Open(new SceneObject("hero") { Components = { rig } });
        rig.ManualUpdate();
        // Without armour the rig falls back on the rags, without a sword the hand stays empty.
        Assert.Equal(Wardrobe.Rags, rig.LookOf(RigLayer.Armor)?.Id);
        Assert.Null(rig.LookOf(RigLayer.MeleeWeapon1H));

        Logic.SwordID = GearArt.IdsOf(LootItemType.Sword)[1];
        Logic.ArmorID = GearArt.IdsOf(LootItemType.Armor)[^1];
        // A change in Logic makes the visuals outdated at once. Reconcile loads what is now worn,
        // and the rig takes it over at its next ManualUpdate.
        Assert.False(EquipmentArtRuntime.AreEquippedVisualsReady);
        Run(EquipmentArtRuntime.ReconcileEquippedVisuals());
        Assert.True(EquipmentArtRuntime.AreEquippedVisualsReady);
        rig.ManualUpdate();
        Assert.Equal("WillowLeaf", rig.LookOf(RigLayer.MeleeWeapon1H)?.Sprite?.Name);
        Assert.Equal("torso", rig.LookOf(RigLayer.Armor)?.Sprite?.Name);

        Logic.SwordID = "";
        Run(EquipmentArtRuntime.ReconcileEquippedVisuals());
        rig.ManualUpdate();
        Assert.Null(rig.LookOf(RigLayer.MeleeWeapon1H));
        // The sword's art was given back when its id was emptied; the one handle left is the
        // armour's.
        Assert.Equal(1, Held);
    }

    [Fact]
    public void The_last_scene_shows_the_legendary_gear_or_leaves_its_places_alone()
    {
        Scenes.Define("Level 5", scene => scene.Roots.Add([.. LegendaryGear.Create(default)]));
        var load = Scenes.Load("Level 5");
        Frames(1);
        // Binding does not load. Before the preparation it fails and names the first piece that
        // can't be resolved.
        Assert.False(LevelFiveEquipmentArt.TryBind(load.Scene, out var error));
        Assert.Equal("Cannot resolve vendrel.Basic.Shield.ShieldOfEndingLight/ShieldOfEndingLight for ShieldOfEndingLight.", error);

        Run(LevelFiveEquipmentArt.PrepareForScene("Level 5"));
        // The order matters: prepare loads the art, commit makes it the current set, and only then
        // can the places in the scene be filled.
        Assert.True(LevelFiveEquipmentArt.AreReadyForScene("Level 5") && LevelFiveEquipmentArt.CommitPreparedForScene("Level 5"));
        Assert.True(LevelFiveEquipmentArt.TryBind(load.Scene, out _));
        Assert.All(load.Scene!.Roots.SelectMany(o => o.AllInChildren<SpriteRenderer>()), place => Assert.NotNull(place.Sprite));

        // Committing for a scene without legendary gear is what releases the art of the last one.
        LevelFiveEquipmentArt.CommitPreparedForScene("Level 1");
        Assert.Equal(0, Held);
    }

    /// <summary>
    /// With the mark "Helmet.", "vendrel.Bonus.Helmet.Horned" gives "Horned". An id that is null,
    /// lacks the mark or ends with it gives an empty key instead of an exception.
    /// </summary>
    [Theory]
    [InlineData("vendrel.Bonus.Helmet.Horned", "Helmet.", "Horned")]
    [InlineData("vendrel.Bonus.Hat.Horned", "Helmet.", "")]
    [InlineData("Helmet.", "Helmet.", "")]
    [InlineData(null, "Helmet.", "")]
    public void The_key_of_a_helmet_is_what_follows_its_mark(string? id, string mark, string key) =>
        Assert.Equal(key, CharacterExtensions.ExtractSlotKey(id, mark));
}
