/*
 * Draws one look of the collection as a card that can be set up again for another item. Setup
 * compares what it would show with _drawn and redraws on a difference; ClearLoadedArt empties both
 * the picture and _drawn, so the next Setup fetches the icon again. A click goes to the callback
 * that Setup was given last.
 */
using System.Numerics;
using SkiaSharp;
using vendrel.localization;

namespace Dunmere;

/// <summary>One cell of the collection. What the player doesn't own yet is only a shadow.</summary>
public sealed class GlamourItemEntry : Card
{
    public static readonly SKSize CellSize = new(184, 256);

    private static readonly SKColor Shadowed = Palette.Hex(0x3C2C78), Unlit = Palette.Hex(0xA296D8);

    private readonly Label _level = new() { Size = new TextSize(24, IsOutlined: true) };
    private readonly CopiesBar _copies = new(22) { Height = 22, Grow = 1 };
    private readonly Row _ownedRoot = new() { Gap = 8, Anchor = Anchor.StretchBottom, Margin = (4, 0, 8, -4) };
    private readonly Image _lockedRoot = new(Icons.Get("lock")) { Height = 44, Anchor = Anchor.BottomRight, Margin = 4 };
    private readonly Ribbon _equippedRoot = NewMark("glamour_worn", Palette.Pay), _newBadge = NewMark("glamour_new", Palette.Danger);
    private Action<GlamourItemDefinition>? _onClick;
    private (string Id, int Level, int Copies, bool IsNew, bool IsEquipped, string Language)? _drawn;

    public GlamourItemEntry(string name) : base(name)
    {
        (Width, Height, FootHeight, PictureMargin) = (CellSize.Width, CellSize.Height, 64, 11);
        (Label.Size, Label.Wraps, Label.Align) = (TextSize.Small, true, Align.Center);
        Click = HandleClick;
        _ownedRoot.Children.Add([_level, _copies]);
        Children.Add([_ownedRoot, _lockedRoot, _equippedRoot, _newBadge]);
    }

    public GlamourItemDefinition? Item { get; private set; }

    /// <summary>
    /// True for an owned item that was new at the last Setup; a new flag on an item not owned
    /// doesn't count.
    /// </summary>
    public bool IsMarkedNew => _newBadge.Active;

    /// <summary>A band with a word, for the upper edge of a card.</summary>
    public static Ribbon NewMark(string key, Swatch colours) => new()
    {
        Label = { Key = key, Size = new TextSize(24, IsOutlined: true, IsCapital: true) },
        Colours = colours, Height = 34, Anchor = Anchor.StretchTop, Margin = (10, -28, 10, 0), Active = false,
    };

    /// <summary>Costs nothing while all that the cell shows is as before.</summary>
    public void Setup(GlamourItemDefinition item, GlamourItemState? state, bool equipped, Action<GlamourItemDefinition> onClick)
    {
        (Item, _onClick) = (item, onClick);
        // Level -1 stands for not owned, so level 0 is already an owned item. A missing state
        // gives (-1, 0, false).
        var (level, copies, isNew) = (state?.level ?? -1, state?.copies ?? 0, state is { isNew: true });
        // Each value that changes the look belongs in this key, the language too, as the name is
        // translated. One left out would leave the cell outdated after a change.
        var wanted = (item.id, level, copies, isNew, equipped, Localization.CurrentLanguage);
        // Item and callback have been replaced above even when nothing is redrawn, so a click
        // reaches the present handler.
        if (_drawn == wanted) return;
        _drawn = wanted;

        var isOwned = level >= 0;
        var frame = DataManager.instance?.GetColorSlotByRarity((int)item.rarity) ?? Palette.Plain;
        (Colours, Image.Colour) = isOwned ? (frame, item.iconColor) : (frame.Times(Unlit), Shadowed);
        Picture = GlamourSystem.ResolveIcon(item);
        Text = Localization.Get(item.displayNameKey);
        (_ownedRoot.Active, _lockedRoot.Active) = (isOwned, !isOwned);
        (_equippedRoot.Active, _newBadge.Active) = (isOwned && equipped, isOwned && isNew);
        Image.Offset = new Vector2(0, isOwned ? -10 : 0);
        // Level and copies may keep old values here, as their row is hidden.
        if (!isOwned) return;
        _level.Text = GlamourText.Level(level);
        _copies.Show(copies, GlamourSystem.GetCopiesToNext(item, level));
    }

    /// <summary>Lets go of the icon before it is unloaded.</summary>
    public void ClearLoadedArt() => (Picture, _drawn) = (null, null);

    private void HandleClick()
    {
        // A cell that was never set up has nothing to hand on.
        if (Item is null) return;
        DataManager.instance?.Click();
        _onClick?.Invoke(Item);
    }
}
