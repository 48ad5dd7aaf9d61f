using SkiaSharp;

namespace Dunmere;

/// <summary>A place for a brewed potion. A tap drinks it.</summary>
public sealed class Magic : Pressable
{
    private readonly Image _bottle = new(Icons.Get("potion")) { Height = 84, Anchor = Anchor.TopCenter, Margin = (0, 4, 0, 0) };
    private readonly Image _kind = new() { Height = 40, Anchor = Anchor.TopCenter, Margin = (0, 40, 0, 0) };
    private readonly Label _text = new() { Size = 24, MinSize = 16, Align = Align.Center, Anchor = Anchor.StretchBottom, Margin = (6, 0, 6, 3) };

    /// <summary>The place in the batch.</summary>
    public int id;

    public Magic(int index) : base($"Potion{index}")
    {
        (id, Width, Height) = (index, 120, 120);
        Children.Add(_bottle);
        Children.Add(_kind);
        Children.Add(_text);
        Click = BT_Use;
        RemoveObject();
    }

    public void SetPotion(PotionPayload? potion, int index)
    {
        id = index;
        if (DataManager.instance is not { } economy || !DataManager.IsValidPotionPayload(potion))
        {
            RemoveObject();
            return;
        }
        if (!_bottle.Active) this.PopIn();
        _bottle.Active = _text.Active = Interactable = true;
        _kind.Sprite = economy.GetPotionIcon(potion);
        _kind.Active = _kind.Sprite is not null;
        _text.Text = economy.GetPotionDisplayText(potion);
    }

    public void RemoveObject() => _bottle.Active = _text.Active = _kind.Active = Interactable = false;

    public void BT_Use() => UpgraderMenu.instance.Alive()?.BT_UseMagic(id);

    protected override void OnDraw(SKCanvas canvas)
    {
        var place = SKRect.Create(RectSize);
        Kit.Inset(canvas, place, 24, _bottle.Active ? Palette.Panel.Mix(Palette.Watch.Face, 0.5f) : null);
        if (!_bottle.Active) Kit.Slot(canvas, SKRect.Inflate(place, -16, -16));
    }
}

/// <summary>Shows the potions that were brewed last.</summary>
public sealed class MagicSlots : Component
{
    public readonly Magic[] magic = [new(0), new(1), new(2), new(3)];

    protected override void OnCreated() => Object.Children.Add(new Grid { Columns = 2, Gap = 24, Children = { magic } });

    protected override void OnEnabled() => ManualUpdate();

    public void ManualUpdate()
    {
        for (var i = 0; i < magic.Length; i++)
            if (DataManager.TryDecodeLegacyMagicValue(DataManager.instance?.GetMagic(i) ?? 0, out var potion)) magic[i].SetPotion(potion, i);
            else magic[i].RemoveObject();
    }
}
