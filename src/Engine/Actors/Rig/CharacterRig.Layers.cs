namespace Engine;

/// <summary>What of a figure can be exchanged: first the body, then what it wears.</summary>
public enum RigLayer { Head, Hair, Eyes, Beard, Helmet, Glasses, Cape, Armor, MeleeWeapon1H, Shield, Bow }

public sealed partial class CharacterRig
{
    private readonly SpriteGroup?[] _looks;
    private readonly bool[] _isBare;
    private (Art? Instead, Art? Over)[]? _dress;

    /// <summary>Gives one part another drawing, or one more on top of its own. Both move with the part.</summary>
    public void Dress(string part, Art? instead, Art? over) =>
        (_dress ??= new (Art?, Art?)[_drawing.Parts.Count])[_drawing.IndexOf(part)] = (instead, over);

    /// <summary>Takes off everything it wears; the body stays as it is.</summary>
    public void ResetEquipment()
    {
        for (var layer = RigLayer.Helmet; layer <= RigLayer.Bow; layer++) Unequip(layer);
    }

    /// <summary>Gives a layer of the body a look, or none.</summary>
    public void SetBody(RigLayer layer, SpriteGroup? look)
    {
        _looks[(int)layer] = look;
        _isBare[(int)layer] = look is null;
    }

    public void Equip(RigLayer layer, SpriteGroup look) => SetBody(layer, look);
    public void Unequip(RigLayer layer) => SetBody(layer, null);

    /// <summary>The look of a layer; none also when nobody has dressed the figure yet.</summary>
    public SpriteGroup? LookOf(RigLayer layer) => _looks[(int)layer];

    /// <summary>Nothing is shown on this layer, not even the figure's own drawing.</summary>
    public bool IsBare(RigLayer layer) => _isBare[(int)layer];

    /// <summary>The drawing of a part: from the look that covers it, else the figure's own.</summary>
    private Art? ArtOf(int i)
    {
        var part = _drawing.Parts[i];
        if (LayerOf(part.Id) is not { } layer) return part.Art;
        if (_looks[(int)layer] is not { } look) return _isBare[(int)layer] ? null : part.Art;
        foreach (var sprite in look.Sprites)
            if (sprite.Name == part.Id && !sprite.IsDestroyed) return sprite.Art;
        return IsMain(part.Id) ? look.Sprite?.Art : null;
    }

    /// <summary>Parts that take a look of a single picture, whatever its name.</summary>
    private static bool IsMain(string part) => part is
        "head" or "hair" or "eyes" or "beard" or "helmet" or "glasses" or "cape" or "sword" or "shield" or "bow" or "torso";

    private static RigLayer? LayerOf(string part) => part switch
    {
        "head" => RigLayer.Head,
        "hair" or "hair-back" or "hair-top" => RigLayer.Hair,
        "eyes" or "eyes-shut" or "eyes-hurt" => RigLayer.Eyes,
        "beard" => RigLayer.Beard,
        "helmet" => RigLayer.Helmet,
        "glasses" => RigLayer.Glasses,
        "cape" => RigLayer.Cape,
        "sword" => RigLayer.MeleeWeapon1H,
        "shield" => RigLayer.Shield,
        "bow" => RigLayer.Bow,
        "torso" or "pauldron" or "front-arm" or "front-forearm" or "back-arm"
            or "front-leg-upper" or "front-leg-lower" or "back-leg-upper" or "back-leg-lower" => RigLayer.Armor,
        _ => null,
    };
}
