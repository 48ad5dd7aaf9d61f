using vendrel.localization;

namespace Dunmere;

/// <summary>
/// The popup that shows one cosmetic item, and puts it on or takes it off. Who shows it has loaded the item's art into the
/// popup's scope; hiding lets that go.
/// </summary>
public sealed partial class GlamourItemDetailWindow() : PopupMenu("", hasCross: false)
{
    private GlamourItemDefinition? _item;
    private bool _isEquipped, _forceHideButtons;

    public void ShowItem(GlamourItemDefinition item, GlamourItemState? state, bool isEquipped)
    {
        Begin(item, isEquipped);
        ApplyCommon(item, state?.level ?? -1, state?.copies ?? 0);
        Reveal(item, isNew: false);
    }

    /// <summary>A run of rolls hides the buttons for as long as it lasts.</summary>
    public void SetButtonsVisible(bool visible)
    {
        _forceHideButtons = !visible;
        UpdateEquipButton();
    }

    public override void Hide()
    {
        _spotlight.Clear();
        base.Hide();
        EquipmentArtRuntime.ReleaseScope(EquipmentArtScope.GlamourPopup);
    }

    public void BT_Ok() => BT_Close();

    /// <summary>The look is loaded already, so nothing is left to wait for: no late step can close a window that opened since.</summary>
    public void BT_Equip()
    {
        if (!onScene || _item is not { } item || !GlamourSystem.IsOwned(item)) return;
        DataManager.instance?.Click();
        if (_isEquipped)
        {
            GlamourSystem.TakeOff(item.slot);
        }
        else if (EquipmentArtRuntime.IsGlamourItemReady(item.id, includeIcon: true)
            && EquipmentArtRuntime.TryRetainPreparedGlamourVisual(item.id, EquipmentArtScope.GlamourEquipped))
        {
            GlamourSystem.Equip(item.id, raiseEvent: true, notifyPresentation: true);
        }
        else
        {
            Log.Error($"[EquipmentAddressables] A visible Glamour item was not fully prepared before equip: {item.id}");
            return;
        }
        SoundManager.Play(_isEquipped ? Sounds.Unequip : Sounds.EquipArmour);
        Hide();
    }

    private void Begin(GlamourItemDefinition item, bool isEquipped)
    {
        (_item, _isEquipped) = (item, isEquipped);
        StopRoutine(_progressRoutine);
        if (!onScene) Show();
        _newBadge.Active = _equippedRoot.Active = _hallLabel.Active = _starDustLabel.Active = _multiRollCounterLabel.Active = false;
        _rarityLabel.Text = GlamourText.Rarity(item.rarity);
        var colours = Palette.Rarities[(int)item.rarity];
        _rarityLabel.Colour = colours.Window;
        Frame.Panel.BannerColours = new Swatch(colours.Frame, colours.Frame.Dark());
        UpdateEquipButton();
    }

    private void Reveal(GlamourItemDefinition item, bool isNew)
    {
        Frame.Panel.TitleText = Localization.Get(item.displayNameKey);
        _spotlight.Present(item);
        // A box may bring a look before there is a place to take it off again.
        var missing = Logic.FoundComode ? null : Padlock.FindMissing(FeatureUnlockPresentationId.Glamour);
        _hallLabel.Active = missing is ("locked_rebirth", _);
        if (_hallLabel.Active) _hallLabel.Text = SkillText.FormatLocalizedValue("glamour_stays_on", missing!.Value.Number, "@");
        (_newBadge.Active, _equippedRoot.Active) = (isNew, _isEquipped);
        _buttons.Active = true;
    }

    /// <summary>Writes what the item gives at a level; below 0 what it would give, and where to find it.</summary>
    private void ApplyCommon(GlamourItemDefinition item, int level, int copies)
    {
        var isOwned = level >= 0;
        _levelLabel.Text = GlamourText.Level(level);
        _statLabel.Text = GlamourText.BuildEffectText(item, level, isOwned ? equippedStatColor : lockedStatColor);
        _statNextLevelLabel.Text = isOwned
            ? GlamourText.BuildNextLevelText(item, level, nextLevelStatColor)
            : GlamourText.GetLockedHintText(item);
        _copies.Active = item.levels.Count > 0;
        if (isOwned) SetProgressUI(copies, GlamourSystem.GetCopiesToNext(item, level));
        else _copies.Show(0, GlamourSystem.GetCopiesToNext(item, 0));
    }

    private void SetProgressUI(float copies, int need) => _copies.Show(copies, need, Localization.Get("glamour_collected") + " ");

    private void UpdateEquipButton()
    {
        var isOwnHair = _isEquipped && _item?.id == GlamourSystem.DefaultHairId;
        _okButton.Active = !_forceHideButtons;
        _equipButton.Active = !_forceHideButtons && GlamourSystem.IsOwned(_item) && !isOwnHair;
        (_equipButton.Key, _equipButton.Style) = _isEquipped ? ("glamur_unequip", ButtonStyle.Danger) : ("glamur_equip", ButtonStyle.Pay);
    }
}
