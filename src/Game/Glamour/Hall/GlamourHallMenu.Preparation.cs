using System.Collections;

namespace Dunmere;

/// <summary>Making the hall takes too long for the moment of a tap, so it is made bit by bit while the player is in the hub.</summary>
public sealed partial class GlamourHallMenu
{
    private Widget? _room;
    private IEnumerator<object?>? _preparation;
    private bool _isPrepared;

    public override void Show()
    {
        // What isn't done by now is done on the spot.
        _preparation?.Dispose();
        _isPrepared = true;
        base.Show();
    }

    protected override SceneObject Layout() => _room ??= Room();

    private IEnumerable<object?> Prepare()
    {
        var icons = new Dictionary<GlamourItemDefinition, Sprite>();
        foreach (var item in GlamourSystem.GetAllItems().ToList())
            yield return icons[item] = ArtLibrary.Sprite($"{Wardrobe.DrawingOf(item.spriteId).Drawing}#icon");
        var room = _room = Room();
        yield return room;
        try
        {
            LoadSortMode();
            ManualUpdate();
            for (IEnumerator list = RebuildListRoutine(); list.MoveNext();)
            {
                foreach (var cell in _entriesById.Values) cell.Picture = icons.GetValueOrDefault(cell.Item!);
                yield return list;
                foreach (var widget in room.Rehearse()) yield return widget;
            }
        }
        finally
        {
            ClearList();
        }
    }

    /// <summary>Belongs on the way into the hall: takes one step in each frame in which that way is open.</summary>
    public sealed class Preparer : Component
    {
        protected override void OnFrame()
        {
            if (!Logic.FoundComode || !MenuManager.IsFirstInteractiveReady || !GlamourSystem.IsInitialized) return;
            if (MenuManager.instance.Alive()?.glamourHallMenu is GlamourHallMenu { _isPrepared: false } hall)
                hall._isPrepared = !(hall._preparation ??= hall.Prepare().GetEnumerator()).MoveNext();
        }
    }
}
