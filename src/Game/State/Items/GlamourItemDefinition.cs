using SkiaSharp;
using vendrel.localization;

namespace Dunmere;

public enum GlamourSlotType { Hair, Helmet, Glasses, Cape, Beard }
public enum GlamourRarity { Common, Uncommon, Rare, Epic, Legendary }
public enum GlamourStatId { HP, ATK, DEF, ARROW, CRIT, REGEN, LEECH, BURN, GOLDFIND }
public enum GlamourStatKind { Flat, Percent }

/// <summary>One item of the cosmetic catalogue.</summary>
public sealed class GlamourItemDefinition
{
    public string id = "";

    [TextKey]
    public string displayNameKey = "";

    public GlamourSlotType slot;
    public GlamourRarity rarity;
    public int tier = 1;
    public GlamourStatId statId;
    public GlamourStatKind statKind;
    public List<GlamourLevel> levels = [];

    /// <summary>An authored item without levels of its own gets those of this table, times <see cref="baseValue"/>.</summary>
    public string levelTable = "usual";

    public float baseValue;

    public Sprite? icon;

    [LookName]
    public string spriteId = "";

    public SKColor iconColor = SKColors.White;
}

internal sealed class LookNameAttribute() : NameOfAttribute("look in assets/art/looks")
{
    protected override bool IsKnown(string name) => ArtLibrary.Has(Wardrobe.DrawingOf(name).Drawing);
}

public sealed class GlamourLevel
{
    /// <summary>Copies needed to leave this level.</summary>
    public int copiesToNext = 1;

    /// <summary>What the level adds to the item's stat.</summary>
    public float value;
}

/// <summary>What all owned items give together.</summary>
public sealed class GlamourStatTotals
{
    public int hpFlat, atkFlat, defFlat, arrowFlat;
    public float hpPercent, atkPercent, defPercent, critPercent, regenPercent, leechPercent, burnPercent, goldFindPercent;
}
