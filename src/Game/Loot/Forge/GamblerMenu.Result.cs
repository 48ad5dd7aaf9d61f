/*
 * Handles what becomes of the piece on the anvil. DataManager holds the piece and Piece reaches it
 * there; _result only displays it, so closing the window leaves it where it is. BT_ResultEquip
 * swaps it with the worn gear, BT_ResultSpoil melts it, in some cases after a question, and
 * FlushToInventory moves it to the board before the next roll or when the forge is left.
 */
using System.Collections;

namespace Dunmere;

/// <summary>The piece on the anvil: worn, melted, or else sent to the board.</summary>
public sealed partial class GamblerMenu
{
    private EquipmentArtRuntime.ScopedArtRequest? _art;
    /// <summary>
    /// Blocks a second equip until HandOverArt has finished with the first.
    /// </summary>
    private bool _waitingForEquipmentArt;
    private int _droppedTotal;

    private static LootItemData? Piece { get => Data?.PieceOnAnvil; set => Data?.PutOnAnvil(value); }

    public void HandleEquipFromGambler(Chest cell) => BT_ResultEquip();
    public void HandleSpoilFromGambler(Chest cell) => BT_ResultSpoil();

    public void ShowResultWindow(LootItemData item) => _result.Show(item, Data?.GetEquippedItemFor(item));
    public void HideResultWindow() => _result.Active = false;

    /// <summary>The piece stays pending.</summary>
    public void BT_CloseResult() => HideResultWindow();

    /// <summary>Puts the piece on; what it replaces takes its place on the anvil.</summary>
    public void BT_ResultEquip()
    {
        if (_waitingForEquipmentArt || Piece is not { kind: LootItemKind.Gear } item || Data is not { } data) return;
        // The art must be ready and retained for the Equipped scope before the piece is worn;
        // otherwise nothing changes and the piece stays on the anvil.
        if (!EquipmentArtRuntime.IsReady(item, includeVisual: true)
            || !EquipmentArtRuntime.TryRetainPreparedItemVisual(item, EquipmentArtScope.Equipped))
        {
            Log.Error(
                $"[EquipmentAddressables] A visible Gambler item was not fully prepared before equip: {item.gearType}/{item.iconIndex}");
            return;
        }
        _waitingForEquipmentArt = true;
        QuestEventBus.Raise("forge_equip", 1);
        // An old piece with a value above 0 goes back on the anvil; otherwise the anvil is left
        // empty and ManualUpdate closes the window.
        Piece = data.EquipFromGamblerItem(item) is { value: > 0 } before ? before : null;
        Prefs.Save();
        if (Piece is not null) ShowResultWindow(Piece);
        Haptics.Play(HapticPulse.Light);
        ManualUpdate();
        Dress();
        _hero.Punch(1.08f, 0.25f);
        StartRoutine(HandOverArt());
    }

    public void BT_ResultSpoil()
    {
        if (Piece is not { } item) return;
        if (Data is { } data && Menus?.spoilConfirmMenu is SpoilConfirmMenu popup
            && data.ShouldAskBeforeMelting(item, out var reason, out var type, out var power, out var worn))
        {
            data.Click();
            popup.Show(type, power, worn, SpoilResultNow, reason);
        }
        else
        {
            SpoilResultNow();
        }
    }

    public void FlushToInventory()
    {
        if (Piece is not { } item || Data is not { } data) return;
        Piece = null;
        data.AddChest(item);
        _droppedTotal++;
        // Must come before HideResultWindow, since the flight starts only from a visible result.
        if (onScene && _result.Active && _result.Piece.Picture is { } picture) LootFx.Fly(picture, _result.Piece, _dropped);
        HideResultWindow();
    }

    private void SpoilResultNow()
    {
        // Checked again because the popup may answer after the piece has gone.
        if (Piece is null) return;
        LootFx.Burst(LootFx.Loot, _result.Piece);
        Piece = null;
        Hub?.BT_SpoilItem();
        QuestEventBus.Raise("magic_spoil_item", 1);
        Logic.Magic += Logic.GetNextMagicPoint(advance: false);
        Hub?.AddMagicPot();
        Prefs.Save();
        Hub?.ManualUpdate();
        ManualUpdate();
    }

    private IEnumerator HandOverArt()
    {
        yield return EquipmentArtRuntime.ReconcileCurrent(Data);
        _waitingForEquipmentArt = false;
        // Dresses the hero a second time, now with the reconciled art, but only if that succeeded.
        if (string.IsNullOrEmpty(EquipmentArtRuntime.LastError) && EquipmentArtRuntime.AreEquippedVisualsReady) Dress();
    }

    private void Dress()
    {
        Menus?.UpdateCharacterUI();
        _rig.ManualUpdate();
    }
}
