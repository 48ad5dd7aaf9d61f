/*
 * Fills a grid of four slots with the potions DataManager holds at indices 0 to 3, each time the
 * component is enabled or ManualUpdate is called.
 */
namespace Dunmere;

/// <summary>Shows the potions that were brewed last.</summary>
public sealed class MagicSlots : Component
{
    public readonly Magic[] magic = [new(0), new(1), new(2), new(3)];

    public bool HasPotions => !magic[0].IsEmpty;

    protected override void OnCreated() => Object.Children.Add(new Grid { Columns = 2, Gap = 20, Children = { magic } });

    protected override void OnEnabled() => ManualUpdate();

    public void ManualUpdate()
    {
        // Without a DataManager each value is 0; a value that fails to decode empties its slot.
        for (var i = 0; i < magic.Length; i++)
            if (DataManager.TryDecodeLegacyMagicValue(DataManager.instance?.GetMagic(i) ?? 0, out var potion))
                magic[i].SetPotion(potion, i);
            else magic[i].RemoveObject();
    }
}
