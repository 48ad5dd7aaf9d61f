/*
 * Accepts equip and spoil calls for a cell without acting on them.
 */
namespace Dunmere;

/// <summary>The forge.</summary>
public partial class GamblerMenu : vendrel.Menu
{
    public void HandleEquipFromGambler(Chest cell) { }
    public void HandleSpoilFromGambler(Chest cell) { }
}
