/*
 * Shows one of the hero's slots as a card and lets a tap empty it. Show reads what is worn and
 * sets picture, colours and whether the card can be tapped; OnDraw then follows those colours.
 * Show has to be called after each change of what is worn.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>What the hero wears in one slot; a tap takes it off. An empty one shows the shadow of what belongs there.</summary>
internal sealed class WornSlot : Card
{
    private readonly GlamourSlotType _slot;
    private readonly Image _cross = new(Icons.Get("close")) { Height = 30, Anchor = Anchor.TopRight, Margin = (0, -20, -16, 0) };

    public WornSlot(GlamourSlotType slot, Action takeOff) : base($"Unequip{slot}")
    {
        (_slot, Click) = (slot, takeOff);
        (Width, Height, HasFoot, PictureMargin) = (84, 92, false, 0);
        Children.Add(_cross);
    }

    public void Show(bool hasIcons)
    {
        var worn = GlamourSystem.GetDefinition(GlamourSystem.GetEquippedId(_slot));
        // An empty slot borrows the first item of the catalogue that fits it, painted in faded ink
        // below.
        var shown = worn ?? GlamourSystem.GetAllItems().FirstOrDefault(item => item.slot == _slot);
        Picture = hasIcons ? GlamourSystem.ResolveIcon(shown) : null;
        Image.Active = Picture is not null;
        Image.Colour = worn?.iconColor ?? Palette.Ink.Fade(0.55f);
        Colours = worn is null ? new CardColours(Palette.Inset, Palette.Edge) : Palette.Rarities[(int)worn.rarity];
        // The default hair can't be taken off, so it gets neither cross nor tap.
        _cross.Active = Interactable = worn is not null && worn.id != GlamourSystem.DefaultHairId;
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        // An empty slot is known by the frame colour that Show gave it.
        if (Colours.Frame == Palette.Inset) Kit.Inset(canvas, SKRect.Create(RectSize), 20, Palette.Edge.Mix(Palette.Inset, 0.55f));
        else base.OnDraw(canvas);
    }
}
