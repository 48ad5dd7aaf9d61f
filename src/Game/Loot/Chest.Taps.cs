using System.Collections;

namespace Dunmere;

/// <summary>What a tap on the cell does. The board may have changed since it was drawn: what counts is the item itself.</summary>
public sealed partial class Chest
{
    private static readonly SoundClip[] addCoins = [Sounds.Coin, Sounds.CoinLow, Sounds.CoinPurse];
    private static readonly SoundClip[] addCrystals = [Sounds.Crystal, Sounds.CrystalLow];
    private static readonly SoundClip[] addLoots = [Sounds.ChestOpen];

    private bool _waitingForEquipmentArt;

    /// <summary>Hands the taps to <see cref="gamblerMenu"/> in place of the loot board.</summary>
    public bool useExternalHandler;
    public GamblerMenu? gamblerMenu;

    public void BT_Equip()
    {
        if (_waitingForEquipmentArt) return;
        if (useExternalHandler && gamblerMenu.Alive() is { } forge)
        {
            forge.HandleEquipFromGambler(this);
            return;
        }
        if (Data is not { } data || currentItem is not { } item || !FindOnBoard(data, item)) return;
        if (item.kind == LootItemKind.Gear) Equip(data, item);
        else if (currentType == Type.lockedGearOffer) OpenGearOffer(data);
        else if (currentType == Type.rewardedCurrencyOffer) data.RequestRewardedCurrencyOffer(id);
        else if (currentType == Type.glamourChest) OpenGlamourChest(data, item);
        else if (DataManager.IsValidPotionPayload(item.potion)) Drink(data, item.potion);
        else if (currentType == Type.lootContainer) OpenBox(data);
        else if (currentType == Type.crystals) Collect(data, item, LootFx.Crystals, addCrystals);
        else if (currentType == Type.coins) Collect(data, item, LootFx.Coins, addCoins);
    }

    /// <summary>What arrives in the cell now is what the hero has just taken off.</summary>
    internal bool IsSwapping => _waitingForEquipmentArt;

    /// <summary>The sound of a box that opens; false when there is nothing to play it.</summary>
    public bool PlayLootChestOpenSound() => PlayAny(addLoots);

    /// <summary>
    /// Brings <see cref="id"/> up to date. Between a change of the board and its redrawing the cells show what lies
    /// elsewhere, or nowhere any more; then the tap counts for nothing and the board is drawn again.
    /// </summary>
    private bool FindOnBoard(DataManager data, LootItemData item)
    {
        var place = data.chest.FindIndex(other => ReferenceEquals(other, item));
        if (place < 0)
        {
            Hub?.UpdateSlots();
            return false;
        }
        id = place;
        return true;
    }

    private void Equip(DataManager data, LootItemData item)
    {
        if (!EquipmentArtRuntime.IsReady(item, includeVisual: true)
            || !EquipmentArtRuntime.TryRetainPreparedItemVisual(item, EquipmentArtScope.Equipped))
        {
            Log.Error(
                $"[EquipmentAddressables] A visible board item was not fully prepared before equip: {item.gearType}/{item.iconIndex}");
            return;
        }
        _waitingForEquipmentArt = true;
        if (Picture is { } picture) ClothesSlots.CardOf(item.gearType)?.Fetch(picture, this);
        Logic.SetTutorialHand(3, 1);
        if (Logic.GetTutorialHandAfter(2) == 0) Logic.SetTutorialHandAfter(2, 1);
        data.SwapChest(id);
        Menus?.UpdateCharacterUI();
        _presence.StartRoutine(C_FinalizeSynchronousEquip());
    }

    private IEnumerator C_FinalizeSynchronousEquip()
    {
        yield return EquipmentArtRuntime.ReconcileCurrent(Data);
        _waitingForEquipmentArt = false;
        if (!string.IsNullOrEmpty(EquipmentArtRuntime.LastError) || !EquipmentArtRuntime.AreEquippedVisualsReady) yield break;
        Menus?.UpdateCharacterUI();
        EquipmentArtRuntime.LogRuntimeDiagnostics("equip_handoff_completed");
    }

    private void OpenGearOffer(DataManager data)
    {
        data.Click();
        if (Menus?.gearOfferMenu.Alive() is GearOfferMenu popup) popup.ShowForOffer(id);
        else data.RequestLockedGearOffer(id);
    }

    private void OpenGlamourChest(DataManager data, LootItemData item)
    {
        data.Click();
        if (!DataManager.IsUpgradeableVintageGlamourChest(item) || Menus is not { } menus) data.ClaimReadyGlamourChest(id);
        else if (menus.GetBossGlamourChestOfferMenu() is { } offer) offer.ShowForChest(id);
        else (menus.gearOfferMenu.Alive() as GearOfferMenu)?.ShowForGlamourChest(id);
    }

    private void Drink(DataManager data, PotionPayload potion)
    {
        if (!data.ApplyPotion(potion, applyPrestigeBonus: true)) return;
        RemoveObject();
        LootFx.Burst(LootFx.Loot, this);
        if (Hub?.MagicUseSound is { } sound) data.PlaySoundUI(sound, 1);
        else PlayAny(addLoots);
        QuestEventBus.Raise("magic_create_potion", 1);
        Haptics.Play(HapticPulse.Medium);
        data.RemoveChest(id);
        Hub?.ManualUpdate();
    }

    private void OpenBox(DataManager data)
    {
        // Without the collection there would be nothing in it.
        if (data.IsElementalChest(id) && !GlamourSystem.IsInitialized) return;
        QuestEventBus.Raise("collect_open_lootbox", 1);
        var isMagic = isMagicLootbox;
        RemoveObject();
        LootFx.Burst(LootFx.Loot, this);
        PlayLootChestOpenSound();
        var (place, count) = (id, data.chest.Count);
        if (data.OpenLootContainerAt(place, isMagic))
            RewardShows.OpenedBox(this, data.chest.Count < count ? null : data.GetChest(place));
        else RewardShows.EmptyBox(this);
    }

    private void Collect(DataManager data, LootItemData pile, LootFx.Kind flight, SoundClip[] sounds)
    {
        RemoveObject();
        DataManager.CollectPile(pile);
        LootFx.Burst(flight, this);
        PlayAny(sounds);
        data.RemoveChest(id);
        Hub?.ManualUpdate();
    }

    private static bool PlayAny(SoundClip[] clips)
    {
        if (Data is not { } data || clips.Length == 0) return false;
        data.PlaySoundUI(clips[Chance.Range(0, clips.Length)], 1);
        return true;
    }

    /// <summary>A hidden cell keeps nothing waiting: its routines have ended.</summary>
    private void LetGo()
    {
        _waitingForEquipmentArt = false;
        LootFx.ReturnAll(this);
    }
}
